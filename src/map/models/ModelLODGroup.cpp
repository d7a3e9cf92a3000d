/*
 * Builds a layer's LOD groups from the records of the map file. A layer without a group manager
 * record gets an empty manager.
 */
#include "map/models/ModelLODGroup.h"

#include <algorithm>

#include "map/file/LayerRecords.h"

namespace Qelt::Map {

void ModelLODGroupManager::AddGroup(std::shared_ptr<ModelLODGroup> group) {
    // Compares pointers, not ids, so two separate groups with the same id are both kept.
    if (std::ranges::find(groups_, group) == groups_.end()) groups_.push_back(std::move(group));
}

ModelLODGroupManager Utils::CreateLODGroupManager(const config::MapLayerData& layerData) {
    ModelLODGroupManager manager;
    if (!layerData.lodGroupManager) return manager;
    for (const config::ModelLODGroup& record : layerData.lodGroupManager->groups) {
        const auto group = BaseObject::Create<ModelLODGroup>(record.id);
        group->lod = record.lod;
        group->combineModels = record.combineModels;
        group->leaderObjectID = record.leaderObjectID;
        manager.AddGroup(group);
    }
    return manager;
}

}  // namespace Qelt::Map
