#include "engine/navigation/NavigationAgent.h"

#include "base/Immortal.h"
#include "engine/loop/Time.h"
#include "engine/navigation/Crowd.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/navigation/NavigationMesh.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(NavigationAgent);

namespace {

/// Content may ask for anything; beyond these a walker would outrun or outgrow the crowd's sight.
constexpr float kFastestAgent = 100;
constexpr float kWidestAgent = 10;
constexpr int kMostStepsInAFrame = 16;
constexpr float kNearEnough = 0.001f;

struct RunningAgents {
    /// In the order in which they began to run. One that stops only empties its place.
    std::vector<Ref<NavigationAgent>> all;
    /// Those on a mesh during one step, and the same as walkers.
    std::vector<Ref<NavigationAgent>> moving;
    std::vector<Walker> walkers;
    Crowd crowd;
};
Immortal<RunningAgents> gRunningAgents;

/// 0 for what is negative or not a number.
float WithinReason(float value, float most) { return value > 0 ? std::min(value, most) : 0; }

}  // namespace

void NavigationAgent::Describe(Fields& fields) {
    fields.Field("radius", &NavigationAgent::radius);
    fields.Field("lift", &NavigationAgent::lift);
    fields.Field("speed", &NavigationAgent::speed);
    fields.Field("stoppingDistance", &NavigationAgent::stoppingDistance);
    fields.Field("avoidancePriority", &NavigationAgent::avoidancePriority);
}

void NavigationAgent::MoveAll() {
    auto& [all, moving, walkers, crowd] = *gRunningAgents;
    if (std::erase(all, nullptr) > 0) {
        for (size_t index = 0; index < all.size(); ++index) all[index]->index_ = index;
    }
    const int steps = std::min(Maths::CeilToInt(Time::Delta() / Crowd::kLongestStep), kMostStepsInAFrame);
    for (int step = 0; step < steps && !all.empty(); ++step) {
        moving.clear();
        walkers.clear();
        for (size_t index = 0; index < all.size(); ++index) {
            const Ref<NavigationAgent> agent = all[index];
            if (!agent || !agent->IsOnMesh()) continue;
            moving.push_back(agent);
            walkers.push_back(agent->AsWalker());
        }
        const std::span<const Stride> strides = crowd.Step(walkers, Time::Delta() / static_cast<float>(steps));
        for (size_t index = 0; index < moving.size(); ++index) {
            if (moving[index]) moving[index]->Take(strides[index]);
        }
    }
}

bool NavigationAgent::SetDestination(Vector3 point) {
    if (!IsOnMesh()) return false;
    place_.mesh.lock()->PlanPath(place_.at, point, path_);
    return true;
}

void NavigationAgent::ClearPath() {
    path_.clear();
    course_ = {};
}

float NavigationAgent::RemainingDistance() const {
    float distance = 0;
    Vector2 from = place_.at.point.XZ();
    for (auto corner = path_.rbegin(); corner != path_.rend(); ++corner)
        distance += Distance(std::exchange(from, *corner), *corner);
    return distance;
}

void NavigationAgent::JumpTo(Vector3 point) {
    ClearPath();
    Owner().SetPosition(point);
    if (IsRunning()) Settle(point);
}

bool NavigationAgent::IsOnMesh() {
    if (!IsRunning()) return false;
    if (place_.mesh.expired()) {
        Settle(Owner().Position());
        // The way over a mesh that has gone may lead through the walls of the one that took its place.
        if (HasPath()) SetDestination({path_.front().x, place_.at.point.y, path_.front().y});
    } else if (!Identical(Owner().Position(), seenAt_)) {
        Settle(Owner().Position());
    }
    return !place_.mesh.expired();
}

void NavigationAgent::WhenEnabled() {
    auto& all = gRunningAgents->all;
    index_ = all.size();
    all.emplace_back(this);
}

void NavigationAgent::WhenDisabled() {
    gRunningAgents->all[index_] = nullptr;
    ClearPath();
    place_ = {};
}

void NavigationAgent::Settle(Vector3 point) {
    place_ = NavigationGround::PlaceNear(point);
    if (place_.mesh.expired())
        ClearPath();
    else
        PlaceObject();
}

void NavigationAgent::PlaceObject() {
    Owner().SetPosition(place_.at.point + Vector3::Up() * lift);
    seenAt_ = Owner().Position();
}

Walker NavigationAgent::AsWalker() {
    Walker walker{
        .position = place_.at.point.XZ(), .radius = WithinReason(radius, kWidestAgent), .priority = avoidancePriority};
    if (!stopped) DropReachedCorners(walker);
    walker.course = course_;
    if (stopped || path_.empty()) return walker;
    walker.speed = WithinReason(speed, kFastestAgent);
    walker.goal = path_.back();
    walker.goalIsLast = path_.size() == 1;
    return walker;
}

void NavigationAgent::DropReachedCorners(const Walker& walker) {
    const auto isWithin = [&](float distance) {
        return Distance(path_.back(), walker.position) <= std::max(kNearEnough, distance);
    };
    while (path_.size() > 1 && isWithin(walker.radius)) path_.pop_back();
    if (path_.size() == 1 && isWithin(stoppingDistance)) ClearPath();
}

void NavigationAgent::Take(const Stride& stride) {
    const std::shared_ptr<NavigationMesh> mesh = place_.mesh.lock();
    if (!mesh) return;
    if (stride.goalIsTaken) return ClearPath();
    course_ = stride.course;
    if (Identical(stride.position, place_.at.point.XZ())) return;
    if (const std::optional<PolygonPoint> reached = mesh->Slide(place_.at, stride.position)) {
        place_.at = *reached;
        PlaceObject();
    } else {
        place_ = {};
    }
}
