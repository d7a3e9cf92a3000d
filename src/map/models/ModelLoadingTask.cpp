/*
 * Runs one loading task: `Load` finds the object's record, lets the subclass create its kind of
 * model and hands the model to the callback.
 */
#include "map/models/ModelLoadingTask.h"

#include "map/kernel/Map.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

void ModelLoadingTask::Load() {
    const auto* record = Map::Current().FindObject<MapObjectData>(id());
    // The callback is not called in this case, so the requester gets no signal that the task has
    // ended.
    if (!record) return;
    Model model = LoadImpl(*record);
    // Must be read before the call below, which moves the model away.
    const bool success = model != nullptr;
    request_.loadFinishedCallback(std::move(model), success);
}

Model MapObjectModelLoadingTask::LoadImpl(const MapObjectData& record) {
    return ReusableModel::Require(record.GetModelTemplateID(), lod_, record.GetPlacement());
}

Model CrossfadeModelLoadingTask::LoadImpl(const MapObjectData& record) {
    return CrossfadeModel::Require(record.GetModelTemplateID(), fade_, record.GetPlacement());
}

Model GroupLODModelLoadingTask::LoadImpl(const MapObjectData& record) {
    return GroupLODModel::Require(record.GetModelTemplateID(), lod_, group_.get(), isGroupLeader_,
                                  record.GetPlacement());
}

}  // namespace Qelt::Map
