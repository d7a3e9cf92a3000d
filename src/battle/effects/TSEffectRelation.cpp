/*
 * Keeps the hit effects of a projectile and shows them in turn. The loader is called when the
 * projectile starts, `SetRelationObj` fills the list, and `OnShowRelationRes` takes the next entry
 * at each arrival. `showRelationCount_` links these steps and also selects the path whose object
 * can carry the hit effect.
 */
#include "battle/effects/TSEffectRelation.h"

#include <algorithm>

#include "battle/effects/TSEffect1.h"
#include "battle/effects/moves/TSEffectBaseMove.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

namespace {

bool HitClingsToTarget(FlyEnum type) {
    return type == FlyEnum::LINE || type == FlyEnum::CURVE || type == FlyEnum::CIRCLE || type == FlyEnum::EJECTION;
}

}  // namespace

void TSEffectRelation::SetRelationObj(const Ref<TSEffect1>& relation, int priority) {
    if (!relation) return;
    relation->EffectActiveControl().ShowObjActivity(false);
    relationObjList_.push_back(relation);
    Priority = priority;
}

void TSEffectRelation::OnLoadRelationRes() {
    TSEffect1& effect = Effect();
    if (effect.RelationEffectId < 1) return;
    // Taking the loader out of the member makes it serve one start only. Later starts use the hit
    // effects already in the list, until `SetRelationObjAction` sets a new loader.
    const Loader load = std::exchange(relationAction_, nullptr);
    for (int arrival = 0; arrival < relationCount; ++arrival) load(effect.RelationEffectId, effect);
}

void TSEffectRelation::OnShowRelationRes(bool resetPos) {
    if (relationObjList_.empty()) return;
    // With two hit effects, the arrivals show the entries 0, 1, 0, 1 and so on.
    if (showRelationCount_ >= relationObjList_.size()) showRelationCount_ = 0;
    if (const Ref<TSEffect1> relation = relationObjList_[showRelationCount_]) {
        relation->Owner().SetPosition(Effect().EffectCollider().GetColliderPos());
        // A hit effect may still be visible from an earlier arrival. Hiding it first makes it
        // start again.
        relation->EffectActiveControl().ShowObjActivity(false);
        relation->EffectActiveControl().ShowObjActivity(true);
        if (resetPos && HitClingsToTarget(Effect().FlyType)) OnSetPos(relation, Carrier());
    }
    ++showRelationCount_;
}

void TSEffectRelation::OnSetPos(const Ref<TSEffect1>& relation, const Ref<SceneObject>& target) {
    if (!relation || !target) return;
    relation->Target = target;
    if (relation->IsOnTargetPos && relation->startMountPoint != MountPointEnum::NONE)
        TSEffectBaseMove::OnSetStartPos(relation, target);
    else
        relation->HangOn(target);
}

void TSEffectRelation::RelationObjShowActivity(bool active) {
    for (const Ref<TSEffect1>& relation : relationObjList_) {
        if (relation) relation->EffectActiveControl().ShowObjActivity(active);
    }
}

bool TSEffectRelation::IsActive() const {
    return std::ranges::any_of(relationObjList_, [](const Ref<TSEffect1>& relation) {
        return relation && relation->EffectActiveControl().IsActive();
    });
}

void TSEffectRelation::Clear() {
    if (relationObjList_.empty()) return;
    // The base version of `Clear` is not called, because it would detach this part from an effect
    // that is used again.
    relationObjList_.clear();
    relationCount = 1;
    showRelationCount_ = 0;
}

Ref<SceneObject> TSEffectRelation::Carrier() const {
    const TSEffect1& effect = Effect();
    if (effect.Target) return effect.Target;
    // Without a target, the second hit effect goes to the object of the second path. This works
    // because `OnShowRelationRes` raises the index only after this call.
    return showRelationCount_ < effect.MTList.size() ? effect.MTList[showRelationCount_].tran : nullptr;
}

}  // namespace Game::Effect
