#include "map/layers/front/TileViews.h"

#include "map/layers/front/TileObjectData.h"

namespace Qelt::Map {
namespace {

bool IsTileObject(const MapObjectData& record) { return typeid(record) == typeid(TileObjectData); }

}  // namespace

void TileGridObjectLayerView::ShowObject(const MapObjectData& record, int lod) {
    if (IsTileObject(record)) PooledLayerView::ShowObject(record, lod);
}

void TileObjectModelLayerView::HideObject(MapObjectData& obj, int lod) {
    if (IsTileObject(obj)) {
        RemoveObjectView(obj.id());
    } else {
        ModelLayerView::HideObject(obj, lod);
    }
}

std::unique_ptr<MapObjectView> TileObjectModelLayerView::CreateObjectView(MapObjectData& data) {
    return IsTileObject(data) ? CreateWithModel<ModelView>(data) : CreateWithModel<TileObjectModelView>(data);
}

}  // namespace Qelt::Map
