#pragma once

#include "rendering/night/NightObject.h"

class MeshRenderer;
class SpriteRenderer;

namespace Qelt::Light {

/// The mesh on its object, hidden from its creation until the first night.
class NightMesh final : public NightObject {
public:
    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;

private:
    void WhenCreated() override;

    Ref<MeshRenderer> mMeshRenderer;
};

/// The sprite on its object, which stays as its template has it until the first switch.
class NightSprite final : public NightObject {
public:
    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;

private:
    void WhenCreated() override;

    Ref<SpriteRenderer> mSpriteRender;
};

/// A particle effect that exists only at night, as a child of its object.
class NightParticle final : public NightObject {
public:
    static void Describe(Fields& fields);

    /// The effect's template.
    Ref<SceneObject> m_ParticleAsset;

    Task DoEnableLight(bool enable, float delay) override { return SwitchAfter(enable, delay); }
    void DoEnableLightImmediately(bool enable) override;
    void DestroyParticle();
    /// No more particles are born, and the effect stays.
    void StopParticle();

private:
    void CreateParticle();

    Ref<SceneObject> mParticleObj;
};

}  // namespace Qelt::Light
