#pragma once

#include "engine/scene/Component.h"

/// Enables the depth texture of the camera on the same object. Disabling the component later does not disable the
/// texture.
class EnableCameraDepth final : public Component {
private:
    void FirstFrame() override;
};
