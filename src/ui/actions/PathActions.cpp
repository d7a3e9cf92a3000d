/*
 * Moves objects in three ways. `BezirAction` computes each position from the progress and its
 * fixed points, so it does not depend on where the target was. `FollowAction` and `ImitateAction`
 * have no duration: in each tick they look at another object and move their target on from its
 * current place, until that object is gone or, for `FollowAction`, reached.
 */
#include "ui/actions/PathActions.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"
#include "foundation/geometry/Bezier.h"
#include "ui/root/UIMgr.h"

namespace Qelt {

// Expects two to four points in curve order: the start, the control points, then the end.
// `PointAt` picks the curve by their number.
BezirAction::BezirAction(std::vector<Vector3> points, float time, bool isWorldPos)
    : Cloneable(time, ClonedTime::Reset), points_(std::move(points)), isWorldPos_(isWorldPos) {}

BezirAction::BezirAction(Vector3 startPos, Vector3 targetPos, float time, bool isWorldPos)
    : BezirAction(std::vector{startPos, targetPos}, time, isWorldPos) {}

// The parameters name the target before the control point, but the list needs the control point in
// the middle.
BezirAction::BezirAction(Vector3 startPos, Vector3 targetPos, Vector3 conPos, float time, bool isWorldPos)
    : BezirAction(std::vector{startPos, conPos, targetPos}, time, isWorldPos) {}

BezirAction::BezirAction(Vector3 startPos, Vector3 targetPos, Vector3 conPos, Vector3 conPos2, float time,
                         bool isWorldPos)
    : BezirAction(std::vector{startPos, conPos, conPos2, targetPos}, time, isWorldPos) {}

Vector3 BezirAction::PointAt(float progress) const {
    switch (points_.size()) {
        case 2: return Bezier::BezierCurve(points_[0], points_[1], progress);
        case 3: return Bezier::BezierCurve(points_[0], points_[1], points_[2], progress);
        // Means exactly four points, because the public constructors create no other number.
        default: return Bezier::BezierCurve(points_[0], points_[1], points_[2], points_[3], progress);
    }
}

void BezirAction::Apply(float progress) {
    if (isWorldPos_) return GetTarget()->SetPosition(PointAt(progress));
    // Without a `UiRect` the target stays where it is, and the action still runs to its end.
    if (const auto rect = GetTarget()->GetComponent<UiRect>()) rect->SetAnchoredPosition(PointAt(progress).XY());
}

void FollowAction::Begin(SceneObject&) {
    if (!followed_) Stop();
}

void FollowAction::Tick(float) {
    if (!followed_) return Stop();
    SceneObject& follower = *GetTarget();
    const Camera& camera = *UIMgr::CameraOf(follower);
    const Vector3 from = camera.WorldToScreen(follower.Position());
    // Each object is projected by its own camera, so the two can be compared in pixels even if
    // their cameras differ.
    const Vector2 way = (UIMgr::CameraOf(*followed_)->WorldToScreen(followed_->Position()) - from).XY();
    // Within one step of the goal, the follower takes the whole remaining way instead of
    // overshooting. At speed 10 and distance 25 it moves 10, 10 and then 5. This also covers a
    // distance of 0, which would otherwise be a division by zero below.
    const bool arrives = way.Length() <= std::abs(speed_);
    follower.SetPosition(camera.ScreenToWorld(from + Vector3::FromXY(arrives ? way : way / way.Length() * speed_)));
    if (arrives) Stop();
}

ImitateAction::Placement ImitateAction::Placement::Of(const SceneObject& object) {
    return {object.LocalEulerAngles(), object.LocalPosition(), object.LocalScale()};
}

void ImitateAction::Begin(SceneObject&) {
    if (!imitated_) return Stop();
    // The baseline for the first tick. Without it, that tick would add the whole placement of the
    // other object instead of its change.
    lastSeen_ = Placement::Of(*imitated_);
}

void ImitateAction::Tick(float) {
    if (!imitated_) return Stop();
    const Placement now = Placement::Of(*imitated_);
    const Placement before = std::exchange(lastSeen_, now);
    SceneObject& imitator = *GetTarget();
    // Adding differences keeps the imitator's own offset: if the other object goes from x 2 to 5,
    // an imitator at x 10 goes to 13. Scale is also added, not multiplied: a change from 1 to 2
    // turns 3 into 4.
    imitator.SetLocalEulerAngles(imitator.LocalEulerAngles() + (now.angles - before.angles));
    imitator.SetLocalPosition(imitator.LocalPosition() + (now.position - before.position));
    imitator.SetLocalScale(imitator.LocalScale() + (now.scale - before.scale));
}

}  // namespace Qelt
