/*
 * Chooses what a rail view shows: a placeholder, a model made at once, or a placeholder while a
 * queued task loads the model. The object's LOD group and its role as leader go into either way of
 * creating the model.
 */
#include "map/layers/railway/RailwayViews.h"

#include "map/kernel/Map.h"
#include "map/layers/railway/RailObjectData.h"
#include "map/models/ModelLODGroup.h"

namespace Qelt::Map {

Model RailObjectView::CreateModelInternal(int newLOD) {
    Map& map = Map::Current();
    if (!data().IsObjActive() || useModelPlaceholder_) return CreatePlaceholder();

    const int lod = std::max(newLOD, 0);
    auto* const group = map.FindObject<ModelLODGroup>(data().GetModelLODGroupID());
    const auto* rail = dynamic_cast<const RailObjectData*>(&data());
    const bool isLeader = rail && rail->isGroupLeader();
    // An asset that is already cached skips the queue. `group` may be null in both branches.
    if (layerView().asyncLoading && !map.HasCachedObject(data().GetAssetPath(lod))) {
        ModelLoadingTask::Request request = LoadingRequest();
        request.priority = 0;
        map.loadingTaskManager().AddTask(std::make_unique<GroupLODModelLoadingTask>(
            std::move(request), lod, group ? Share(*group) : nullptr, isLeader));
        return CreatePlaceholder();
    }
    Model model = GroupLODModel::Require(data().GetModelTemplateID(), lod, group, isLeader, data().GetPlacement());
    AttachModel(*model);
    return model;
}

}  // namespace Qelt::Map
