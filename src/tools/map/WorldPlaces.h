#pragma once

#include "base/Describe.h"
#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"

namespace Qelt::Map {

/// The positions of the example cities, resource spots, signs and marching squads. They are loaded from a file that
/// art/world/places.py writes.
struct WorldPlaces {
    struct Place {
        static void Describe(Fields& fields);

        std::string prefab;
        Vector3 position;
    };

    struct Route {
        static void Describe(Fields& fields);

        /// The squad's template.
        std::string prefab;
        Color color;
        Vector3 from;
        Vector3 to;
        /// The distance that the squad has walked when the scene opens.
        float walked = 0;
    };

    static void Describe(Fields& fields);
    /// Returns no places and logs an error if the file is missing or invalid.
    static WorldPlaces Load();

    float cityRadius = 0;
    /// The first city belongs to the player.
    std::vector<Place> cities;
    std::vector<Place> spots;
    std::vector<Place> signs;
    std::vector<Route> marches;
};

}  // namespace Qelt::Map
