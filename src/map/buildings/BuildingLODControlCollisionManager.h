#pragma once

#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

/// Notes what a building overlaps until the camera has passed both ends of the band of heights in which buildings grow,
/// and the building has met all the others at their largest. A camera that jumps over the band passes both ends, and
/// the building meets nobody on the way.
class BuildingLODControlCollisionManager {
public:
    explicit BuildingLODControlCollisionManager(bool keepRecordings) : keepRecordings_(keepRecordings) {}

    void ReachLowerHeight() { reachedLower_ = true; }
    void ReachHigherHeight() { reachedHigher_ = true; }
    void HaveMetAll() { hasMetAll_ = true; }

    void AddCollision(ElementRef element) {
        if (!IsFinished()) AddOnce(recorded_, element);
    }
    /// Null while it records.
    const ElementList* GetCollisionList() const { return IsFinished() ? &recorded_ : nullptr; }
    /// Begins anew, unless it keeps its recordings.
    void ClearCollisionList() {
        if (!keepRecordings_) *this = BuildingLODControlCollisionManager(/*keepRecordings=*/false);
    }

private:
    bool IsFinished() const { return reachedLower_ && reachedHigher_ && hasMetAll_; }

    ElementList recorded_;
    bool keepRecordings_;
    bool reachedLower_ = false;
    bool reachedHigher_ = false;
    bool hasMetAll_ = false;
};

}  // namespace Qelt::Map
