#pragma once

#include <optional>

#include "engine/maths/Vector3.h"
#include "engine/navigation/Walker.h"
#include "engine/scene/Component.h"

class NavigationGround;

/// Moves its object over a `NavigationGround` and around other agents, in game time. Does not rotate the object.
///
///     agent->SetDestination(target);
///     ...
///     if (agent->RemainingDistance() < 0.1f) Arrive();
///
/// While an agent is enabled and near a ground, its object is placed `lift` above the ground. An agent that is disabled
/// or far from any ground does not move its object, and other agents ignore it. The object and its parents may be moved
/// at any time. The same calls with the same frame times give the same walks.
class NavigationAgent final : public Component {
public:
    static void Describe(Fields& fields);
    /// Called by the frame loop, after `EachFrame` and before `LateInFrame`.
    static void MoveAll();

    float radius = 0.18f;
    float lift = 0.27f;
    /// In units a second.
    float speed = 1;
    /// A walk ends at this distance from its destination, or when the agent reaches a standing agent that blocks the
    /// destination.
    float stoppingDistance = 0.1f;
    /// Of two overlapping agents, the one with the higher number gives way. A standing agent never gives way to a
    /// walking one.
    int avoidancePriority = 50;
    /// Pauses the walk.
    bool stopped = false;

    /// Walks to the point of the ground that is nearest to `point`, or ends the walk if `point` is not finite. Returns
    /// false and does nothing if the agent is disabled or far from any ground.
    bool SetDestination(Vector3 point);
    /// Ends the walk at the current position.
    void ClearPath();
    bool HasPath() const { return destination_.has_value(); }
    /// Returns 0 if there is no path.
    float RemainingDistance() const;

    /// Ends the walk and moves the object at once, even if the agent is disabled or no ground is near the point.
    void JumpTo(Vector3 point);
    /// Returns false while the agent is disabled.
    bool IsOnGround();

    Vector3 Velocity() const { return {state_.velocity.x, 0, state_.velocity.y}; }
    /// The next step accelerates or slows down from this velocity.
    void SetVelocity(Vector3 velocity) { state_.velocity = velocity.XZ(); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Places the agent on the ground near `point`. Ends the walk if there is no such ground, or if the agent was not
    /// on this ground before.
    void PlaceOnGround(Vector3 point);
    void PlaceObject(Vector3 footing);
    Walker AsWalker();
    void Apply(const StepResult& result);

    /// The ground that `PlaceOnGround` found last. Null while the agent is disabled.
    Ref<NavigationGround> ground_;
    /// The point on the ground where the agent was last placed.
    Vector3 footing_;
    /// The position to which the agent last moved its object. Used to detect that other code has moved the object.
    Vector3 lastPosition_;
    std::optional<Vector2> destination_;
    WalkerState state_;
};
