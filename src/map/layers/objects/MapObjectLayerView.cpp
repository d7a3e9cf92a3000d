/*
 * Gives each shown object a view and keeps it in step with the layer's data. `views_` owns the
 * views, while `visibleViews_` holds plain pointers to those of active objects, so a view must
 * leave the second map before it is destroyed. Hiding, removing, refreshing and zooming go through
 * `ChangeView`, which reports an abandoned scene object to the map. Listeners and model components
 * can change both maps during such calls, so the code holds views alive, loops over copied ids and
 * looks views up again.
 */
#include "map/layers/objects/MapObjectLayerView.h"

#include "base/Guard.h"
#include "map/kernel/Map.h"
#include "map/layers/objects/ModelView.h"

namespace Qelt::Map {

MapObjectLayerView::MapObjectLayerView(MapLayerData& layerData, bool loadsLater) : MapLayerView(layerData, loadsLater) {
    // The handler is bound to `this`, so `OnDestroy` must run before the view layer is freed.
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
    // Taking the entry out first makes a nested removal of the same id end at the check below. The
    // extracted node keeps the view alive until the function returns.
    const auto entry = views_.extract(id);
    if (!entry) return false;
    RemoveVisibleView(*entry.mapped());
    ChangeView(*entry.mapped(), [this](MapObjectView& view) { RemoveObjectInternal(view); });
    return true;
}

void MapObjectLayerView::ShowObject(MapObjectData& obj, int /*lod*/) {
    if (MapObjectView* shown = GetObjectView(obj.id())) {
        // Activating the model can lead to the removal of this view, which must survive until the
        // call returns.
        const auto keptAlive = shown->shared_from_this();
        shown->SetActive(obj.IsObjActive());
    } else {
        views_.emplace(obj.id(), CreateObjectView(obj));
        // Runs after the view is stored, so the listener can already find it by id.
        if (MapEventListener* listener = Map::Current().eventListener()) Guard([&] { listener->OnAddMapObject(obj); });
    }
    // The listener or a component of the model may have removed or replaced the object.
    MapObjectView* const view = GetObjectView(obj.id());
    // Comparing addresses also catches a different object that now has the same id.
    if (!view || &view->data() != &obj) return;
    // If the object was destroyed while its view was being created, that destruction may have
    // found no view to remove.
    if (obj.HasObjectFlag(kObjectDestroyed)) {
        RemoveObjectView(obj.id());
        return;
    }
    if (obj.IsObjActive()) AddVisibleView(*view);
    if (view->transform()) view->transform()->SetParent(root());
}

void MapObjectLayerView::HideObject(MapObjectData& obj, int /*lod*/) {
    MapObjectView* const view = GetObjectView(obj.id());
    if (!view) return;
    // Leaves the visible views first, so code that runs during the deactivation no longer finds it
    // there.
    RemoveVisibleView(*view);
    ChangeView(*view, [](MapObjectView& hidden) { hidden.SetActive(false); });
}

void MapObjectLayerView::OnViewUnload(const MapObjectView& view, Ref<SceneObject> object) {
    Map::Current().OnMapGameObjectUnloaded(layerData(), view.objectDataID(), object);
}

void MapObjectLayerView::ChangeView(MapObjectView& view, const std::function<void(MapObjectView&)>& change) {
    const auto keptAlive = view.shared_from_this();
    const Ref<SceneObject> before = view.transform();
    change(view);
    // A view that had no scene object before has nothing to report. Losing the object without a
    // replacement counts as a change.
    if (before && view.transform() != before) OnViewUnload(view, before);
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
    // Messages about other layers arrive here too and are dropped by the layer id.
    MapObjectView* const view = change.layerID == layerData().id() ? GetObjectView(change.data.id()) : nullptr;
    if (!view) return;
    view->SetPosition(change.data.GetPosition());
    view->SetRotation(change.data.GetRotation());
    view->SetScale(change.data.GetScale());
}

void MapObjectLayerView::RefreshView(MapObjectView& view) {
    ChangeView(view, [this](MapObjectView& changed) { changed.Refresh(layerData().currentLOD()); });
}

void MapObjectLayerView::SetZoom(float zoom, bool lodChanged) {
    ForEachView(visibleViews_, [&](MapObjectView& view) {
        // Copied now because `view` may be gone after the change. The listener is called only if
        // the id is still among the visible views.
        const int id = view.objectDataID();
        ChangeView(view, [&](MapObjectView& changed) { changed.SetZoom(zoom, lodChanged); });
        MapEventListener* const listener = Map::Current().eventListener();
        if (listener && visibleViews_.contains(id))
            Guard([&] { listener->OnMapObjectLODChange(*visibleViews_.at(id)); });
    });
}

void MapObjectLayerView::ReloadVisibleViews() {
    ForEachView(visibleViews_, [this](MapObjectView& view) {
        if (!view.data().HasFlag(kObjectDestroyed)) RefreshView(view);
    });
}

void MapObjectLayerView::OnDestroy() {
    visibleViews_.clear();
    // Empties `views_` before the first view is destroyed, so callbacks cannot look up a view that
    // is being torn down. The temporary owns the views until the loop ends.
    for (const auto& [id, view] : std::exchange(views_, {})) ChangeView(*view, &MapObjectView::OnDestroy);
    // A listener may have shown objects again. Destroy their views without notifying listeners, because a listener
    // could then show objects again.
    visibleViews_.clear();
    for (const auto& [id, view] : std::exchange(views_, {})) view->OnDestroy();
    Map::Current().messageQueue().RemoveGameMessageHandler(GMMapObjectTransformChange::staticType(), this);
    MapLayerView::OnDestroy();
}

void ModelLayerView::SwitchModel(const MapObjectData& data) {
    // An object without a view needs no refresh, since its model is created when it is first
    // shown.
    if (MapObjectView* view = GetObjectView(data.id())) RefreshView(*view);
}

std::shared_ptr<MapObjectView> ModelLayerView::CreateObjectView(MapObjectData& data) {
    return CreateWithModel<ModelView>(data);
}

}  // namespace Qelt::Map
