/*
 * Plays a reusable effect that either stays in place for a set time or flies to a target. `Init`
 * chooses by the speed: a positive one makes `EachFrame` move the effect until it hits, any other
 * starts a timer. Both ways end in `HideEffect`, which keeps the object for the next `Init`.
 */
#include "battle/units/TSEffect.h"

#include "battle/scene/Vector3Utils.h"
#include "engine/animation/StateAnimator.h"
#include "engine/loop/Time.h"
#include "engine/maths/VectorMaths.h"
#include "engine/particles/Particles.h"
#include "engine/particles/Trail.h"
#include "engine/scene/SceneObject.h"
#include "engine/tasks/Task.h"

REGISTER_TYPE(TSEffect);

void TSEffect::EffectInfo::Describe(Fields& fields) {
    fields.Field("ps", &EffectInfo::ps);
    fields.Field("trail", &EffectInfo::trail);
    fields.Field("anim", &EffectInfo::anim);
}

void TSEffect::EffectInfo::Enable(bool enable) const {
    for (const Ref<Particles>& particles : ps) {
        if (particles) {
            if (enable)
                particles->Play();
            else
                particles->Stop();
        }
    }
    for (const Ref<Trail>& streak : trail) {
        if (!streak) continue;
        // Without this, a reused trail could draw a streak from the place where the effect was
        // parked to its new start.
        streak->Clear();
        streak->SetEnabled(enable);
    }
    for (const Ref<StateAnimator>& animator : anim) {
        if (animator) animator->SetEnabled(enable);
    }
}

void TSEffect::Describe(Fields& fields) {
    fields.Field("effectInfo", &TSEffect::effectInfo);
    fields.Field("maxCollideDisSquare", &TSEffect::maxCollideDisSquare);
}

void TSEffect::Init(Ref<SceneObject> target, float speed, float totalTime, Callback<> moveEnd) {
    target_ = target;
    speed_ = speed;
    moveEnd_ = std::move(moveEnd);
    isActive_ = true;

    // Stops the timer of the previous use, which would otherwise hide the effect too early.
    StopAllTasks();
    if (!(speed > 0)) StartTask(HideAfter(totalTime));
    if (target) Owner().LookAt(target->Position());
    effectInfo.Enable(true);
}

Task TSEffect::HideAfter(float seconds) {
    co_await Wait::Seconds(seconds);
    if (isActive_) HideEffect();
}

void TSEffect::HideEffect() {
    effectInfo.Enable(false);
    isActive_ = false;
    // Parks the effect far below the scene instead of destroying it.
    Owner().SetPosition({0, -1000, 0});
}

void TSEffect::EachFrame() {
    if (isActive_ && speed_ > 0) LineMove();
}

void TSEffect::LineMove() {
    // A flight whose target is gone ends without calling `MoveEnd`.
    if (!target_) return HideEffect();
    const Vector3 goal = target_->Position();
    // Both sides are squared: a limit of 0.25 means a hit within 0.5 units.
    if (Vector3Utils::SquaredGroundDistance(Owner().Position(), goal) <= maxCollideDisSquare) {
        // Hidden before `MoveEnd`, so that a callback which starts the effect again is not undone.
        HideEffect();
        return MoveEnd();
    }
    Owner().LookAt(goal);
    Owner().SetPosition(MoveTowards(Owner().Position(), goal, speed_ * Time::Delta()));
}
