#pragma once

#include "engine/scene/Component.h"

/// Permanently enables the depth texture of the camera on its object, in the first frame.
class EnableCameraDepth final : public Component {
private:
    void FirstFrame() override;
};
