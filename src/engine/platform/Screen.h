#pragma once

#include <memory>

#include "engine/platform/ScreenDevice.h"

/// The drawing surface, in pixels from the bottom left. By default 720 x 1280.
class Screen {
public:
    static constexpr int kMaxSide = 8192;

    /// May be 0 if the window is too small.
    static int Width();
    /// May be 0 if the window is too small.
    static int Height();
    static Vector2 Size();

    /// Sets the size in pixels, to which `LimitShorterSide` is then applied.
    static void SetNativeSize(int width, int height);
    /// Limits the shorter side of the drawing surface to `pixels`. The picture is scaled up to the window. The limit
    /// stays in force when the window is resized.
    static void LimitShorterSide(int pixels);

    /// The part that is not covered by notches and system bars.
    static Rect SafeArea();
    /// The height of the area above the touch keyboard, or the full height if the device does not report it.
    static int VisibleHeight();

    static ScreenDevice& Device();
    static void SetDevice(std::unique_ptr<ScreenDevice> device);
};
