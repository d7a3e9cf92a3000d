#pragma once

#include <memory>

#include "engine/platform/ScreenDevice.h"

/// The surface that the game draws on, in pixels from the bottom left. It is 720 x 1280 until a window says otherwise.
class Screen {
public:
    static constexpr int kMaxSide = 8192;

    /// 0 in a window that was squeezed flat.
    static int Width();
    /// 0 in a window that was squeezed flat.
    static int Height();
    static Vector2 Size();

    /// The window, or a test, tells how many pixels there are.
    static void SetNativeSize(int width, int height);
    /// Draws with no more than `pixels` along the shorter side and stretches them, whatever size the window has or
    /// gets.
    static void LimitShorterSide(int pixels);

    /// The part that no notch or system bar covers.
    static Rect SafeArea();
    /// The height that a touch keyboard leaves visible; the whole height when the device cannot tell.
    static int VisibleHeight();

    static ScreenDevice& Device();
    static void SetDevice(std::unique_ptr<ScreenDevice> device);
};
