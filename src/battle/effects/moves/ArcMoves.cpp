/*
 * Flies an effect along an arc to its target. `InitMove` records the start and the distance to the
 * target, then calls `Launch`. `Update` reads the position reached so far into `currPos`, turns
 * the effect to the target, and calls either `Arrive` or the subclass's `FlyOn`. Because arrival
 * is tested before the step, a step that reaches the target is noticed in the next frame.
 */
#include "battle/effects/moves/ArcMoves.h"

#include "battle/effects/TSEffect1.h"
#include "engine/loop/Time.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

bool ArcMove::InitMove() {
    if (!TSEffectBaseMove::InitMove()) return false;
    FollowTarget();
    startPos_ = tran->Position();
    startDistance_ = Distance(startPos_, targetPos);
    Effect().EffectRelation().relationCount = 1;
    Launch();
    return true;
}

bool ArcMove::Update() {
    if (!TSEffectBaseMove::Update() || !tran) return false;
    currPos = tran->Position();
    FollowTarget();
    tran->LookAt(targetPos);
    if (HasArrived())
        Arrive(0);
    else
        FlyOn();
    return true;
}

bool ArcMove::HasArrived() const { return Effect().ignoreColliderBox ? IsNearTarget() : TouchesTarget(); }

void TSEffectCurveMove::Launch() {
    tran->LookAt(targetPos);
    PitchUp(1);
}

void TSEffectCurveMove::FlyOn() {
    const float left = Distance(currPos, targetPos);
    // The comparison also avoids a division by zero, since `left` cannot be smaller than a start
    // distance of 0.
    PitchUp(left < startDistance_ ? left / startDistance_ : 1);
    tran->SetPosition(currPos + tran->Forward() * std::min(DistancePerFrame(), left));
}

void TSEffectCurveMove::PitchUp(float share) {
    const float limit = Effect().LimitAngleClamp;
    // With a `StartAngle` of 40 and a limit of 30, a share of 1 gives -30 and a share of 0.5 gives
    // -20. The pitch does not add up over the frames, because `LookAt` resets the rotation first.
    const float pitch = Maths::Clamp(-share * Effect().StartAngle, -limit, limit);
    tran->SetRotation(tran->Rotation() * Quaternion::AngleAxis(pitch, Vector3::Right()));
}

void TSEffectFixHeightCurveMove::Launch() {
    currPos = {};
    linePos_ = startPos_;
    lineDir_ = (targetPos - startPos_).Normalized();
}

void TSEffectFixHeightCurveMove::FlyOn() {
    linePos_ += lineDir_ * std::min(DistancePerFrame(), Distance(linePos_, targetPos));
    const float share = Distance(linePos_, startPos_) / startDistance_;
    // The added height is 0 at both ends and greatest at half way. For a height of 3, a share of
    // 0.25 adds 2.25 and a share of 0.5 adds 3.
    currPos = linePos_ + Vector3::Up() * (4 * std::abs(Effect().FixHeightCurve_Height) * share * (1 - share));
    tran->SetPosition(currPos);
}

bool TSEffectFixHeightCurveMove::HasArrived() const {
    // A flight without length counts as arrived, so `FlyOn` never divides by a zero
    // `startDistance_`.
    return startDistance_ < Maths::kVectorTolerance || ArcMove::HasArrived();
}

Vector3 TSEffectAnimationCurveMove::UpdateAnimCurvePos(float share) const {
    return Vector3::Up() * (Effect().animationCurve.Evaluate(share) * Effect().maxCurveHeight);
}

void TSEffectAnimationCurveMove::Launch() {
    currTime_ = 0;
    // A distance of 10 at speed 10 would take 1 second, but is stretched to 2.
    totalTime_ = std::max(kShortestFlight, startDistance_ / Effect().FlySpeed);
    currPos = startPos_ + UpdateAnimCurvePos(0);
}

void TSEffectAnimationCurveMove::FlyOn() {
    currTime_ += Time::Delta();
    const float share = std::min(currTime_ / totalTime_, 1.0f);
    currPos = Lerp(startPos_, targetPos, share) + UpdateAnimCurvePos(share);
    tran->SetPosition(currPos);
}

}  // namespace Game::Effect
