#pragma once

#include <vector>

#include "map/kernel/BaseObject.h"

namespace Qelt::Map {

namespace config {
struct MapLayerData;
}

/// A group of objects. If `combineModels` is set, at the LOD `lod` only the leader's model is visible.
class ModelLODGroup final : public BaseObject {
public:
    explicit ModelLODGroup(int id) : BaseObject(id, kAddToObjectList) {}

    int lod = 0;
    bool combineModels = false;
    int leaderObjectID = 0;
};

class ModelLODGroupManager {
public:
    const std::vector<std::shared_ptr<ModelLODGroup>>& groups() const { return groups_; }
    /// Does nothing if the group is in the list.
    void AddGroup(std::shared_ptr<ModelLODGroup> group);

private:
    std::vector<std::shared_ptr<ModelLODGroup>> groups_;
};

namespace Utils {

/// Creates the layer's groups and adds them to the current map.
ModelLODGroupManager CreateLODGroupManager(const config::MapLayerData& layerData);

}  // namespace Utils
}  // namespace Qelt::Map
