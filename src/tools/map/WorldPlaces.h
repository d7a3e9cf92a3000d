#pragma once

#include "base/Describe.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// Who lives on the map, as art/world/places.py lists it.
struct WorldPlaces {
    struct Place {
        static void Describe(Fields& fields);

        std::string prefab;
        Vector3 position;
    };

    struct Route {
        static void Describe(Fields& fields);

        /// The template of the squad.
        std::string prefab;
        Color color;
        Vector3 from;
        Vector3 to;
        /// How far the squad has come when the scene opens.
        float walked = 0;
    };

    static void Describe(Fields& fields);
    /// A list that is missing or wrong is logged, and gives an empty world.
    static WorldPlaces Load();

    float cityRadius = 0;
    /// The first city is the player's.
    std::vector<Place> cities;
    std::vector<Place> spots;
    std::vector<Place> signs;
    std::vector<Route> marches;
};

}  // namespace Qelt::Map
