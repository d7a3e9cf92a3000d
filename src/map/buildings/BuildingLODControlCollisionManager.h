#pragma once

#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

/// Records which elements overlap a building. The list is complete when the camera has crossed the lowest and the
/// highest height at which buildings grow, and `CompleteRecording` was called.
class BuildingLODControlCollisionManager {
public:
    explicit BuildingLODControlCollisionManager(bool keepRecordings) : keepRecordings_(keepRecordings) {}

    /// Called when the camera crosses the lowest height at which buildings grow.
    void ReachLowerHeight() { reachedLower_ = true; }
    /// Called when the camera crosses the highest height at which buildings grow.
    void ReachHigherHeight() { reachedHigher_ = true; }
    /// Call this after the overlapping elements were recorded. Crossing both heights is not enough, because the camera
    /// can cross them in one frame, before any element is recorded.
    void CompleteRecording() { isRecordingComplete_ = true; }

    void AddCollision(ElementRef element) {
        if (!IsFinished()) AddOnce(recorded_, element);
    }
    /// Returns null while the list is incomplete.
    const ElementList* GetCollisionList() const { return IsFinished() ? &recorded_ : nullptr; }
    /// Deletes the records, unless `keepRecordings` is set.
    void ClearCollisionList() {
        if (!keepRecordings_) *this = BuildingLODControlCollisionManager(/*keepRecordings=*/false);
    }

private:
    bool IsFinished() const { return reachedLower_ && reachedHigher_ && isRecordingComplete_; }

    ElementList recorded_;
    bool keepRecordings_;
    bool reachedLower_ = false;
    bool reachedHigher_ = false;
    bool isRecordingComplete_ = false;
};

}  // namespace Qelt::Map
