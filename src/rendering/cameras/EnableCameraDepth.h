#pragma once

#include "engine/scene/Component.h"

/// Has the camera on its object make a depth texture, from the first frame on and for good.
class EnableCameraDepth final : public Component {
private:
    void FirstFrame() override;
};
