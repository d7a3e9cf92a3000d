#pragma once

#include "map/layers/dynamic/DynamicObjectLayer.h"

namespace Qelt::Map {

/// A sign or a squad: an entity of the dynamic layer that answers for its present place and size.
class Marker final : public DynamicEntity {
public:
    /// A marker that shows the first variant of the template; without a picture if that is missing. It is not on the
    /// map before `Put`.
    static std::shared_ptr<Marker> Of(const std::string& prefab);
    /// The layer of the loaded map.
    static MapLayerDynamicObject& Layer();

    using DynamicEntity::DynamicEntity;

    void Put(Vector3 position, float size);
    /// Takes the marker off the map for good. Its map may be gone already.
    void Remove();
    /// Empty while the marker is not shown.
    Ref<SceneObject> Shown() const;

    Rect GetBounds() const override;
};

}  // namespace Qelt::Map
