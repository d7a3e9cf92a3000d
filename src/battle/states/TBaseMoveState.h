#pragma once

#include <optional>

#include "battle/states/Approach.h"
#include "battle/states/FSM.h"
#include "battle/timers/UnitTimer.h"
#include "engine/maths/Vector3.h"

/// Walks after another unit, looking twice a second where that is. A far fighter stands once he is near enough; a
/// close fighter who is blocked steps aside. Who still comes no nearer goes round the crowd, to whatever enemy it
/// leaves a way, and stands while there is none.
class TBaseMoveState : public TBaseState {
public:
    using TBaseState::Init;
    using TBaseState::TBaseState;

    void Update() override;
    void Exit(int nextStateId, const std::any& obj) override;

protected:
    /// Begins to follow. With `followPoint` it walks on to where the unit was last seen alive.
    void Init(Ref<TActor> followed, bool followPoint);
    bool TargetLives() const;

    Ref<TActor> target;
    bool isFollowPoint = false;

private:
    void UpdateFollowTargetPos();
    void UpdateBlockMove();
    void UpdateSpriteDir();
    /// Updates `isBlocked_` and `approach_`.
    void NoteProgress();
    void CloseIn();
    void GoRoundTheCrowd();
    /// How far the unit walks between two refreshes.
    float Stride() const;
    void WalkTo(Vector3 point);
    void Stand();

    UnitTimer updateTargetPosTime_;
    Vector3 targetPos_;
    /// The unit's position at the last refresh.
    std::optional<Vector3> lastPos_;
    /// The unit has hardly moved between the last two refreshes.
    bool isBlocked_ = false;
    /// The unit is on a side-step, or on a piece of its way round the crowd.
    bool inBlockMove_ = false;
    /// Once it has stalled, it stays so until another state follows.
    Approach approach_;
    /// True from `Init` until the state is left or the target is found dead.
    bool isFollowing_ = false;
};
