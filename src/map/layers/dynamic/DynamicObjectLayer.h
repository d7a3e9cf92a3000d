#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/PooledLayerView.h"
#include "map/layers/dynamic/DynamicObjectLayerData.h"

namespace Qelt::Map {

class DynamicObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& entity, int lod) override;
    /// Moves the entity's scene object to the entity's placement. Does nothing if the entity is hidden.
    void PlaceObject(const MapObjectData& entity);
};

/// Objects that the game adds, moves and removes at run time. Uses the record of a model layer, but ignores the objects
/// in it.
class DynamicObjectLayer final : public LayerOf<DynamicObjectLayerData, DynamicObjectLayerView> {
public:
    /// Adds an entity, or updates its position if it is in the layer. Returns false if `entity` is null.
    bool AddObject(const std::shared_ptr<DynamicEntity>& entity);
    /// Returns true if there was an entity with that id. Does not destroy the entity.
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
///     wrapper.AddEntity(entity);  // and again after each move
class MapLayerDynamicObject final : public WrapperOf<DynamicObjectLayer> {
public:
    using WrapperOf::WrapperOf;

    void AddEntity(const std::shared_ptr<DynamicEntity>& objectData);
    void AddEntities(std::span<const std::shared_ptr<DynamicEntity>> objects);
    void RemoveEntity(int entityID);
};

}  // namespace Qelt::Map
