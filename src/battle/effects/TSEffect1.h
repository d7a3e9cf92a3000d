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

/// Controls an effect of the battle, such as a projectile, a beam, a hit or a soldier's death. The owner creates the
/// effect once and restarts it for each use:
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
    /// The seconds between hiding the effect automatically and resetting it.
    static constexpr float kResetDelay = 0.1f;

    static void Describe(Fields& fields);
    /// Detaches all effects that `HangOn` has attached to `model`, such as hit effects. Hides each effect and makes it
    /// a child of `root`. Call this before `model` and its children are destroyed.
    static void DetachAllFrom(SceneObject& model, const Ref<SceneObject>& root);

    TSEffect1();
    ~TSEffect1() override;

    Ref<SceneObject> Src;
    Ref<SceneObject> Target;
    std::shared_ptr<ColliderComp> SrcCollider;
    std::shared_ptr<ColliderComp> TargetCollider;
    bool IsFly = false;
    /// In units a second; for a circle in radians a second.
    float FlySpeed = 0;
    /// The sound at the start; 0 for none.
    int SoundID = 0;
    bool IsFakeWarEff = false;

    /// Starts the effect. If `IsAutoDestory` is set, also starts the timers that hide and reset the effect. A further
    /// call does not stop the timers of the previous call.
    void OnInit();
    /// Stops the sound and hides the effect. Does not hide a circle that flies (`IsFly`).
    void OnHideGameObject();
    /// Called at the end of the path `indexId`. Hides the whole effect, like `OnHideGameObject()`.
    void OnHideGameObject(int indexId);
    /// Resets the effect for its next use, and then calls the callbacks of `SetDestoryCallBack`. Does not destroy the
    /// object.
    void OnDestory();
    /// The first step of `OnDestory`: calls the callback for the end of the flight, and clears the list of hit effects.
    void OnClear();
    /// Resets the effect without calling its callbacks. Hides the hit effects, but keeps them for the next use.
    void ResetWithoutCallbacks();
    /// Attaches the effect to `host`, an object of a unit's model. Does nothing if `host` is null.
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
    /// Created at the first call, for the current `FlyType`.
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
    void Deactivate();
    void HideAndReset();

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
    /// The task `HideLater` of the last `OnInit`.
    TaskHandle hiding_;
    /// The effect is attached to a model that does not own it.
    bool isAttached_ = false;
};

}  // namespace Game::Effect
