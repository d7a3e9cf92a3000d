#include "map/layers/objects/MapObjectLayerView.h"

#include "map/kernel/Map.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

MapObjectLayerView::MapObjectLayerView(MapLayerData& layerData, bool loadsLater) : MapLayerView(layerData, loadsLater) {
    Map::Current().messageQueue().RegisterGameMessageHandler(
        GMMapObjectTransformChange::staticType(), this,
        Callback<const GameMessage&>(Bind(this, &MapObjectLayerView::OnObjectTransformChange)));
}

MapObjectView* MapObjectLayerView::GetObjectView(int id) const {
    const auto found = views_.find(id);
    return found == views_.end() ? nullptr : found->second.get();
}

int MapObjectLayerView::ShownCount() const {
    return static_cast<int>(
        std::ranges::count_if(visibleViews_, [](const auto& entry) { return entry.second->active(); }));
}

bool MapObjectLayerView::RemoveObjectView(int id) {
    const auto entry = views_.extract(id);
    if (!entry) return false;
    RemoveVisibleView(*entry.mapped());
    RemoveObjectInternal(*entry.mapped());
    return true;
}

void MapObjectLayerView::ShowObject(MapObjectData& obj, int /*lod*/) {
    MapObjectView* view = GetObjectView(obj.id());
    if (view) {
        view->SetActive(obj.IsObjActive());
    } else {
        view = views_.emplace(obj.id(), CreateObjectView(obj)).first->second.get();
        if (MapEventListener* listener = Map::Current().eventListener()) listener->OnAddMapObject(obj);
    }
    if (obj.IsObjActive()) AddVisibleView(*view);
    if (view->transform()) view->transform()->SetParent(root());
}

void MapObjectLayerView::HideObject(MapObjectData& obj, int /*lod*/) {
    MapObjectView* const view = GetObjectView(obj.id());
    if (!view) return;
    view->SetActive(false);
    RemoveVisibleView(*view);
}

void MapObjectLayerView::OnViewUnload(const MapObjectView& view) {
    Map::Current().OnMapGameObjectUnloaded(layerData(), view.objectDataID(), view.transform());
}

void MapObjectLayerView::OnObjectActiveStateChange(MapObjectData& data, int lod) {
    if (data.IsObjActive()) {
        ShowObject(data, lod);
    } else {
        HideObject(data, lod);
    }
}

void MapObjectLayerView::OnObjectScaleChange(MapObjectData& data) {
    if (MapObjectView* view = GetObjectView(data.id())) view->SetScale(data.GetScale());
}

void MapObjectLayerView::OnObjectTransformChange(const GameMessage& message) {
    const auto& change = static_cast<const GMMapObjectTransformChange&>(message);
    MapObjectView* const view = change.layerID == layerData().id() ? GetObjectView(change.data.id()) : nullptr;
    if (!view) return;
    view->SetPosition(change.data.GetPosition());
    view->SetRotation(change.data.GetRotation());
    view->SetScale(change.data.GetScale());
}

void MapObjectLayerView::SetZoom(float zoom, bool lodChanged) {
    for (const auto& [id, view] : visibleViews_) {
        view->SetZoom(zoom, lodChanged);
        if (MapEventListener* listener = Map::Current().eventListener()) listener->OnMapObjectLODChange(*view);
    }
}

void MapObjectLayerView::ReloadVisibleViews() {
    for (const auto& [id, view] : visibleViews_) {
        if (!view->data().HasFlag(kObjectDestroyed)) view->Refresh(layerData().currentLOD());
    }
}

void MapObjectLayerView::OnDestroy() {
    visibleViews_.clear();
    for (const auto& [id, view] : std::exchange(views_, {})) view->OnDestroy();
    Map::Current().messageQueue().RemoveGameMessageHandler(GMMapObjectTransformChange::staticType(), this);
    MapLayerView::OnDestroy();
}

void ModelLayerView::SwitchModel(const MapObjectData& data) {
    if (MapObjectView* view = GetObjectView(data.id())) view->Refresh(layerData().currentLOD());
}

std::unique_ptr<MapObjectView> ModelLayerView::CreateObjectView(MapObjectData& data) {
    return CreateWithModel<ModelView>(data);
}

}  // namespace Qelt::Map
