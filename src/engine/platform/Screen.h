#pragma once

#include <memory>

#include "engine/platform/ScreenDevice.h"

/// The drawing surface. Positions are in pixels from the bottom left corner. The default size is 720 x 1280.
class Screen {
public:
    static constexpr int kMaxSide = 8192;

    /// The width and height may be 0, so check them before a division.
    static int Width();
    static int Height();
    static Vector2 Size();

    /// Sets the size in pixels before the reduction by `LimitShorterSide`.
    static void SetNativeSize(int width, int height);
    /// Limits the shorter side of the drawing surface to `pixels`. The picture is scaled up to the window. The limit
    /// also applies after the window is resized.
    static void LimitShorterSide(int pixels);

    /// The part that is not covered by notches and system bars.
    static Rect SafeArea();
    /// The height of the area above the touch keyboard, or the full height if the device does not report it.
    static int VisibleHeight();

    static ScreenDevice& Device();
    static void SetDevice(std::unique_ptr<ScreenDevice> device);
};
