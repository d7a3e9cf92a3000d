/*
 * Plays animations and controls their speed, parameters and look direction. `OnAssetLoaded`
 * supplies the animators: starting an animation reaches the root's animator and those below it,
 * while speed changes, queries and parameters use only `animator_`. Without that animator, queries
 * return false, zero or an empty list. `timeScales_` and `speedControlType_` carry the speed
 * settings from one call to the next.
 */
#include <algorithm>

#include "act/actors/Actor.h"
#include "engine/animation/StateAnimator.h"

namespace Qelt::Act {
namespace {

constexpr float kDefaultFade = 0.05f;

/// Maps the angle to -90..90. An angle beyond straight up or down is mirrored: 100 becomes 80.
float FoldedPitch(float angle) {
    // -30 is first turned to 330 and then back to -30, while 200 gives 180 - 200 = -20. Exactly
    // 270 takes the middle case and gives -90.
    const float turned = Maths::Repeat(angle, 360);
    return turned > 270 ? turned - 360 : turned > 90 ? 180 - turned : turned;
}

}  // namespace

void Actor::SetAnimation(const std::string& aniName, SpeedControlType speedType, float t, float atd) {
    PlayAnimation(animator_, aniName, speedType, t, atd);
    for (const Ref<StateAnimator>& animator : animators_) {
        // The root's animator can also be in the list; without this check its fade would start
        // twice.
        if (animator != animator_) PlayAnimation(animator, aniName, speedType, t, atd);
    }
}

void Actor::PlayAnimation(const std::string& name) {
    SetAnimation(name, SpeedControlType::SCT_CONSTANT, 0, kDefaultFade);
}

void Actor::PlayAnimation(const Ref<StateAnimator>& animator, const std::string& animationName,
                          SpeedControlType speedType, float t, float atd) {
    if (!animator) return;
    animator->CrossFade(animationName, atd, 0, t);
    speedControlType_ = speedType;
    // Intentionally applies the scale of SCT_SHOW_TIME twice to an animation of that type.
    animator->speed = timeScales_[speedType] * timeScales_[SpeedControlType::SCT_SHOW_TIME];
}

void Actor::SetSpeedFactor(SpeedControlType type, float speedFactor) {
    if (!animator_) return;
    // Stored before the speed is calculated, because for SCT_SHOW_TIME the product below reads
    // this entry again. A factor for a type that is not playing takes effect when an animation of
    // that type starts.
    timeScales_[type] = speedFactor;
    if (type == SpeedControlType::SCT_CONSTANT || type == speedControlType_)
        animator_->speed = timeScales_[SpeedControlType::SCT_SHOW_TIME] * speedFactor;
}

void Actor::PauseAnimation() {
    // Leaves the stored time scales alone. A later `PlayAnimation` or `SetSpeedFactor` can
    // overwrite the zero and set the animation going again.
    if (animator_) animator_->speed = 0;
}

void Actor::ResumeAnimation() {
    if (animator_) animator_->speed = 1;
}

bool Actor::IsPlayingAnimation(const std::string& aniName) const {
    // Outside a fade `NextState` is empty, so an empty name would match it and must be rejected
    // first.
    return animator_ && !aniName.empty() && (animator_->CurrentState() == aniName || animator_->NextState() == aniName);
}

bool Actor::IsFadingAnimation() const { return animator_ && !animator_->NextState().empty(); }

float Actor::GetCurrentNormalizedTime() const { return animator_ ? animator_->NormalizedTime() : 0; }

bool Actor::HasState(const std::string& aimName) const { return animator_ && animator_->HasState(aimName); }

std::vector<std::string> Actor::GetAnimationNames() const {
    return animator_ && animator_->States() ? animator_->States()->ClipNames() : std::vector<std::string>();
}

std::vector<std::string> Actor::GetAllAnimationStateNames() const {
    std::vector<std::string> distinct;
    for (const std::string& name : GetAnimationNames()) {
        // Keeps the order of first appearance: walk, run, walk becomes walk, run. The search is
        // linear, so the cost grows with the square of the number of names.
        if (std::ranges::find(distinct, name) == distinct.end()) distinct.push_back(name);
    }
    return distinct;
}

float Actor::GetAnimatorValue(const std::string& name) const { return animator_ ? animator_->Parameter(name) : 0; }

void Actor::SetAnimatorValue(const std::string& name, float value) {
    if (animator_ && animator_->IsRunning()) animator_->SetParameter(name, value);
}

void Actor::SetLookAtPosition(Vector3 point) {
    // Stored even without a model, so `CurrentLookAtPosition` returns the last requested point in
    // any case.
    lookAtPosition_ = point;
    if (!model_) return;
    const Vector3 turn = Quaternion::LookRotation(point - model_->Position()).EulerAngles() - model_->EulerAngles();
    // The difference of two angles can leave the usual range. A target yaw of 10 and a model yaw
    // of 350 give -340, which `Repeat` turns into 20.
    SetLookAtPosition(Maths::Repeat(turn.y, 360), FoldedPitch(turn.x));
}

void Actor::SetLookAtPosition(float yaw, float pitch) {
    if (!animator_ || animator_->LayerCount() <= 1) return;
    SetAnimatorValue("LookAtYaw", yaw);
    SetAnimatorValue("LookAtPitch", pitch);
}

}  // namespace Qelt::Act
