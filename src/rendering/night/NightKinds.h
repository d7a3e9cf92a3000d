#pragma once

#include "rendering/night/NightObject.h"

class MeshRenderer;
class SpriteRenderer;

namespace Qelt::Light {

/// Shows the mesh of its object only at night. Hides the mesh when the component is created.
class NightMesh final : public NightObject {
public:
    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;

private:
    void WhenCreated() override;

    Ref<MeshRenderer> mMeshRenderer;
};

/// Shows the sprite of its object only at night. The sprite is not changed before the first switch.
class NightSprite final : public NightObject {
public:
    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;

private:
    void WhenCreated() override;

    Ref<SpriteRenderer> mSpriteRender;
};

/// Creates a particle effect as a child of its object at night, and destroys it by day.
class NightParticle final : public NightObject {
public:
    static void Describe(Fields& fields);

    /// The effect's template.
    Ref<SceneObject> m_ParticleAsset;

    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;
    void DestroyParticle();
    /// Stops emitting particles without destroying the effect.
    void StopParticle();

private:
    void CreateParticle();

    Ref<SceneObject> mParticleObj;
};

}  // namespace Qelt::Light
