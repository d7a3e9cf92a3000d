#pragma once

#include "engine/scene/SceneObject.h"

namespace Qelt::Map {

/// Puts resource spots on the map, to try their levels of detail. A template that does not load gives no spot.
class ResourceBuildingLODTest final : public Component {
public:
    /// `CreateNew` with `newOne`, and else `CreateOne`.
    static ResourceBuildingLODTest& Test(Vector3 position, bool newOne);

    /// The spot of `CreateOne`.
    Ref<SceneObject> testPrefab;

    /// Puts up one more spot at each call.
    void CreateNew(Vector3 position);
    /// In turns shows one and the same spot, and puts it away as a pool would.
    void CreateOne(Vector3 position);

private:
    bool showsNext_ = true;
};

}  // namespace Qelt::Map
