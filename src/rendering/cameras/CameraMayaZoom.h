#pragma once

#include "engine/maths/Vector3.h"

/// Settings for zooming a camera with the mouse.
class CameraMayaZoom {
public:
    Vector3 prevMousePosition;
    float desktopZoomRate = 0.01f;

    /// Empty on purpose: no camera zooms this way.
    void Zoom() {}
};
