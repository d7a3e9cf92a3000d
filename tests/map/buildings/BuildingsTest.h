#pragma once

#include "map/buildings/BuildingLODControl.h"
#include "map/buildings/CityLODManager.h"
#include "map/buildings/CityWall.h"
#include "map/buildings/ResourceBuildingLODControl.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {

/// The small world's band runs from 15 to 30, and a building is as many times its size as the camera is 15 high.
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

    /// A city with a palace of radius 0.1 at its centre, houses along x, decorations and a wall that is one box at
    /// `wallAt`.
    static Ref<CityLODManager> City(Vector3 place, std::vector<House> houses = {}, float wallAt = 50);
    /// A resource spot that is not set up. Its main building has radius 0.1.
    static Ref<SceneObject> Spot(std::vector<House> houses);

    /// Moves the camera and lets the managers settle.
    void Look(float height, Vector3 at = kMiddle);
    /// The children that are active and drawn, with blanks between their names.
    static std::string Seen(const SceneObject& group);
};

}  // namespace Qelt::Map
