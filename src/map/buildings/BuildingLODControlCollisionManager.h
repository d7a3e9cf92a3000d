#pragma once

#include "map/buildings/BuildingElement.h"

namespace Qelt::Map {

/// Records which elements overlap a building. The list is complete after the camera has crossed both ends of the band
/// of heights in which buildings grow, and `CompleteRecording` was called. Crossing both ends is not enough, because
/// the camera may do this in one frame, before anything is recorded.
class BuildingLODControlCollisionManager {
public:
    explicit BuildingLODControlCollisionManager(bool keepRecordings) : keepRecordings_(keepRecordings) {}

    void ReachLowerHeight() { reachedLower_ = true; }
    void ReachHigherHeight() { reachedHigher_ = true; }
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
