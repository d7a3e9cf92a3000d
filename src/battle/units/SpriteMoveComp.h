#pragma once

#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

class NavigationAgent;

/// Moves a unit through the agent of its model. States post where to go; the latest request of a frame is carried out
/// late in it, and one that finds the unit dead or hidden waits.
class SpriteMoveComp final : public SpriteComp {
public:
    /// Rises with every jump of any unit, so that who remembers positions can tell that they are stale.
    static uint64_t JumpCount();

    using SpriteComp::SpriteComp;

    void Init(Ref<NavigationAgent> agent);
    Ref<NavigationAgent> Agent() const { return agent_; }
    /// Zero without a model.
    Vector3 WorldPos() const;

    Vector3 InitPosition() const { return initPosition_; }
    /// Jumps to `position` at once, and drops the request.
    void SetInitPosition(Vector3 position);
    /// After a fight's end its units still jump, but no longer walk.
    void SetMoveTargetPos(Vector3 target, bool isWarpTargetPos);
    void WalkTo(Vector3 target) { SetMoveTargetPos(target, /*isWarpTargetPos=*/false); }
    void JumpTo(Vector3 target) { SetMoveTargetPos(target, /*isWarpTargetPos=*/true); }
    bool HasRequest() const { return request_ != Request::None; }
    /// It stands, or gets hardly further in a crowd.
    bool IsHeld() const;
    /// Drops path and request; does nothing while the agent is off or off the mesh.
    void Stop();
    void SetStartNav();
    /// An agent that is off neither walks nor is in anybody's way.
    void Enable(bool active);

    void SetPrewarMoveSpeed();
    void SetWarMoveSpeed();
    /// Units a second.
    void SetMoveSpeed(float speed);
    void UpdateVelocity(Vector3 velocity);
    /// Who has far to go pushes through the crowd.
    void UpdateAgentMoveAvoidancePriority();
    /// Who attacks is pushed by nobody.
    void UpdateAgentAttackAvoidancePriority();

    void OnAdd() override;
    void OnRemove() override;
    void Dispose() override { agent_ = nullptr; }

private:
    enum class Request { None, Walk, Jump };

    void LateUpdate(float deltaTime);
    void JumpNow(Vector3 position);

    Ref<NavigationAgent> agent_;
    Request request_ = Request::None;
    Vector3 targetPos_;
    Vector3 initPosition_;
};
