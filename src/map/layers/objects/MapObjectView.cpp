#include "map/layers/objects/MapObjectView.h"

#include "map/kernel/Map.h"
#include "map/layers/MapLayerView.h"

namespace Qelt::Map {

MapObjectView::MapObjectView(MapObjectData& data, MapLayerView& layerView) : data_(Share(data)), layerView_(layerView) {
    Map::Current().view().AddMapObjectView(objectDataID(), *this);
}

void MapObjectView::CreateModel(int newLOD) {
    DestroyModelImpl();
    model_ = CreateModelInternal(newLOD);
    if (!transform()) return;
    transform()->SetParent(layerView_.root());
    SetPosition(data_->GetPosition());
    SetScale(data_->GetScale());
    SetRotation(data_->GetRotation());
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
    DestroyModelImpl();
    Map::Current().loadingTaskManager().CancelTask(objectDataID());
    Map::Current().view().RemoveMapObjectView(objectDataID());
}

}  // namespace Qelt::Map
