#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Puts a city of the player's together from a wall, seven buildings and a main building, to try its levels of detail.
class CityLODTest final : public Component {
public:
    /// Builds one more city at each call, and gives its root.
    static Ref<SceneObject> Test(Vector3 position);

    /// Without its wall there is no city. A building that does not load is left out.
    Ref<SceneObject> Create(Vector3 cityPosition);
    void OnDownScaleEventHandler(bool cameraRising);

private:
    static Ref<SceneObject> CreateWall(SceneObject& root);
    static void CreateBuildings(SceneObject& root, const SceneObject& wall);
    static Vector3 GetMainBuildingPosition(const SceneObject& wall);
    static Ref<SceneObject> CreateMainBuilding(SceneObject& root);
};

}  // namespace Qelt::Map
