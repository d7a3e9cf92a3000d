/*
 * Provides the steps of an act that shows an effect: checking, loading, placing, turning, timing
 * and ending. The steps after `Load` work on `effect_`, which a derived act must set first,
 * because `Place`, `BecomeChild` and `TurnAndShow` use it without a null check. `End` accepts a
 * null effect.
 */
#include "act/kinds/PlacedEffectAct.h"

#include "act/actors/Actor.h"
#include "act/running/ActSet.h"
#include "core/log/D.h"
#include "core/resources/ResourceMgr.h"
#include "engine/animation/StateAnimator.h"
#include "engine/maths/Random.h"
#include "engine/scene/SceneObject.h"

namespace Qelt::Act {

// An actor passed by the caller takes precedence over the one named by "target_actor".
PlacedEffectAct::PlacedEffectAct(ActSet& actSet, const PropertiesParameter& para, std::shared_ptr<Actor> actor)
    : Act(actSet, para),
      prefab_(para.GetProperty<std::string>("prefab", "")),
      offset_(para.GetProperty<Vector3>("offset_pos", {})),
      isAttached_(para.GetProperty<bool>("is_attach", false)),
      isOnGround_(para.GetProperty<bool>("is_on_ground", false)),
      actor_(actor ? std::move(actor) : Staging::ActorNamedBy(para, "target_actor")),
      isEnabled_(para.GetProperty<bool>("is_enable", true)),
      time_(para.GetProperty<float>("time", 1)),
      offsetDegree_(para.GetProperty<float>("offset_degree", 0)),
      boneName_(para.GetProperty<std::string>("bone", "")),
      isOffsetRandom_(para.GetProperty<bool>("is_random_offset_pos", false)),
      isChild_(para.GetProperty<bool>("is_child", false)),
      bindsBone_(para.GetProperty<bool>("bind_bone", false)),
      hasEndAnimation_(para.GetProperty<bool>("has_end_ani", false)) {}

bool PlacedEffectAct::CanPlay() const {
    if (!isEnabled_ || !bindsBone_) return isEnabled_;
    // The model is checked first because `FindBone` requires it.
    const Ref<SceneObject> bone = Staging::HasModel(actor_) ? Staging::FindBone(*actor_, boneName_) : nullptr;
    return bone && !bone->IsActiveItself();
}

Ref<SceneObject> PlacedEffectAct::Load(const std::string& path) const {
    const Ref<SceneObject> object = Staging::LoadHidden(path);
    if (object) object->SetName(path + BindActionSet.Cookie);
    return object;
}

bool PlacedEffectAct::Place(Vector3 origin, Vector3 attachedAngles) {
    // Overwrites the offset itself: 2 becomes a value from -2 to 2, and another call would draw
    // from this smaller range.
    for (int axis = 0; isOffsetRandom_ && axis < 3; ++axis)
        offset_[axis] = Random::Range(-offset_[axis], offset_[axis]);
    if (!actor_ && !isAttached_) {
        effect_->SetLocalPosition(origin + offset_);
        return true;
    }
    // An attached effect without an actor also ends here, since `HasModel` is false for null.
    if (!Staging::HasModel(actor_)) return false;

    bone_ = Staging::FindBone(*actor_, boneName_);
    if (isAttached_) {
        // The parent is set first, because the local position and angles below are relative to it.
        // Without a bone, the effect hangs on the actor's transform.
        effect_->SetParent(bone_ ? bone_ : actor_->ActorTransform(), Keep::World);
        effect_->SetLocalPosition(offset_);
        effect_->SetLocalEulerAngles(attachedAngles);
    } else {
        effect_->SetPosition(Staging::PointOn(*actor_, bone_, offset_));
    }
    return true;
}

bool PlacedEffectAct::BecomeChild() {
    if (!isChild_) return false;
    if (actor_)
        effect_->SetParent(actor_->ActorTransform(), Keep::World);
    else
        D::Warning("'{0}' in '{1}' has is_child but no actor.", prefab_, BindActionSet.ActSetDataName());
    return actor_ != nullptr;
}

void PlacedEffectAct::TurnAndShow() {
    effect_->SetLocalRotation(effect_->LocalRotation() * Quaternion::AngleAxis(offsetDegree_, effect_->Up()));
    // `Show` clears the trails, so it comes after the effect has been moved and turned.
    Staging::Show(*effect_);
}

// With a `time_` of 1 and steps of 0.4 seconds, the third call returns true.
bool PlacedEffectAct::AddTime(const TimeDeltaInfo& info) {
    elapsed_ += info.DeltaTime();
    return elapsed_ >= time_;
}

void PlacedEffectAct::End(bool isCancel) {
    constexpr float kLingerSeconds = 5;
    Act::End(isCancel);
    if (!effect_) {
        // The effect was destroyed, for example with its actor, or was never created. Do not show the final effect.
        Destroy(finalEffect_);
    } else if (hasEndAnimation_ && PlayEndAnimation()) {
        Destroy(effect_, kLingerSeconds);
        Destroy(finalEffect_);
    } else {
        // The effect is released without delay, and the final effect, if there is one, takes its
        // place for five seconds.
        ResourceMgr::Unload(effect_);
        if (finalEffect_) finalEffect_->SetActive(true);
        Destroy(finalEffect_, kLingerSeconds);
    }
    effect_ = finalEffect_ = nullptr;
}

bool PlacedEffectAct::PlayEndAnimation() const {
    const auto animator = effect_->GetComponentBelow<StateAnimator>(Among::Active);
    if (!animator) return false;
    const int layers = animator->LayerCount();
    // The last layer plays the end state: layer 0 of one, or layer 1 of two. With other counts
    // nothing is played, but the result is still true, so `End` keeps the effect for its linger
    // time.
    if (layers == 1 || layers == 2) animator->Play("End", layers - 1);
    return true;
}

}  // namespace Qelt::Act
