#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace Qelt::Light {

/// Sets the initial night colour of its scene, which would otherwise start with the colour of the previous scene.
class LightingSetting final : public Component {
public:
    static void Describe(Fields& fields);

    Color mDefaultNightColor = Color::White();

private:
    void WhenCreated() override;
};

}  // namespace Qelt::Light
