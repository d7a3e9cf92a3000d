#pragma once

#include <memory>

#include "battle/effects/EffectAdjustments.h"
#include "battle/effects/EffectControls.h"
#include "battle/effects/EffectEndings.h"
#include "battle/effects/EffectSettings.h"
#include "battle/effects/TSEffectCollider.h"
#include "battle/effects/TSEffectRelation.h"
#include "battle/effects/TSEffectSound.h"
#include "engine/tasks/Task.h"

namespace Game::Effect {

class TSEffectBaseMove;
class TSEffectBeamMove;

/// The root of every effect of the battle: a projectile, a beam, a hit flash, the puff of a fallen soldier. Its owner
/// makes it once and starts the same object again for each use:
///
///     effect->Src = attacker;
///     effect->Target = target;
///     effect->IsFly = true;
///     effect->FlySpeed = 6;
///     effect->EffectMoveEndCallBack().SetMoveEndCallBack(Bind(this, &Skill::Land), roleId, skillId, unit);
///     effect->OnInit();
///     effect->EffectActiveControl().ShowObjActivity(false);
///     effect->EffectActiveControl().ShowObjActivity(true);
class TSEffect1 final : public EffectSettings {
public:
    /// From the scheduled hiding to the reset.
    static constexpr float kResetDelay = 0.1f;

    static void Describe(Fields& fields);
    /// Moves the effects of others that hang on `model` (hit effects, circles) to `root`, hidden. Call it
    /// before a model is destroyed, or they end with it.
    static void RescueFrom(SceneObject& model, const Ref<SceneObject>& root);

    TSEffect1();
    ~TSEffect1() override;

    Ref<SceneObject> Src;
    Ref<SceneObject> Target;
    std::shared_ptr<ColliderComp> SrcCollider;
    std::shared_ptr<ColliderComp> TargetCollider;
    bool IsFly = false;
    /// Units a second; radians a second for a circle.
    float FlySpeed = 0;
    /// Played at the start; 0 for none.
    int SoundID = 0;
    bool IsFakeWarEff = false;

    /// Starts the effect from where it stands. What an earlier start has scheduled still comes.
    void OnInit();
    /// Ends what is seen and heard of the effect now.
    void OnHideGameObject();
    /// As `OnHideGameObject()`, for the path of that index.
    void OnHideGameObject(int indexId);
    /// Resets the effect for its next use, and then runs its destroy callbacks. The object stays.
    void OnDestory();
    /// The first step of `OnDestory`: reports the end of a flight, and drops the hit effects for good.
    void OnClear();
    /// Ends this use without telling anybody: the effect hides with its hit effects, which it keeps, and nothing that
    /// was scheduled or armed comes any more.
    void Abandon();
    /// Goes along with `host` from now on, if there is one.
    void HangOn(const Ref<SceneObject>& host);

    TSEffectActiveControl& EffectActiveControl() { return activeControl_; }
    TSEffectAnimControl& EffectAnimControl() { return animControl_; }
    TSEffectBeamControl& EffectBeamControl() { return beamControl_; }
    TSEffectMeshRendererControl& EffectMeshRendererControl() { return rendererControl_; }
    TSEffectParticleControl& EffectParticleControl() { return particleControl_; }
    TSEffectTrailControl& EffectTrailControl() { return trailControl_; }
    TSEffectMoveEndCallBack& EffectMoveEndCallBack() { return moveEndCallBack_; }
    TSEffectRebound& EffectRebound() { return rebound_; }
    TSEffectDelayDestoryControl& EffectDelayDestoryControl() { return delayControl_; }
    TSEffectDestoryCallBack& EffectDestoryCallBack() { return destoryCallBack_; }
    TSEffectCollider& EffectCollider() { return collider_; }
    TSEffectScale& EffectScale() { return scale_; }
    TSEffectBirthAndTargetPointRandomOffset& BirthTargetPointRandomOffset() { return randomOffset_; }
    TSEffectRelation& EffectRelation() { return relation_; }
    TSEffectSound& EffectSound() { return sound_; }
    /// The move of the kind that `FlyType` names at the first call.
    TSEffectBaseMove& EffectMove();
    TSEffectBeamMove& EffectBeamMove();

    void WhenEnabled() override;
    void EachFrame() override;
    void LateInFrame() override;
    void WhenDestroyed() override;

private:
    Task HideLater();
    Task ResetLater();
    void CancelPending();
    void Forget();
    void PutAway();

    TSEffectActiveControl activeControl_{*this};
    TSEffectAnimControl animControl_{*this};
    TSEffectBeamControl beamControl_{*this};
    TSEffectMeshRendererControl rendererControl_{*this};
    TSEffectParticleControl particleControl_{*this};
    TSEffectTrailControl trailControl_{*this};
    TSEffectMoveEndCallBack moveEndCallBack_{*this};
    TSEffectRebound rebound_{*this};
    TSEffectDelayDestoryControl delayControl_{*this};
    TSEffectDestoryCallBack destoryCallBack_{*this};
    TSEffectCollider collider_{*this};
    TSEffectScale scale_{*this};
    TSEffectBirthAndTargetPointRandomOffset randomOffset_{*this};
    TSEffectRelation relation_{*this};
    TSEffectSound sound_{*this};
    std::unique_ptr<TSEffectBaseMove> move_;
    std::unique_ptr<TSEffectBeamMove> beamMove_;
    /// The latest `HideLater`.
    TaskHandle hiding_;
    /// The effect hangs on a model that it is no part of.
    bool isGuest_ = false;
};

}  // namespace Game::Effect
