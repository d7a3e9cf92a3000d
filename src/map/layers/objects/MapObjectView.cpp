#include "map/layers/objects/MapObjectView.h"

#include "map/kernel/Map.h"
#include "map/layers/MapLayerView.h"

namespace Qelt::Map {

MapObjectView::MapObjectView(MapObjectData& data, MapLayerView& layerView) : data_(Share(data)), layerView_(layerView) {
    Map::Current().view().AddMapObjectView(objectDataID(), *this);
}

void MapObjectView::CreateModel(int newLOD) {
    DestroyModelImpl();
    // A component of the previous model may have removed the object. Then another object may have its id.
    if (data_->HasObjectFlag(kObjectDestroyed)) return;
    Map::Current().loadingTaskManager().CancelTask(objectDataID());
    SetModel(CreateModelInternal(newLOD));
    if (!transform()) return;
    transform()->SetParent(layerView_.root());
    SetPosition(data_->GetPosition());
    SetScale(data_->GetScale());
    SetRotation(data_->GetRotation());
}

void MapObjectView::SetModel(Model model) {
    model_ = std::move(model);
    // A component of the model may have hidden the object while the model was created.
    if (transform() && !data_->IsObjActive()) model_ = CreateModelInternal(layerView_.layerData().currentLOD());
}

void MapObjectView::SetPosition(Vector3 position) {
    if (transform()) transform()->SetLocalPosition(position);
}

void MapObjectView::SetRotation(Quaternion rotation) {
    if (transform()) transform()->SetRotation(rotation);
}

void MapObjectView::SetScale(Vector3 scale) {
    if (transform()) transform()->SetLocalScale(scale);
}

void MapObjectView::SetActive(bool active) {
    if (model_) model_->SetActive(active);
}

void MapObjectView::OnDestroy() {
    Map::Current().loadingTaskManager().CancelTask(objectDataID());
    Map::Current().view().RemoveMapObjectView(objectDataID());
    // Must be the last step, because a component of the model may add another object with the same id.
    DestroyModelImpl();
}

}  // namespace Qelt::Map
