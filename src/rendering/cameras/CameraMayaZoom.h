#pragma once

#include "engine/maths/Vector3.h"

/// Settings for zooming a camera with the mouse.
class CameraMayaZoom {
public:
    Vector3 prevMousePosition;
    float desktopZoomRate = 0.01f;

    /// Intentionally empty: no camera uses this zoom.
    void Zoom() {}
};
