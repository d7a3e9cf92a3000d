#pragma once

#include <vector>

#include "map/kernel/BaseObject.h"

namespace Qelt::Map {

namespace config {
struct MapLayerData;
}

/// A group of objects, one of which is the leader. If `combineModels` is set, the leader's model shows the whole group
/// at the LOD `lod`, and the other models are hidden.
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
