#pragma once

#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/navigation/MeshPlace.h"
#include "engine/navigation/Walker.h"
#include "engine/scene/Component.h"

/// Walks its object over a `NavigationGround` and round other agents, in game time, without ever turning it.
///
///     agent->SetDestination(target);
///     ...
///     if (agent->RemainingDistance() < 0.1f) Arrive();
///
/// A running agent near the mesh stands on it, `lift` above the ground; one that is disabled or off the mesh leaves its
/// object alone and is in nobody's way. Moving the object, or one above it, takes the agent along. The same calls in
/// the same order give the same walks.
class NavigationAgent final : public Component {
public:
    static void Describe(Fields& fields);
    /// Called by the frame loop, after `EachFrame` and before `LateInFrame`.
    static void MoveAll();

    float radius = 0.18f;
    float lift = 0.27f;
    /// Units a second.
    float speed = 1;
    /// A walk ends this far before its destination, or against somebody who stands on it.
    float stoppingDistance = 0.1f;
    /// Of two agents that overlap, the one with the higher number gives way. But one who stands is never shoved by one
    /// who walks.
    int avoidancePriority = 50;
    /// Stands still, and keeps its path for later.
    bool stopped = false;

    /// Plans a walk to the place of the mesh that is nearest to the point. Does nothing and answers false off the mesh.
    bool SetDestination(Vector3 point);
    /// Halts on the spot.
    void ClearPath();
    bool HasPath() const { return !path_.empty(); }
    /// Along the path; 0 once the walk has ended.
    float RemainingDistance() const;

    /// Places the object at once and drops the path, also while the agent is disabled or the point is off the mesh.
    void JumpTo(Vector3 point);
    /// False while the agent is not running.
    bool IsOnMesh();

    /// Of the last step.
    Vector3 Velocity() const { return {course_.velocity.x, 0, course_.velocity.y}; }
    /// The next step begins with this velocity, and steers from there.
    void SetVelocity(Vector3 velocity) { course_.velocity = velocity.XZ(); }

private:
    void WhenEnabled() override;
    void WhenDisabled() override;

    /// Takes the place of a mesh that is near the point, if there is one.
    void Settle(Vector3 point);
    void PlaceObject();
    Walker AsWalker();
    void DropReachedCorners(const Walker& walker);
    void Take(const Stride& stride);

    MeshPlace place_;
    /// Where this agent has put its object; anywhere else, somebody else has moved it.
    Vector3 seenAt_;
    /// The corners that are still to come, the next one last.
    std::vector<Vector2> path_;
    Course course_;
    /// Among the running agents.
    size_t index_ = 0;
};
