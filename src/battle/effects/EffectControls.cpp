/*
 * Switches the visuals of an effect on and off. `ShowObjActivity` leads the process: it passes the
 * new state to the controls for animators, clip players, particles, renderers and beams, which
 * loop over the lists in the effect's settings and skip null references. Stored flags keep the
 * effect as a whole and its state animators from being switched twice to the same state.
 */
#include "battle/effects/EffectControls.h"

#include "base/SetIfNew.h"
#include "battle/effects/TSEffect1.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StateAnimator.h"
#include "engine/particles/Particles.h"
#include "engine/particles/Trail.h"
#include "engine/scene/SceneObject.h"

namespace Game::Effect {

void TSEffectActiveControl::ShowObjActivity(bool activity) {
    if (!SetIfNew(active_, activity)) return;
    // The owner is activated before the visuals start, and deactivated only after they have
    // stopped. Clip players and particles on an inactive object are skipped, so in another order
    // those on the owner itself would be missed.
    if (activity) Effect().Owner().SetActive(true);
    SwitchVisuals(activity);
    if (!activity) Effect().Owner().SetActive(false);
}

void TSEffectActiveControl::EffectEnable(bool enable) { Effect().SetEnabled(enable); }

void TSEffectActiveControl::SetImmediateObjActive(bool active) {
    SetEachActive(Effect().ImmediateDestoryObjects, active);
}

// Also false if the owner is active itself but one of its parents is not.
bool TSEffectActiveControl::IsActive() const { return HasEffect() && Effect().Owner().ActiveInHierarchy(); }

void TSEffectActiveControl::SwitchVisuals(bool on) {
    TSEffect1& effect = Effect();
    effect.EffectAnimControl().AnimEnable(on);
    effect.EffectAnimControl().AnimationEnable(on);
    effect.EffectParticleControl().ParticleSystemEnable(on);
    effect.EffectMeshRendererControl().MeshRendererEnable(on);
    effect.EffectBeamControl().SetBeamActive(on);
    EffectEnable(on);
}

void TSEffectAnimControl::AnimEnable(bool enable) {
    if (!SetIfNew(animEnable_, enable)) return;
    for (const Ref<StateAnimator>& animator : Effect().anim_arr) {
        if (!animator) continue;
        // The state is read before the animator is switched, so that `Play` can restart it
        // afterwards. An empty name means that there is nothing to restart.
        const std::string state = animator->CurrentState();
        animator->SetEnabled(enable);
        if (enable && !state.empty()) animator->Play(state);
    }
}

void TSEffectAnimControl::AnimationEnable(bool play) {
    for (const Ref<ClipPlayer>& player : Effect().animation_arr) {
        // A player whose own object is switched off is left untouched, when stopping as well as
        // when starting.
        if (!player || !player->Owner().IsActiveItself()) continue;
        player->SetEnabled(play);
        if (play)
            player->Play();
        else
            player->Stop();
    }
}

void TSEffectParticleControl::ParticleSystemEnable(bool play) {
    for (const Ref<Particles>& particles : Effect().particle_arr) {
        if (!particles || !particles->Owner().IsActiveItself()) continue;
        if (play) {
            particles->Play();
        } else {
            particles->Stop();
            // Particles that already exist are removed too, so that none are left over when the
            // effect is shown again.
            particles->Clear();
        }
    }
}

void TSEffectMeshRendererControl::MeshRendererEnable(bool enable) {
    for (const Ref<Renderer>& renderer : Effect().ren_arr) {
        if (renderer) renderer->SetEnabled(enable);
    }
}

void TSEffectBeamControl::SetBeamActive(bool active) {
    const TSEffect1& effect = Effect();
    SetEachActive(effect.GoBeamLineRendererPrefab, active);
    // The two ends are single references, so they are put into an array to fit the span parameter.
    SetEachActive(std::array{effect.BeamStartPrefab, effect.BeamEndPrefab}, active);
}

// `SwitchVisuals` does not call this, so trails must be switched separately.
void TSEffectTrailControl::OnEnableEffectTrail(bool enable) {
    for (const Ref<Trail>& trail : Effect().trail_arr) {
        if (trail) trail->SetEnabled(enable);
    }
}

void SetEachActive(std::span<const Ref<SceneObject>> objects, bool active) {
    for (const Ref<SceneObject>& object : objects) {
        if (object) object->SetActive(active);
    }
}

}  // namespace Game::Effect
