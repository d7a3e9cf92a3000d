#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

DESCRIBED_ENUM(LightKind, Directional, Point, Spot);
DESCRIBED_ENUM(LightShadows, None, Hard, Soft);

/// Shines on what is drawn with a lit shader ("Shaders/Shared/Light.shader"): along its object's forward axis from far
/// away, from its object's place in all directions, or from there in a cone. The light of the first `kMostAtOnce`
/// that were enabled adds up. While there is none, a sun stands straight above.
class Light : public Component {
public:
    static constexpr size_t kMostAtOnce = 6;
    static constexpr float kUsualIntensity = 0.45f;

    /// For the renderer: turns the lights and the ambient colour into global shader values.
    static void Publish();

    static void Describe(Fields& fields);

    LightKind kind = LightKind::Directional;
    Color color = Color::White();
    float intensity = kUsualIntensity;
    /// Where the light of a point or a spot has faded away.
    float range = 10;
    /// Of a spot's whole cone, in degrees.
    float spotAngle = 30;

    /// Only a light that is directional when its shadows are set, or when it is enabled, casts any: see
    /// `GroundShadows`.
    LightShadows Shadows() const { return shadows_; }
    void SetShadows(LightShadows shadows);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void SwitchShadows(bool lit);

    LightShadows shadows_ = LightShadows::None;
};

/// The light that reaches every side of everything. It ends with its scene.
class AmbientLight : public Component {
public:
    static constexpr Color kUsual{0.55f, 0.55f, 0.55f};

    /// The colour of the component enabled last, or else the usual one.
    static Color Current();
    /// A scene without the component gets one.
    static void Set(Color color);

    static void Describe(Fields& fields);

    Color color = kUsual;

    void WhenEnabled() override;
    void WhenDisabled() override;
};
