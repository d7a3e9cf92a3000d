#pragma once

#include <vector>

#include "map/kernel/BaseObject.h"

namespace Qelt::Map {

namespace config {
struct MapLayerData;
}

/// Objects for all of which, at one LOD, their leader's model may stand.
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
    /// A group is held only once.
    void AddGroup(std::shared_ptr<ModelLODGroup> group);

private:
    std::vector<std::shared_ptr<ModelLODGroup>> groups_;
};

namespace Utils {

/// Makes the layer's groups, which join the current map.
ModelLODGroupManager CreateLODGroupManager(const config::MapLayerData& layerData);

}  // namespace Utils
}  // namespace Qelt::Map
