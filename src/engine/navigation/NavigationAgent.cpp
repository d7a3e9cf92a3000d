/*
 * Moves all enabled agents once a frame, in one or more short steps. In each step, the agents that
 * are on a ground are described as `Walker`s, `Crowd` computes all their moves together, and
 * `Apply` puts the results back on the ground. Walking is planar: the y of a `Vector2` is the z of
 * the world. An agent remembers where it last put its object, and if it finds the object
 * elsewhere, it looks for a ground again.
 */
#include "engine/navigation/NavigationAgent.h"

#include "base/Immortal.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Crowd.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(NavigationAgent);

namespace {

/// Greater values of `speed` and `radius` are reduced to these limits.
constexpr float kFastestAgent = 100;
constexpr float kWidestAgent = 10;

// Bounds the work in a slow frame. Sixteen steps of 1/29 seconds cover about 0.55 seconds, and in
// longer frames the steps become longer instead.
constexpr int kMostStepsInAFrame = 16;
// Lets a walk end even if `stoppingDistance` is 0 or negative.
constexpr float kNearEnough = 0.001f;

Immortal<std::vector<Ref<NavigationAgent>>> gEnabledAgents;

Immortal<Crowd> gCrowd;

/// Returns 0 for a negative value and for NaN.
float Limit(float value, float most) { return value > 0 ? std::min(value, most) : 0; }

}  // namespace

void NavigationAgent::Describe(Fields& fields) {
    fields.Field("radius", &NavigationAgent::radius);
    fields.Field("lift", &NavigationAgent::lift);
    fields.Field("speed", &NavigationAgent::speed);
    fields.Field("stoppingDistance", &NavigationAgent::stoppingDistance);
    fields.Field("avoidancePriority", &NavigationAgent::avoidancePriority);
}

void NavigationAgent::MoveAll() {
    std::vector<Ref<NavigationAgent>> agents;
    std::vector<Walker> walkers;
    agents.reserve(gEnabledAgents->size());
    walkers.reserve(gEnabledAgents->size());
    // A frame of 0.1 seconds gives 2.9, so 3 steps. A frame of no duration gives no steps, so the
    // division by `steps` below is never by zero.
    const int steps = std::min(Maths::CeilToInt(Time::Delta() / Crowd::kLongestStep), kMostStepsInAFrame);
    for (int step = 0; step < steps; ++step) {
        agents.clear();
        walkers.clear();
        // Components of the agents' objects may add and remove agents when the objects are placed.
        for (const Ref<NavigationAgent>& agent : std::vector(*gEnabledAgents)) {
            // `IsOnGround` also places an agent whose object has been moved, so it must run before
            // `AsWalker` reads the footing.
            if (!agent || !agent->IsOnGround()) continue;
            agents.push_back(agent);
            walkers.push_back(agent->AsWalker());
        }
        const std::span<const StepResult> results = gCrowd->Step(walkers, Time::Delta() / static_cast<float>(steps));
        for (size_t index = 0; index < agents.size(); ++index) {
            // Placing one agent's object may disable or destroy another agent in the list. A
            // disabled agent has no ground, and its result is dropped.
            if (agents[index] && agents[index]->ground_) agents[index]->Apply(results[index]);
        }
    }
}

bool NavigationAgent::SetDestination(Vector3 point) {
    // Also refreshes `ground_`, which is used below.
    if (!IsOnGround()) return false;
    if (std::isfinite(point.SquaredLength()))
        destination_ = ground_->ClosestPoint(point).XZ();
    else
        destination_.reset();
    return true;
}

void NavigationAgent::ClearPath() {
    destination_.reset();
    // Velocity is lost here, whereas a new destination given during a walk keeps it.
    state_ = {};
}

// Measured in a straight line and without regard to height.
float NavigationAgent::RemainingDistance() const { return destination_ ? Distance(footing_.XZ(), *destination_) : 0; }

void NavigationAgent::JumpTo(Vector3 point) {
    ClearPath();
    Owner().SetPosition(point);
    if (IsRunning()) PlaceOnGround(point);
}

bool NavigationAgent::IsOnGround() {
    if (!IsRunning()) return false;
    const bool groundIsGone = !ground_ || !ground_->IsRunning();
    // The comparison is exact, so that even the smallest move by other code counts.
    if (groundIsGone || !Identical(Owner().Position(), lastPosition_)) PlaceOnGround(Owner().Position());
    return static_cast<bool>(ground_);
}

void NavigationAgent::WhenEnabled() { gEnabledAgents->emplace_back(this); }

void NavigationAgent::WhenDisabled() {
    std::erase(*gEnabledAgents, Ref(this));
    ClearPath();
    ground_ = nullptr;
}

void NavigationAgent::PlaceOnGround(Vector3 point) {
    const Ref<NavigationGround> ground = NavigationGround::Near(point);
    // The destination is a point of the old ground, so it does not outlast a change of ground. The
    // first test covers an agent that had no ground and still finds none.
    if (!ground || ground != ground_) ClearPath();
    ground_ = ground;
    if (ground_) PlaceObject(ground_->ClosestPoint(point));
}

void NavigationAgent::PlaceObject(Vector3 footing) {
    footing_ = footing;
    Owner().SetPosition(footing + Vector3::Up() * lift);
    // Read back instead of copied from the sum: if the two differed by rounding, `IsOnGround`
    // would take that for a move by other code.
    lastPosition_ = Owner().Position();
}

Walker NavigationAgent::AsWalker() {
    // A paused agent keeps its path, even within the stopping distance.
    if (!stopped && HasPath() && RemainingDistance() <= std::max(kNearEnough, stoppingDistance)) ClearPath();
    const bool walks = !stopped && HasPath();
    return {.position = footing_.XZ(),
            .radius = Limit(radius, kWidestAgent),
            .priority = avoidancePriority,
            .speed = walks ? Limit(speed, kFastestAgent) : 0,
            .goal = destination_.value_or(Vector2()),
            .state = state_};
}

void NavigationAgent::Apply(const StepResult& result) {
    // The step's position is dropped too, so the agent stays where it is.
    if (result.goalIsTaken) return ClearPath();
    state_ = result.state;
    // An agent that has not moved leaves its object untouched.
    if (!Identical(result.position, footing_.XZ()))
        PlaceObject(ground_->ClosestPoint({result.position.x, footing_.y, result.position.y}));
}
