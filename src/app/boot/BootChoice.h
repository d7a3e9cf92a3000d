#pragma once

#include "engine/scene/Component.h"

/// Adds the boot component: `ScenePreview` if the program was started to show one scene, otherwise the component that
/// the build configuration selects. All builds start with the same scene, which contains a `BootChoice`.
class BootChoice final : public Component {
private:
    void WhenCreated() override;
};
