#pragma once

#include "engine/scene/Component.h"

/// Adds the boot component that the build configuration names. All builds share the first scene.
class BootChoice final : public Component {
private:
    void WhenCreated() override;
};
