#pragma once

#include <span>

#include "battle/effects/TSEffectBase.h"

class SceneObject;

// The parts of an effect that switch what is seen of it.

namespace Game::Effect {

class TSEffectActiveControl : public TSEffectBase {
public:
    using TSEffectBase::TSEffectBase;

    /// Shows or hides the effect with all its visuals. A new one counts as shown; to restart it, hide and show it.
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

    /// Switches the state animators. They go on from the beginning of the state that they were in.
    void AnimEnable(bool enable);
    /// Plays or stops the clip players.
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

    /// A trail that is switched on begins empty.
    void OnEnableEffectTrail(bool enable);
};

/// Skips the empty ones.
void SetEachActive(std::span<const Ref<SceneObject>> objects, bool active);

}  // namespace Game::Effect
