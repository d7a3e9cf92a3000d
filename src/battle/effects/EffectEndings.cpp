/*
 * Handles the end of an effect: the action on arrival, the single flight back, the delayed hiding
 * and the final callbacks. The arrival part stores the target's id together with the target, and
 * compares it on arrival to notice a unit that now stands for another soldier. State changes come
 * before the calls that depend on them, because callbacks may change the effect again.
 */
#include "battle/effects/EffectEndings.h"

#include "base/Guard.h"
#include "battle/effects/EffectNumLimit.h"
#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/TSEffectBaseMove.h"
#include "foundation/config/rows/CArmySkillCfg.h"

namespace Game::Effect {

namespace {

bool HitsOneTarget(int skillId) {
    // A skill without a table row counts as not limited to one target, so its hit effect is not
    // suppressed.
    const auto skill = Cfg::C::CArmySkillCfg::I(skillId);
    return skill && skill->Range() == 1;
}

}  // namespace

void TSEffectMoveEndCallBack::SetMoveEndCallBack(Action action, uint64_t roleId, int skillId,
                                                 std::shared_ptr<EffectTarget> parameter) {
    moveEndAction_ = std::move(action);
    roleId_ = roleId;
    skillId_ = skillId;
    // The id must be read here, before the next line moves `parameter` away.
    targetId_ = parameter ? parameter->FactsForEffects().id : 0;
    moveEndParameter_ = std::move(parameter);
}

bool TSEffectMoveEndCallBack::IsTargetReused() const {
    return moveEndParameter_ && moveEndParameter_->FactsForEffects().id != targetId_;
}

void TSEffectMoveEndCallBack::OnMoveEndCallBack(int indexId, bool showRelation) {
    if (IsTargetReused()) return;
    TSEffectRelation& relation = Effect().EffectRelation();
    // This copy keeps the target alive and unchanged, even if the action sets or clears the stored
    // callback.
    const std::shared_ptr<EffectTarget> target = moveEndParameter_;
    // The action may kill the target. Check `isDead` before the action, so that the hit that kills the target is still
    // shown.
    const bool isWasted = target && target->FactsForEffects().isDead && HitsOneTarget(skillId_);
    // The member is emptied before the call, so the action cannot run twice, and a new action set
    // during the call is kept. With an `indexId` of -1 and a `relationCount` of 3, the action gets
    // index 2.
    std::exchange(moveEndAction_, nullptr)(roleId_, skillId_, indexId >= 0 ? indexId : relation.relationCount - 1,
                                           target);

    // `isWasted` is tested first, because `CheckShowRelationEffect` may give the projectile a
    // place and displace another one.
    if (isWasted || !EffectNumLimit::CheckShowRelationEffect(target.get(), relation)) return;
    if (showRelation) relation.OnShowRelationRes(indexId < 0 || Effect().FlyType != FlyEnum::EJECTION);
}

void TSEffectMoveEndCallBack::OnClearMoveEndCallBack() {
    SetMoveEndCallBack(nullptr, 0, 0, nullptr);
    Effect().EffectMove().Clear();
    Effect().EffectSound().Clear();
}

bool TSEffectRebound::CheckCanRebound() {
    TSEffect1& effect = Effect();
    if (!effect.IsRebound) return false;
    // The first arrival sets the flag and starts the flight back. The second clears it and returns
    // false, so the effect can end.
    isRebounding_ = !isRebounding_;
    if (!isRebounding_) return false;
    std::swap(effect.Src, effect.Target);
    effect.EffectCollider().ChangeTargetColliderComp();
    effect.EffectMove().InitMove();
    return true;
}

void TSEffectDelayDestoryControl::OnCollision() {
    TSEffect1& effect = Effect();
    if (!(effect.DelayDestoryTime > 0)) return effect.OnHideGameObject();
    effect.EffectActiveControl().SetImmediateObjActive(false);
    // The effect may be gone when the timer fires, so the lambda holds a `Ref` and checks it.
    timer_.After(effect.DelayDestoryTime, [effect = Ref(&effect)] {
        if (effect) effect->OnHideGameObject();
    });
}

void TSEffectDestoryCallBack::SetDestoryCallBack(Action action, std::any parameter) {
    calls_.emplace_back(std::move(action), std::move(parameter));
}

void TSEffectDestoryCallBack::DestoryCallBack() {
    TSEffect1& effect = Effect();
    // A callback may add callbacks or remove all of them.
    for (size_t index = 0, count = calls_.size(); index < std::min(count, calls_.size()); ++index) {
        // Copies the entry, because a callback that adds another one may reallocate `calls_` and
        // invalidate references into it.
        const auto [action, parameter] = calls_[index];
        Guard([&] { action(parameter, effect); });
    }
    calls_.clear();
}

}  // namespace Game::Effect
