#pragma once

#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityLODManager.h"
#include "map/buildings/CityWall.h"
#include "map/buildings/ResourceBuildingLODControl.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {

/// In the small world, buildings grow between the camera heights 15 and 30. Their scale is the camera's height / 15.
class BuildingsTest : public MapTest {
protected:
    static constexpr Vector3 kMiddle{300, 0, 300};

    struct House {
        std::string name;
        float x;
        float radius;
        int priority;
    };

    BuildingsTest();

    /// Creates a city with a palace of radius 0.1 at its centre, houses along x, decorations, and a wall that is one
    /// box at `wallAt`.
    static Ref<CityLODManager> City(Vector3 place, std::vector<House> houses = {}, float wallAt = 50);
    /// Creates a resource spot without setting it up. Its main building has radius 0.1.
    static Ref<SceneObject> Spot(std::vector<House> houses);

    /// Moves the camera and updates the managers several times.
    void Look(float height, Vector3 at = kMiddle);
    /// The names of the children that are active and visible, separated by blanks.
    static std::string Seen(const SceneObject& group);
};

}  // namespace Qelt::Map
