#pragma once

#include <string_view>

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

class Light;

namespace Qelt::Light {

/// The global shader colour for what no light shades: ground, sprites. Shaders take it as white until it is set.
inline constexpr std::string_view kNightColor = "_NightColor";

/// Blends the scene's ambient light and its sun over game time, and derives from the two the night colour and the main
/// camera's background. `LightingMgr::UpdateLighting` starts a blend.
class LightingUpdater final : public Component {
public:
    static void Describe(Fields& fields);

    /// The night colour's alpha. A new one is published at once, and leaves the background as it is.
    static float FadeAlpha() { return sFadeAlpha; }
    static void SetFadeAlpha(float alpha);

    /// The background under a white night colour.
    Color m_CameraFillBaseColor{0.5255f, 0.6314f, 0.3216f};
    Ref<::Light> m_DirectionLight;

    /// What the last step applied.
    Color m_LightAmbientColor;
    Color m_LightDirectionColor;
    float m_LightDirectionIntensity = 1;

    Color m_SourceAmbientColor;
    Color m_SourceDirectionColor;
    float m_SourceDirectionIntensity = 1;

    Color m_TargetAmbientColor;
    Color m_TargetDirectionColor;
    float m_TargetDirectionIntensity = 1;

    /// The seconds that the blend takes.
    float m_TimeInterval = 1;
    /// The seconds of the blend that have passed; 0 again at its end.
    float m_TimeDelta = 0;
    bool IsLightUpdating = false;

    /// Applies the colours to blend from; or those to blend to, if the blend takes no time.
    void BeginBlend();
    /// Works out the night colour from the lights as they are now.
    void UpdateNightColor();

private:
    void WhenCreated() override;
    void FirstFrame() override { UpdateNightColor(); }
    void EachFrame() override;

    void Advance(float seconds);
    void Shine(Color ambient, Color color, float intensity);

    static inline float sFadeAlpha = 1;
    static inline Color sNightColor = Color::Clear();
};

}  // namespace Qelt::Light
