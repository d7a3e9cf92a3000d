#pragma once

#include <optional>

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
    void CloseIn();
    /// Whether it has hardly moved since the last look.
    bool IsBlocked();
    /// How far it walks from one look to the next.
    float Stride() const;
    /// Whether it has tried in vain to come nearer to its target. Notes how near it has come.
    bool IsStuck();
    void GoRoundTheCrowd();
    void WalkTo(Vector3 point);
    void Stand();

    UnitTimer updateTargetPosTime_;
    Vector3 targetPos_;
    /// Where the unit was at the last look.
    std::optional<Vector3> lastPos_;
    /// It is on a side-step, or on a piece of its way round the crowd.
    bool inBlockMove_ = false;
    /// How near it could come to its target, and when it will have tried in vain to come nearer.
    float nearest_ = Maths::kInfinity;
    double patienceEndsAt_ = 0;
    /// It has tried in vain to come nearer. Holds until another state follows.
    bool isStuck_ = false;
    /// From `Init` until the state is left or a look finds the target fallen.
    bool isFollowing_ = false;
};
