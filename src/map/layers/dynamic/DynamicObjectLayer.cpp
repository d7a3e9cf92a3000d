/*
 * Shows entities that the game controls: the layer data decides which are visible, and the view
 * places their scene objects. Adding an entity again is also how a move is applied, so `AddObject`
 * first places a shown object and then updates its visibility. The wrapper forwards to the layer
 * and does nothing while there is none.
 */
#include "map/layers/dynamic/DynamicObjectLayer.h"

#include "map/kernel/Map.h"
#include "map/models/ModelLODGroup.h"

namespace Qelt::Map {

void DynamicObjectLayerView::ShowObject(const MapObjectData& entity, int lod) {
    if (Show(entity, lod)) PlaceObject(entity);
}

void DynamicObjectLayerView::PlaceObject(const MapObjectData& entity) {
    ShownObject* const shown = FindShown(entity.id());
    if (!shown || !shown->object) return;
    Placement placement = entity.GetPlacement();
    const Vector3 present = shown->object->LocalScale();
    // `templateScale` is set only while the entity's own scale replaces the template's. With a
    // template scale of 2 and an entity scale of 3, the 2 is saved. When the entity's scale
    // returns to 0, the 2 is restored and the saved value is cleared. Without it, the 3 would pass
    // for the template's scale.
    if (placement.scale.x == 0) {
        placement.scale = std::exchange(shown->templateScale, std::nullopt).value_or(present);
    } else if (!shown->templateScale) {
        shown->templateScale = present;
    }
    placement.ApplyTo(*shown->object);
}

void DynamicObjectLayer::Build(const config::MapLayerData& record) {
    Expect<config::ModelLayerData>(record);
    auto& data = MakeData<DynamicObjectLayerData>(LayerSetup::Of(record));
    Utils::CreateLODGroupManager(record);
    PooledLayerView& view = MakeView<DynamicObjectLayerView>(data, /*loadsLater=*/true);
    data.SetObjectActiveStateChangeCallback(Bind(&view, &PooledLayerView::OnObjectActiveStateChange));
}

bool DynamicObjectLayer::AddObject(std::shared_ptr<DynamicEntity> entity) {
    if (!entity) return false;
    // A hidden entity needs no placing here, because `ShowObject` places it when it appears.
    if (entity->IsObjActive()) layerView().PlaceObject(*entity);
    // Must be the last step, because a component of a model may remove the entity.
    layerData().AddObject(entity);
    return true;
}

bool DynamicObjectLayer::RemoveObject(int objectID) {
    // Must be found out before the removal, after which the layer no longer contains the id.
    const bool isEntity = Contains(objectID) || Map::Current().FindObject<DynamicEntity>(objectID);
    layerData().RemoveObject(objectID);
    return isEntity;
}

void MapLayerDynamicObject::AddEntity(const std::shared_ptr<DynamicEntity>& objectData) {
    if (DynamicObjectLayer* layer = Layer()) layer->AddObject(objectData);
}

void MapLayerDynamicObject::AddEntities(std::span<const std::shared_ptr<DynamicEntity>> objects) {
    for (const auto& entity : objects) AddEntity(entity);
}

void MapLayerDynamicObject::RemoveEntity(int entityID) {
    if (DynamicObjectLayer* layer = Layer()) layer->RemoveObject(entityID);
}

}  // namespace Qelt::Map
