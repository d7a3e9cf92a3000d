#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Builds a city from a wall, seven buildings and a main building, to test its levels of detail (LODs).
class CityLODTest final : public Component {
public:
    /// Builds another city with each call. Returns its root object, or null if `Create` fails.
    static Ref<SceneObject> Test(Vector3 position);

    /// Returns null if the wall cannot be loaded. Leaves out buildings that cannot be loaded.
    Ref<SceneObject> Create(Vector3 cityPosition);
    void OnDownScaleEventHandler(bool cameraRising);

private:
    static Ref<SceneObject> CreateWall(SceneObject& root);
    static void CreateBuildings(SceneObject& root, const SceneObject& wall);
    static Vector3 GetMainBuildingPosition(const SceneObject& wall);
    static Ref<SceneObject> CreateMainBuilding(SceneObject& root);
};

}  // namespace Qelt::Map
