/*
 * Keeps the data and the view of a layer of free-standing models in step. Each addition or removal
 * goes to the data first, and the view follows only if the data has accepted it. `Build` creates
 * the data, connects the view to its callbacks and loads the records last, so that a state change
 * during loading already has a receiver.
 */
#include "map/layers/objects/ModelLayer.h"

#include "map/kernel/Map.h"
#include "map/layers/objects/QuadTreeObjectLayerData.h"

namespace Qelt::Map {

void ModelLayer::Build(const config::MapLayerData& record) {
    Expect<config::ModelLayerData>(record);
    auto& data = MakeData<QuadTreeObjectLayerData>(LayerSetup::Of(record), ModelLODGroupManager(), GetScaleConfig());
    data.ReportTo(MakeView<ModelLayerView>(data, /*loadsLater=*/true));
    data.LoadObjects(record);
}

Ref<SceneObject> ModelLayer::GetObjectGameObject(int dataID) const {
    const MapObjectView* view = layerView().GetObjectView(dataID);
    return view ? view->transform() : nullptr;
}

bool ModelLayer::AddObject(const std::shared_ptr<MapObjectData>& objectData) {
    if (!objectData || !layerData().AddObjectData(objectData)) return false;
    layerView().AddObjectView(*objectData);
    return true;
}

int ModelLayer::AddObject(const std::string& prefabPath, const Placement& placement, int objectID) {
    if (Contains(objectID)) return objectID;
    Map& map = Map::Current();
    if (objectID == 0) objectID = map.nextCustomObjectID();
    // Get the template before the record, because the record stores the template's id. If this
    // fails, the layer is unchanged.
    const ModelTemplate* shown = map.GetOrCreateModelTemplate(objectID, prefabPath);
    if (!shown) return 0;
    const auto record = BaseObject::Create<ModelData>(objectID, kNoObjectFlag, placement, shown->id());
    if (layerData().AddOrDiscard(record)) layerView().AddObjectView(*record);
    return objectID;
}

bool ModelLayer::RemoveObject(int objectDataID) {
    if (!layerData().RemoveObjectData(objectDataID)) return false;
    layerView().RemoveObjectView(objectDataID);
    return true;
}

void ModelLayer::RemoveAllObjects() {
    // `objects()` returns a separate vector, so `RemoveObject` can erase entries of the table
    // during the loop.
    for (const MapObjectData* record : layerData().objects()) RemoveObject(record->id());
}

}  // namespace Qelt::Map
