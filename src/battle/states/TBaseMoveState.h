#pragma once

#include <optional>

#include "battle/states/Approach.h"
#include "battle/states/FSM.h"
#include "engine/maths/Vector3.h"
#include "foundation/frame/OwnedTimer.h"

/// Follows another unit, the target. The position of the target is read twice a second. A long-range unit stops when it
/// is near enough. A short-range unit that is blocked makes a side-step.
///
/// In the real battle, a unit is stuck if it is outside its attack range and does not get nearer to its target for a
/// second. A stuck unit walks around the crowd to any enemy. If there is no way to any enemy, the unit waits until its
/// target moves away.
class TBaseMoveState : public TBaseState {
public:
    using TBaseState::Init;
    using TBaseState::TBaseState;

    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

protected:
    /// Starts to follow. With `followPoint` the unit walks on to the last position of a target that has died.
    void Init(Ref<TActor> followed, bool followPoint);
    bool TargetLives() const;

    Ref<TActor> target;
    bool isFollowPoint = false;

private:
    /// Refreshes the target's position now, and then in regular intervals.
    void RefreshRegularly();
    void UpdateFollowTargetPos();
    void UpdateBlockMove();
    void UpdateSpriteDir();
    void NoteProgress();
    void CloseIn();
    void GoRoundTheCrowd();
    /// Returns the distance that the unit can walk between two refreshes of the target's position.
    float DistancePerRefresh() const;
    void WalkTo(Vector3 point);
    void Stand();

    OwnedTimer updateTargetPosTime_;
    Vector3 targetPos_;
    /// The unit's position at the last refresh.
    std::optional<Vector3> lastPos_;
    /// The unit has hardly moved between the last two refreshes.
    bool isBlocked_ = false;
    /// True while the unit makes a side-step, or walks a part of its way around the crowd.
    bool inBlockMove_ = false;
    /// Detects that the unit is stuck. The unit then counts as stuck until it enters a state with another id.
    Approach approach_;
    /// Set by `Init`. Cleared when the unit leaves the state. If `isFollowPoint` is false, also cleared when the target
    /// is dead.
    bool isFollowing_ = false;
};
