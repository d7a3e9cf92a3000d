/*
 * Starts an animation on an actor and then watches it until it is over. `Start` and `Update`
 * return true when the act has finished. The properties are read once, in the constructor, and
 * `Update` only queries the actor without changing it.
 */
#include "act/kinds/ActAnimation.h"

#include "act/actors/Actor.h"
#include "act/running/ActSet.h"
#include "core/log/D.h"
#include "core/toolbox/CommonText.h"
#include "engine/maths/Random.h"

namespace Qelt::Act {
namespace {

constexpr float kAnimationBlend = 0.05f;

// An empty name takes the time type of the act set. An unknown name becomes `SCT_CONSTANT`.
SpeedControlType SpeedTypeNamed(const std::string& name, const ActSet& set) {
    if (name.empty()) return set.TimeType();
    return Common::EnumTryParse<SpeedControlType>(name).value_or(SpeedControlType::SCT_CONSTANT);
}

}  // namespace

// `is_random_start` defaults to the value of `is_loop`, so `isLoop_` must stay declared before
// `isRandomStart_`.
ActAnimation::ActAnimation(ActSet& actSet, const PropertiesParameter& para)
    : Act(actSet, para),
      isEnabled_(para.GetProperty<bool>("enable", true)),
      actor_(Staging::ActorNamedBy(para, "target_actor")),
      name_(para.GetProperty<std::string>("name", "")),
      resetTimePosition_(para.GetProperty<float>("reset_time_position", 0)),
      isLoop_(para.GetProperty<bool>("is_loop", false)),
      isRandomStart_(para.GetProperty<bool>("is_random_start", isLoop_)),
      speedType_(SpeedTypeNamed(para.GetProperty<std::string>("speed_factor", ""), actSet)) {}

bool ActAnimation::Start() {
    if (!isEnabled_) return true;
    if (!actor_) D::Error("Actor is null, can not paly animation");
    return !Staging::HasModel(actor_) || !StartAnimation();
}

// Activates the actor even if there is no animation name, so an act without a name can still make
// an actor active.
bool ActAnimation::StartAnimation() {
    actor_->SetActive(true);
    if (name_.empty()) return false;
    // A loop that is already playing is left alone. For other animations that are already playing,
    // a reset position of 0.5 restarts them halfway, and -1 lets them go on.
    if (!actor_->IsPlayingAnimation(name_))
        actor_->SetAnimation(name_, speedType_, isRandomStart_ ? Random::Value() : 0, kAnimationBlend);
    else if (!isLoop_ && resetTimePosition_ >= 0)
        actor_->SetAnimation(name_, speedType_, resetTimePosition_, kAnimationBlend);
    return true;
}

bool ActAnimation::Update(const TimeDeltaInfo&) {
    if (!actor_ || !actor_->IsPlayingAnimation(name_)) return true;
    // During a fade the normalised time is still that of the previous animation.
    return !isLoop_ && !actor_->IsFadingAnimation() && actor_->GetCurrentNormalizedTime() >= 1;
}

}  // namespace Qelt::Act
