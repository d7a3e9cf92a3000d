#pragma once

#include <optional>

#include "battle/states/FSM.h"
#include "battle/timers/UnitTimer.h"
#include "engine/maths/Vector3.h"

/// Walks after another unit, looking twice a second where that is. A far fighter stands once he is near enough; a
/// close fighter who gets nowhere steps aside to find a way round the crowd.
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
    void CloseIn();
    void WalkTo(Vector3 point);

    UnitTimer updateTargetPosTime_;
    Vector3 targetPos_;
    /// Where the unit was at the last look.
    std::optional<Vector3> lastPos_;
    /// It is on a side-step.
    bool inBlockMove_ = false;
    /// From `Init` until the state is left or a look finds the target fallen.
    bool isFollowing_ = false;
};
