/*
 * Flies an object along a curve and then, if needed, after a moving target. `BeginPlay` settles
 * the offsets and starts `Fly`, which waits for `StartFly`, calls `onStart` and gives points of
 * the curve to a tween. At the end of the tween, `OnPathEnded` finishes the flight or turns on
 * homing, in which `EachFrame` moves the object at a fixed speed until the target is reached or
 * gone.
 */
#include "game/widgets/PlayParabolaAnimation.h"

#include "engine/loop/Time.h"
#include "engine/maths/Maths.h"
#include "engine/maths/MathsFields.h"
#include "engine/maths/Random.h"
#include "engine/particles/Particles.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"
#include "foundation/geometry/Bezierd.h"

REGISTER_TYPE(PlayParabolaAnimation);

namespace {

constexpr int kPathPoints = 20;
/// In world units per second.
constexpr float kMoveTargetSpeed = 5;
constexpr float kArrivalDistance = 0.001f;

// The product is a float before the division, so fractions survive: a draw of 500 between 2 and 4
// gives 3.
float OffsetBetween(float least, float most) { return least + (most - least) * Random::Range(1, 1000) / 1000; }

}  // namespace

void PlayParabolaAnimation::Describe(Fields& fields) {
    fields.Field("Duration", &PlayParabolaAnimation::Duration);
    fields.Field("IsXRandom", &PlayParabolaAnimation::IsXRandom);
    fields.Field("OffsetX", &PlayParabolaAnimation::OffsetX);
    fields.Field("MaxOffsetX", &PlayParabolaAnimation::MaxOffsetX);
    fields.Field("MinOffsetX", &PlayParabolaAnimation::MinOffsetX);
    fields.Field("IsYRandom", &PlayParabolaAnimation::IsYRandom);
    fields.Field("OffsetY", &PlayParabolaAnimation::OffsetY);
    fields.Field("MaxOffsetY", &PlayParabolaAnimation::MaxOffsetY);
    fields.Field("MinOffsetY", &PlayParabolaAnimation::MinOffsetY);
    fields.Field("IsZRandom", &PlayParabolaAnimation::IsZRandom);
    fields.Field("OffsetZ", &PlayParabolaAnimation::OffsetZ);
    fields.Field("MaxOffsetZ", &PlayParabolaAnimation::MaxOffsetZ);
    fields.Field("MinOffsetZ", &PlayParabolaAnimation::MinOffsetZ);
    fields.Field("delayed", &PlayParabolaAnimation::delayed);
    fields.Field("easeCurve", &PlayParabolaAnimation::easeCurve);
    fields.Field("ParticlesParent", &PlayParabolaAnimation::ParticlesParent);
    fields.Field("StartFly", &PlayParabolaAnimation::StartFly);
}

float PlayParabolaAnimation::GetRotateAngleOfZ(Vector3 begin, Vector3 end) {
    const Vector3 way = end - begin;
    if (way.y == 0) return 0;
    if (way.x == 0) return way.y > 0 ? -90 : 90;
    // The slope has no sign and is below 90; the branches add the quarter. A way of (-1, -1) gives
    // 45, and (1, -1) gives 180 - 45 = 135.
    const float slope = std::atan(std::abs(way.y / way.x)) * Maths::kRadiansToDegrees;
    if (way.x > 0) return way.y > 0 ? -(slope + 180) : 180 - slope;
    return way.y > 0 ? -slope : slope;
}

void PlayParabolaAnimation::SetOffset(float x, float y, float z) {
    OffsetX = x;
    OffsetY = y;
    OffsetZ = z;
}

void PlayParabolaAnimation::BeginPlay(Vector3 begin, Vector3 end, Ref<SceneObject> target, bool isOffset,
                                      Callback<> onComplete, Callback<Ref<SceneObject>> onStart) {
    // The earlier flight may be waiting, on its path or homing, so all three are ended; otherwise
    // two flights would move the object.
    StopAllTasks();
    flight_.Kill();
    isHoming_ = false;
    if (!isOffset) {
        // Starts from the value saved at creation, because `OffsetX` is overwritten here. With a
        // saved 3, a flight to the left uses 3 and others use -3, however many flights came
        // before.
        const float mirrored = end.x < begin.x ? oriOffsetX_ : -oriOffsetX_;
        OffsetX = IsXRandom ? OffsetBetween(MinOffsetX, MaxOffsetX) : mirrored;
        if (IsYRandom) OffsetY = OffsetBetween(MinOffsetY, MaxOffsetY);
        if (IsZRandom) OffsetZ = OffsetBetween(MinOffsetZ, MaxOffsetZ);
    }
    ++flights_;
    target_ = target;
    onComplete_ = std::move(onComplete);
    StartFly = delayed <= 0;
    if (!StartFly) StartTask(Delay());
    StartTask(Fly(begin, end, std::move(onStart)));
}

Task PlayParabolaAnimation::Delay() {
    co_await Wait::Seconds(delayed);
    StartFly = true;
}

Task PlayParabolaAnimation::Fly(Vector3 begin, Vector3 end, Callback<Ref<SceneObject>> onStart) {
    while (!StartFly) co_await Wait::NextFrame();
    const int flight = flights_;
    onStart(Owner());
    // `onStart` may call `BeginPlay` itself. The count has then gone up, and this older flight
    // must not set up its path.
    if (flight != flights_) co_return;

    Bezierd curve(begin, (end - begin) / 2 + Vector3{OffsetX, OffsetY, OffsetZ}, Vector3::Zero(), end);
    std::vector<Vector3> points;
    // Begins at 1, because the object is already at the start of the curve. The points lie at
    // 0.05, 0.1 and so on up to 1.
    for (int point = 1; point <= kPathPoints; ++point)
        points.push_back(curve.GetPointAtTime(1.0f * point / kPathPoints));
    SetParticlesLocalScale();
    flight_ = Tween::MoveThrough(Owner(), std::move(points), Duration)
                  .SetEase([ease = easeCurve](float time) { return ease.Evaluate(time); })
                  .WhenUpdated(Bind(this, &PlayParabolaAnimation::SetParticlesLocalScale))
                  .WhenCompleted(Bind(this, &PlayParabolaAnimation::OnPathEnded));
}

void PlayParabolaAnimation::SetParticlesLocalScale() {
    if (!ParticlesParent) return;
    for (const Ref<Particles>& particles : ParticlesParent->GetComponentsBelow<Particles>(Among::All)) {
        particles->Owner().SetLocalScale(Owner().LocalScale());
    }
}

void PlayParabolaAnimation::OnPathEnded() {
    // Checked at the end of the path and after each homing step. A target that moved during the
    // flight is still too far away, so homing goes on.
    isHoming_ = target_ && Distance(Owner().Position(), target_->Position()) > kArrivalDistance;
    if (isHoming_) return;
    if (target_) Owner().SetPosition(target_->Position());
    OnMoveFinish();
}

void PlayParabolaAnimation::EachFrame() {
    if (!isHoming_) return;
    if (target_)
        Owner().SetPosition(MoveTowards(Owner().Position(), target_->Position(), kMoveTargetSpeed * Time::Delta()));
    // Also reached when the target has disappeared during homing, so that the flight still ends
    // and `onComplete_` is called.
    OnPathEnded();
}
