#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

DESCRIBED_ENUM(LightKind, Directional, Point, Spot);
DESCRIBED_ENUM(LightShadows, None, Hard, Soft);

/// Lights everything that is drawn with a shader that includes "Shaders/Shared/Light.shader". A directional light
/// shines along its object's forward axis, a point light in all directions, a spot in a cone. Shaders use only the
/// `kMostAtOnce` lights that were enabled first. Without any light, a sun shines from straight above.
class Light : public Component {
public:
    static constexpr size_t kMostAtOnce = 6;
    static constexpr float kUsualIntensity = 0.45f;

    /// Passes the lights and the ambient colour to all shaders. Called before each picture.
    static void Publish();

    static void Describe(Fields& fields);

    LightKind kind = LightKind::Directional;
    Color color = Color::White();
    float intensity = kUsualIntensity;
    /// Distance at which the light of a point or spot light reaches zero.
    float range = 10;
    /// Full angle of a spot's cone, in degrees.
    float spotAngle = 30;

    /// Only directional lights cast shadows. After a change of `kind`, call `SetShadows` to update the shadows. See
    /// `GroundShadows`.
    LightShadows Shadows() const { return shadows_; }
    void SetShadows(LightShadows shadows);

    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    void SwitchShadows(bool lit);

    LightShadows shadows_ = LightShadows::None;
};

/// Light from all directions.
class AmbientLight : public Component {
public:
    static constexpr Color kUsual{0.55f, 0.55f, 0.55f};

    /// The colour of the component that was enabled last, else `kUsual`.
    static Color Current();
    /// Changes the component that was enabled last. If none is enabled, creates one in the current scene.
    static void Set(Color color);

    static void Describe(Fields& fields);

    Color color = kUsual;

    void WhenEnabled() override;
    void WhenDisabled() override;
};
