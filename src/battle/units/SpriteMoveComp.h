#pragma once

#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

class NavigationAgent;

/// Moves a unit with the navigation agent of its model. Only the last request of a frame is carried out, late in the
/// frame. While the unit is dead or hidden, the request stays pending.
class SpriteMoveComp final : public SpriteComp {
public:
    /// Increases when any unit jumps or changes its model. Code that has stored the positions of units must then read
    /// them again.
    static uint64_t JumpCount();

    using SpriteComp::SpriteComp;

    void Init(Ref<NavigationAgent> agent);
    Ref<NavigationAgent> Agent() const { return agent_; }
    /// Returns the origin if the unit has no model.
    Vector3 WorldPos() const;

    Vector3 InitPosition() const { return initPosition_; }
    /// Sets the position from which the unit starts, and places the unit there.
    void SetInitPosition(Vector3 position);
    /// Jumps to `position` at once and cancels the pending request.
    void Place(Vector3 position);
    /// Requests a jump if `isWarpTargetPos` is true, else a walk. After the end of a fight, a requested walk stays
    /// pending, except in the idle battle.
    void SetMoveTargetPos(Vector3 target, bool isWarpTargetPos);
    void WalkTo(Vector3 target) { SetMoveTargetPos(target, /*isWarpTargetPos=*/false); }
    void JumpTo(Vector3 target) { SetMoveTargetPos(target, /*isWarpTargetPos=*/true); }
    bool HasRequest() const { return request_ != Request::None; }
    /// True if the unit stands, or is much slower than its maximum speed, for example because others block it.
    bool HardlyMoves() const;
    /// Cancels the walk and the pending request. Does nothing if the agent is disabled or far from any ground.
    void Stop();
    void SetStartNav();
    /// Enables or disables the navigation agent. Other agents ignore a disabled agent.
    void Enable(bool active);

    void SetPrewarMoveSpeed();
    void SetWarMoveSpeed();
    /// In world units per second.
    void SetMoveSpeed(float speed);
    void UpdateVelocity(Vector3 velocity);
    /// Sets the agent's priority: units near their destinations give way to units that are far from theirs.
    void UpdateAgentMoveAvoidancePriority();
    /// Makes moving units give way to this unit while it attacks.
    void UpdateAgentAttackAvoidancePriority();

    void OnAdd() override;
    void OnRemove() override;
    void Dispose() override { agent_ = nullptr; }

private:
    enum class Request { None, Walk, Jump };

    void LateUpdate(float deltaTime);

    Ref<NavigationAgent> agent_;
    Request request_ = Request::None;
    Vector3 targetPos_;
    Vector3 initPosition_;
};
