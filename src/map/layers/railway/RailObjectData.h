#pragma once

#include "map/file/ObjectRecords.h"
#include "map/models/MapObjectData.h"

namespace Qelt::Map {

/// A segment of a rail, or a tunnel.
class RailObjectData final : public ModelData {
public:
    static constexpr int kNoSegment = -1;

    struct Role {
        RailObjectType type = RailObjectType::Rail;
        bool isGroupLeader = false;
        /// 0 if the object is in no group.
        int groupID = 0;
        int railIndex = 0;
        /// The segment's number on its rail. The innermost segment has the number 0.
        int segmentIndex = kNoSegment;
    };

    RailObjectData(int id, int flag, const Placement& placement, int modelTemplateID, const Role& role)
        : ModelData(id, flag, placement, modelTemplateID), role_(role) {}
    explicit RailObjectData(const config::RailObjectData& record)
        : ModelData(record),
          role_{record.type, record.isGroupLeader, record.groupID, record.railIndex, record.segmentIndex} {}

    RailObjectType type() const { return role_.type; }
    bool isGroupLeader() const { return role_.isGroupLeader; }
    void SetIsGroupLeader(bool leads) { role_.isGroupLeader = leads; }
    int GetModelLODGroupID() const override { return role_.groupID; }
    void SetModelLODGroupID(int id) { role_.groupID = id; }
    int railIndex() const { return role_.railIndex; }
    int segmentIndex() const { return role_.segmentIndex; }

    // Do not call the following two functions while the object is in a slot of `RailwayLayerData`.

    void SetRailIndex(int index) { role_.railIndex = index; }
    void SetSegmentIndex(int index) { role_.segmentIndex = index; }

    /// The leader of a group may show the whole rail in place of the other segments. The leader's bounds therefore
    /// cover the whole map.
    Rect GetBounds() const override { return isGroupLeader() ? Rect{0, 0, 10000, 10000} : ModelData::GetBounds(); }

private:
    Role role_;
};

}  // namespace Qelt::Map
