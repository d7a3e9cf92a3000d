#pragma once

#include <span>

#include "battle/effects/TSEffectBase.h"

class SceneObject;

// The parts of an effect that show and hide its visuals.

namespace Game::Effect {

class TSEffectActiveControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Shows or hides the effect, and starts or stops its animations and particles. Does nothing if the state is
    /// unchanged. A new effect counts as shown. To restart the animations and particles, hide the effect and show it
    /// again.
    void ShowObjActivity(bool activity);
    void EffectEnable(bool enable);
    void SetImmediateObjActive(bool active);
    bool IsActive() const;

private:
    void SwitchVisuals(bool on);

    bool active_ = true;
};

class TSEffectAnimControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Enables or disables the state animators. An animator that is enabled again restarts its last state.
    void AnimEnable(bool enable);
    /// Starts or stops the clip players.
    void AnimationEnable(bool play);

private:
    bool animEnable_ = true;
};

class TSEffectParticleControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    void ParticleSystemEnable(bool play);
};

class TSEffectMeshRendererControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    void MeshRendererEnable(bool enable);
};

class TSEffectBeamControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    void SetBeamActive(bool active);
};

class TSEffectTrailControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Enables or disables the trails. A disabled trail is cleared.
    void OnEnableEffectTrail(bool enable);
};

/// Ignores null references.
void SetEachActive(std::span<const Ref<SceneObject>> objects, bool active);

}  // namespace Game::Effect
