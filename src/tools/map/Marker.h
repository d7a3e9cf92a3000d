#pragma once

#include "map/layers/dynamic/DynamicObjectLayer.h"

namespace Qelt::Map {

/// A sign or a squad: an entity of the dynamic layer that answers for its present place and size.
class Marker final : public DynamicEntity {
public:
    /// Of the first of its variants; without a picture if that is missing. It is not on the map before `Put`.
    static std::shared_ptr<Marker> Of(const std::string& prefab);
    /// Of the loaded map.
    static MapLayerDynamicObject& Layer();

    using DynamicEntity::DynamicEntity;

    void Put(Vector3 position, float size);
    /// For good. Its map may be gone already.
    void Remove();
    /// Empty while it is not shown.
    Ref<SceneObject> Shown() const;

    Rect GetBounds() const override;
};

}  // namespace Qelt::Map
