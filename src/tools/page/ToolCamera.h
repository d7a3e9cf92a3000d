#pragma once

#include "engine/scene/Component.h"

class Camera;

/// Makes the camera on its object the main one in place of the game's, which outlives every scene. The camera's lens
/// is stored for a screen of 9:16; on a narrower one it opens further, so that nothing is lost at the sides.
class ToolCamera final : public Component {
private:
    void WhenCreated() override;
    void WhenEnabled() override;
    void WhenDisabled() override;
    void EachFrame() override;

    Ref<Camera> camera_;
    Ref<Camera> replaced_;
    float storedSize_ = 0;
    float storedFieldOfView_ = 0;
};
