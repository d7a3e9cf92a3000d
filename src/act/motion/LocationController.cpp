/*
 * Moves, scales or rotates an object from the value it had when the controller was built to a
 * target. The base class keeps the clock: an update either writes a value between start and
 * target, or writes the exact target and marks the controller as finished. A move computes its
 * target anew in each update, while scales and rotations keep theirs fixed.
 */
#include "act/motion/LocationController.h"

namespace {

// The limit is a squared distance, so an object less than 0.01 units from its target has arrived.
constexpr float kSquaredDistanceOfArrival = 1e-4f;
constexpr float kDurationTolerance = 0.001f;

}  // namespace

float LocationController::Advance(float deltaTime) {
    timeLapsed_ += deltaTime;
    return time_ > 0 ? Maths::Clamp01(timeLapsed_ / time_) : 1;
}

std::optional<Vector3> LocationController::StepTowards(Vector3 from, Vector3 current, Vector3 to, float deltaTime) {
    const bool isOnItsWay = (current - to).SquaredLength() > kSquaredDistanceOfArrival;
    // Usually ends the controller in the update after `Advance` returned 1, because the object is
    // then at `to`. The time limit covers an object that something else keeps away from `to`.
    if (!isOnItsWay || !(time_ > 0) || TimeLeft() <= -kDurationTolerance) return std::nullopt;
    return Lerp(from, to, Advance(deltaTime));
}

MoveController::MoveController(Ref<SceneObject> transform, Vector3 to, float time, Callback<> endHandler)
    : LocationController(transform, time),
      to_(to),
      from_(transform ? transform->Position() : Vector3::Zero()),
      endHandler_(std::move(endHandler)) {}

void MoveController::Update(float deltaTime) {
    const Ref<SceneObject>& object = bindTransform();
    const std::optional<Vector3> target = object ? Target() : std::nullopt;
    if (!target) return End();

    const std::optional<Vector3> next = StepTowards(from_, object->Position(), *target, deltaTime);
    object->SetPosition(next.value_or(*target));
    if (next) return;
    // Comes before the handler, so that the controller is finished and gets removed even if the
    // handler throws.
    End();
    endHandler_();
}

std::optional<Vector3> MoveRootPositionController::Target() const {
    const Ref<SceneObject> parent = bindTransform()->Parent();
    return parent ? std::optional(parent->PointToWorld(to_)) : std::nullopt;
}

ScaleController::ScaleController(Ref<SceneObject> transform, Vector3 to, float time)
    : LocationController(transform, time), from_(transform ? transform->LocalScale() : Vector3::One()), to_(to) {}

void ScaleController::Update(float deltaTime) {
    const Ref<SceneObject>& object = bindTransform();
    if (!object) return End();

    const std::optional<Vector3> next = StepTowards(from_, object->LocalScale(), to_, deltaTime);
    object->SetLocalScale(next.value_or(to_));
    if (!next) End();
}

RotationController::RotationController(Ref<SceneObject> transform, Quaternion to, float time)
    : LocationController(transform, time), from_(transform ? transform->Rotation() : Quaternion::Identity()), to_(to) {}

void RotationController::Update(float deltaTime) {
    const Ref<SceneObject>& object = bindTransform();
    if (!object) return End();

    // With a `time` of 1 and steps of 0.5, two updates interpolate and the third writes the exact
    // target.
    if (TimeLeft() >= kDurationTolerance) return object->SetRotation(Slerp(from_, to_, Advance(deltaTime)));
    object->SetRotation(to_);
    End();
}
