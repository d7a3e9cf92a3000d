#pragma once

#include <string_view>

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

class Light;

namespace Qelt::Light {

/// The global shader colour that tints unlit ground and sprites. White until it is set.
inline constexpr std::string_view kNightColor = "_NightColor";

/// Blends the scene's ambient light and sun over game time. Computes the night colour and the main camera's background
/// from both lights. To start a blend, call `LightingMgr::UpdateLighting`.
class LightingUpdater final : public Component {
public:
    static void Describe(Fields& fields);

    /// The night colour's alpha. `SetFadeAlpha` publishes the changed night colour immediately.
    static float FadeAlpha() { return sFadeAlpha; }
    static void SetFadeAlpha(float alpha);

    /// The background colour when the night colour is white.
    Color m_CameraFillBaseColor{0.5255f, 0.6314f, 0.3216f};
    Ref<::Light> m_DirectionLight;

    /// The light values that the last step of a blend has set.
    Color m_LightAmbientColor;
    Color m_LightDirectionColor;
    float m_LightDirectionIntensity = 1;

    Color m_SourceAmbientColor;
    Color m_SourceDirectionColor;
    float m_SourceDirectionIntensity = 1;

    Color m_TargetAmbientColor;
    Color m_TargetDirectionColor;
    float m_TargetDirectionIntensity = 1;

    /// Duration of the blend in seconds.
    float m_TimeInterval = 1;
    /// Elapsed seconds of the blend. 0 after the blend has finished.
    float m_TimeDelta = 0;
    bool IsLightUpdating = false;

    /// Applies the source values and starts the blend. If the duration is not positive, applies the target values
    /// immediately.
    void BeginBlend();
    /// Computes the night colour and the main camera's background from the current lights.
    void UpdateNightColor();

private:
    void WhenCreated() override;
    void FirstFrame() override { UpdateNightColor(); }
    void EachFrame() override;

    void Advance(float seconds);
    void SetLights(Color ambient, Color color, float intensity);

    static inline float sFadeAlpha = 1;
    static inline Color sNightColor = Color::Clear();
};

}  // namespace Qelt::Light
