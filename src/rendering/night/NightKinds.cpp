/*
 * Implements what a switch does to a mesh, a sprite and a particle effect. The base class decides
 * when to switch and then calls DoEnableLightImmediately. The mesh and sprite kinds look up their
 * renderer once, at creation, and enable or disable it. The particle kind creates its effect for
 * the night and destroys it again, so it holds no effect by day.
 */
#include "rendering/night/NightKinds.h"

#include "base/Format.h"
#include "base/Log.h"
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/particles/Particles.h"
#include "engine/scene/Templates.h"

namespace Qelt::Light {

REGISTER_TYPE(NightMesh);
REGISTER_TYPE(NightSprite);
REGISTER_TYPE(NightParticle);

void NightMesh::WhenCreated() {
    mMeshRenderer = Owner().GetComponent<MeshRenderer>();
    // Logged once, at creation. Later switches skip the missing renderer.
    if (!mMeshRenderer) Log::Error(Format("{0} has a NightMesh but no MeshRenderer", Owner().Path()));
    DoEnableLightImmediately(false);
}

void NightMesh::DoEnableLightImmediately(bool enable) {
    if (mMeshRenderer) mMeshRenderer->SetEnabled(enable);
}

void NightSprite::WhenCreated() {
    mSpriteRender = Owner().GetComponent<SpriteRenderer>();
    if (!mSpriteRender) Log::Error(Format("{0} has a NightSprite but no SpriteRenderer", Owner().Path()));
}

void NightSprite::DoEnableLightImmediately(bool enable) {
    if (mSpriteRender) mSpriteRender->SetEnabled(enable);
}

void NightParticle::Describe(Fields& fields) {
    // This function hides the one in the base class, so the delay field must be added by this
    // call.
    NightObject::Describe(fields);
    fields.Field("m_ParticleAsset", &NightParticle::m_ParticleAsset);
}

void NightParticle::DoEnableLightImmediately(bool enable) {
    if (enable)
        CreateParticle();
    else
        DestroyParticle();
}

void NightParticle::CreateParticle() {
    // Switching on twice keeps the existing effect and does not add a second one.
    if (mParticleObj || !m_ParticleAsset) return;
    mParticleObj = Templates::Copy(*m_ParticleAsset, Owner());
    mParticleObj->SetPosition(Owner().Position());
    if (const auto particles = mParticleObj->GetComponent<Particles>()) particles->Play();
}

void NightParticle::DestroyParticle() {
    // Clearing the reference lets the next CreateParticle build a new effect.
    if (mParticleObj) Destroy(std::exchange(mParticleObj, nullptr));
}

void NightParticle::StopParticle() {
    if (!mParticleObj) return;
    // The reference stays set, so switching off later still destroys the effect.
    if (const auto particles = mParticleObj->GetComponent<Particles>()) particles->Stop();
}

}  // namespace Qelt::Light
