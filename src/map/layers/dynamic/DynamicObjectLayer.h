#pragma once

#include "map/layers/MapLayer.h"
#include "map/layers/PooledLayerView.h"
#include "map/layers/dynamic/DynamicObjectLayerData.h"

namespace Qelt::Map {

class DynamicObjectLayerView final : public PooledLayerView {
public:
    using PooledLayerView::PooledLayerView;

    void ShowObject(const MapObjectData& entity, int lod) override;
    /// Brings the entity's scene object, if it is shown, to where the entity now is.
    void PlaceObject(const MapObjectData& entity);
};

/// What the game adds, moves and removes while the map runs. Its record is a model layer's, whose objects are unused.
class DynamicObjectLayer final : public LayerOf<DynamicObjectLayerData, DynamicObjectLayerView> {
public:
    /// An entity that the layer has already is moved, and keeps its scene object while it stays in view. False for
    /// null.
    bool AddObject(const std::shared_ptr<DynamicEntity>& entity);
    /// Whether the id is that of an entity. The entity itself is left to its owner.
    bool RemoveObject(int objectID);
    /// Empty unless it is shown. An entity gets another with each LOD, and whenever it comes into view again.
    Ref<SceneObject> GetObjectGameObject(int objectID) const { return layerView().GetGameObject(objectID); }

private:
    void Build(const config::MapLayerData& record) override;
};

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
