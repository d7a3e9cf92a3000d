#pragma once

#include "engine/scene/Component.h"

class Camera;

/// Disables the game's main camera, which exists in every scene, so that the scene is drawn by the camera on this
/// component's object. This camera is set up for a 9:16 screen. On a narrower screen it shows more above and below, so
/// that the sides stay visible.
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
