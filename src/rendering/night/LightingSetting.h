#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

namespace Qelt::Light {

/// Gives its scene a night colour to begin with, in place of the one that an earlier scene left.
class LightingSetting final : public Component {
public:
    static void Describe(Fields& fields);

    Color mDefaultNightColor = Color::White();

private:
    void WhenCreated() override;
};

}  // namespace Qelt::Light
