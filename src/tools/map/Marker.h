#pragma once

#include "map/layers/dynamic/DynamicObjectLayer.h"

namespace Qelt::Map {

/// A sign or a squad on the map. Its bounds change with its position and size, because the map's dynamic layer uses
/// them to decide whether the marker is visible.
class Marker final : public DynamicEntity {
public:
    /// `prefab` is the path of the template for LOD 0. The marker is invisible until `Put` adds it to the dynamic
    /// layer, and stays invisible if the template is missing.
    static std::shared_ptr<Marker> Of(const std::string& prefab);
    /// The dynamic layer of the loaded map.
    static MapLayerDynamicObject& Layer();

    using DynamicEntity::DynamicEntity;

    void Put(Vector3 position, float size);
    /// Removes the marker from the map permanently. Does nothing if the map has been unloaded.
    void Remove();
    /// Returns null while the marker is not visible.
    Ref<SceneObject> Shown() const;

    Rect GetBounds() const override;
};

}  // namespace Qelt::Map
