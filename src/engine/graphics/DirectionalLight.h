#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Light from far away, for meshes with a lit shader.
struct Lighting {
    /// The way the light travels.
    Vector3 direction = Vector3::Down();
    Color color{0.45f, 0.45f, 0.45f};
    /// What reaches every side.
    Color ambient{0.55f, 0.55f, 0.55f};

    /// Opaque: the factor for the colour of a surface that faces along the unit vector `normal`.
    Color On(Vector3 normal) const;

    bool operator==(const Lighting&) const = default;
};

/// The sun, shining along its object's forward axis. Of several, the one enabled last counts.
class DirectionalLight : public Component {
public:
    /// Without a light, the default one from straight above.
    static Lighting Current();

    static void Describe(Fields& fields);

    Color color = Color::White();
    float intensity = Lighting().color.r;
    Color ambient = Lighting().ambient;

    void WhenEnabled() override;
    void WhenDisabled() override;
};
