#include "map/layers/PooledLayerView.h"

#include "map/kernel/Map.h"

namespace Qelt::Map {

PooledLayerView::PooledLayerView(MapLayerData& layerData, bool loadsLater)
    : MapLayerView(layerData, loadsLater), objectPool_(&OnCreateGameObject, root()) {}

Ref<SceneObject> PooledLayerView::OnCreateGameObject(int modelTemplateID, int lod) {
    const auto* shown = Map::Current().FindObject<ModelTemplate>(modelTemplateID);
    // Copy the path, because a component of the new object may replace the template's prefab.
    return shown ? MapView::LoadGameObject(std::string(shown->GetLODPrefabPath(lod))) : nullptr;
}

PooledLayerView::ShownObject* PooledLayerView::FindShown(int objectID) {
    const auto found = tileViews_.find(objectID);
    return found == tileViews_.end() ? nullptr : &found->second;
}

Ref<SceneObject> PooledLayerView::GetGameObject(int objectID) {
    const ShownObject* const shown = FindShown(objectID);
    return shown ? shown->object.Get() : nullptr;
}

Ref<SceneObject> PooledLayerView::Show(const MapObjectData& record, int lod) {
    const bool wasActive = record.IsObjActive();
    HideObject(record.id());
    PooledObject object = objectPool_.Require(record.GetModelTemplateID(), lod);
    // Compare the states, because the ground also shows inactive tiles.
    if (!object || record.IsObjActive() != wasActive || record.HasObjectFlag(kObjectDestroyed)) return nullptr;
    // If a component has shown the object again, keep that model.
    return tileViews_.try_emplace(record.id(), ShownObject{std::move(object), lod}).first->second.object.Get();
}

void PooledLayerView::ShowObject(const MapObjectData& record, int lod) {
    if (const Ref<SceneObject> object = Show(record, lod)) {
        record.GetPlacement().ApplyTo(*object);
    }
}

void PooledLayerView::ReloadVisibleViews() {
    // The pool may still contain copies of the old prefab.
    objectPool_.Clear();
    std::vector<std::pair<int, int>> shown;
    for (const auto& [id, view] : tileViews_) shown.emplace_back(id, view.lod);
    for (const auto& [id, lod] : shown) {
        // A component of another object may have hidden this one.
        if (!tileViews_.contains(id)) continue;
        if (const auto* record = Map::Current().FindObject<MapObjectData>(id)) {
            // A component of the old or the new model may replace the object.
            const auto keptAlive = record->shared_from_this();
            ShowObject(*record, lod);
        }
    }
}

void PooledLayerView::OnObjectActiveStateChange(MapObjectData& record, int lod) {
    if (record.IsObjActive()) {
        ShowObject(record, lod);
    } else {
        HideObject(record.id());
    }
}

void PooledLayerView::OnObjectScaleChange(MapObjectData& record) {
    if (const Ref<SceneObject> object = GetGameObject(record.id())) object->SetLocalScale(record.GetScale());
}

void PooledLayerView::OnDestroy() {
    HideAllObjects();
    objectPool_.OnDestroy();
    MapLayerView::OnDestroy();
}

}  // namespace Qelt::Map
