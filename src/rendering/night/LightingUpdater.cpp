/*
 * Moves the ambient and the directional light from source to target values and derives the night
 * colour from them. BeginBlend applies the source values and sets IsLightUpdating, and EachFrame
 * then calls Advance until the elapsed share reaches 1. Each step sets the lights first, because
 * UpdateNightColor reads them back. The fade alpha and the night colour are static, so all
 * updaters share them and they outlive a scene.
 */
#include "rendering/night/LightingUpdater.h"

#include "base/Guard.h"
#include "core/log/D.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Light.h"
#include "engine/graphics/assets/Material.h"
#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "rendering/night/LightingMgr.h"

namespace Qelt::Light {

REGISTER_TYPE(LightingUpdater);

namespace {

/// The share of sunlight that surfaces receive on average. The night colour uses this average, because one colour
/// applies to surfaces in all directions.
constexpr float kSunShare = 0.75f;

}  // namespace

void LightingUpdater::Describe(Fields& fields) {
    fields.Field("m_CameraFillBaseColor", &LightingUpdater::m_CameraFillBaseColor);
    fields.Field("m_DirectionLight", &LightingUpdater::m_DirectionLight);
}

void LightingUpdater::SetFadeAlpha(float alpha) {
    sFadeAlpha = alpha;
    sNightColor.a = alpha;
    Material::Globals().SetColor(kNightColor, sNightColor);
}

void LightingUpdater::WhenCreated() { LightingMgr::GetInstance().LightingUpdater = this; }

void LightingUpdater::BeginBlend() {
    SetLights(m_SourceAmbientColor, m_SourceDirectionColor, m_SourceDirectionIntensity);
    IsLightUpdating = true;
    // For such an interval, Advance takes the share 1, so the blend ends here without waiting for
    // EachFrame.
    if (m_TimeInterval <= 0) Advance(0);
}

void LightingUpdater::EachFrame() {
    if (!IsLightUpdating) return;
    try {
        Advance(Time::Delta());
    } catch (...) {
        D::Error(CurrentExceptionMessage());
    }
}

void LightingUpdater::Advance(float seconds) {
    m_TimeDelta += seconds;
    // With an interval of 4 seconds, 1 second elapsed and a frame of 0.5 seconds, the share is 1.5
    // / 4 = 0.375. The test prevents a division by zero.
    const float share = m_TimeInterval > 0 ? m_TimeDelta / m_TimeInterval : 1;
    if (share >= 1) {
        m_TimeDelta = 0;
        IsLightUpdating = false;
    }
    m_LightAmbientColor = Lerp(m_SourceAmbientColor, m_TargetAmbientColor, share);
    m_LightDirectionColor = Lerp(m_SourceDirectionColor, m_TargetDirectionColor, share);
    m_LightDirectionIntensity = Maths::Lerp(m_SourceDirectionIntensity, m_TargetDirectionIntensity, share);
    SetLights(m_LightAmbientColor, m_LightDirectionColor, m_LightDirectionIntensity);
    UpdateNightColor();
}

void LightingUpdater::SetLights(Color ambient, Color color, float intensity) {
    m_DirectionLight->color = color;
    m_DirectionLight->intensity = intensity;
    AmbientLight::Set(ambient);
}

void LightingUpdater::UpdateNightColor() {
    const Color sun = m_DirectionLight->color * m_DirectionLight->intensity;
    // For one channel with sun colour 0.8, intensity 0.5 and ambient 0.2, the result is 0.2 + 0.8
    // * 0.5 * 0.75 = 0.5. The alpha of the sum is discarded, so that a blend does not disturb the
    // fade.
    sNightColor = (AmbientLight::Current() + sun * kSunShare).WithAlpha(sFadeAlpha);
    Material::Globals().SetColor(kNightColor, sNightColor);
    if (const Ref<Camera> camera = Camera::Main()) camera->background = sNightColor * m_CameraFillBaseColor;
}

}  // namespace Qelt::Light
