#pragma once

#include <string>

#include "base/Result.h"

/// The one window, with the graphics context that belongs to it. A program without a window never opens it.
class Window {
public:
    /// Resizable, and shrunk to fit the display while keeping its shape. Fails where there is no display.
    /// Must come before anything is drawn.
    static Status Open(const std::string& title, int width, int height);
    static bool IsOpen();
    /// For good: what the program still does before it ends needs no audience.
    static void Hide();

    /// In pixels, of which a dense display has more than the size asked for.
    static int PixelWidth();
    static int PixelHeight();

    /// Hands what has happened to Input, Screen and Application.
    static void PollEvents();
    /// True once after the desktop has lost the window's picture.
    static bool TakeExposure();
    static void SwapBuffers();
    /// The display no longer goes to sleep while nobody touches it.
    static void KeepScreenAwake();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
};
