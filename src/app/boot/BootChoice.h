#pragma once

#include "engine/scene/Component.h"

/// Gives its object the boot object that the build configuration names, so that one first scene serves every build.
class BootChoice final : public Component {
private:
    void WhenCreated() override;
};
