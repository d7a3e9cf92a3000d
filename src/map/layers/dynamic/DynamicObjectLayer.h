#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/PooledLayerView.h"
#include "map/layers/dynamic/DynamicObjectLayerData.h"

namespace Qelt::Map {

class DynamicObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& entity, int lod) override;
    /// Applies the entity's position, rotation and scale to its scene object. Does nothing if the entity is hidden.
    void PlaceObject(const MapObjectData& entity);
};

/// Objects that the game adds, moves and removes at run time. The map file stores this layer as a model layer, but the
/// objects in the file are ignored.
class DynamicObjectLayer final : public LayerOf<DynamicObjectLayerData, DynamicObjectLayerView> {
public:
    /// Adds an entity. If the entity is already in the layer, updates its scene object and its visibility. Returns
    /// false if `entity` is null.
    bool AddObject(std::shared_ptr<DynamicEntity> entity);
    /// Removes the entity from the layer, but not from the map's table of objects. Returns false if neither the layer
    /// nor the table contains an entity with that id.
    bool RemoveObject(int objectID);
    /// Returns null while the entity is hidden. May return another object after the LOD has changed or the entity was
    /// hidden.
    Ref<SceneObject> GetObjectGameObject(int objectID) const { return layerView().GetGameObject(objectID); }

private:
    void Build(const config::MapLayerData& record) override;
};

/// To show an entity:
///
///     const int id = map.nextCustomObjectID();
///     const auto entity = BaseObject::Create<DynamicEntity>(id, kAddToObjectList, Placement{position},
///                                                           map.GetOrCreateModelTemplate(id, path)->id());
///     wrapper.AddEntity(entity);  // Call this again after each move.
class MapLayerDynamicObject final : public WrapperOf<DynamicObjectLayer> {
public:
    using WrapperOf::WrapperOf;

    void AddEntity(const std::shared_ptr<DynamicEntity>& objectData);
    void AddEntities(std::span<const std::shared_ptr<DynamicEntity>> objects);
    void RemoveEntity(int entityID);
};

}  // namespace Qelt::Map
