#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Puts resource spots (places where players gather resources) on the map, to test their levels of detail (LODs). Does
/// nothing if a template cannot be loaded.
class ResourceBuildingLODTest final : public Component {
public:
    /// Calls `CreateNew` if `newOne` is true, else `CreateOne`.
    static ResourceBuildingLODTest& Test(Vector3 position, bool newOne);

    /// The resource spot that `CreateOne` shows and hides.
    Ref<SceneObject> testPrefab;

    /// Creates another spot with each call.
    void CreateNew(Vector3 position);
    /// Alternately shows and hides the same spot.
    void CreateOne(Vector3 position);

private:
    bool showsNext_ = true;
};

}  // namespace Qelt::Map
