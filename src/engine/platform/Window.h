#pragma once

#include <string>

#include "base/Result.h"

/// The program's window and its graphics context. Stays closed if the program draws off-screen.
class Window {
public:
    /// Opens a resizable window. If the display is too small for it, reduces the window and keeps its aspect ratio.
    /// Fails if there is no display or no OpenGL 3.3. Must be called before anything is drawn.
    static Status Open(const std::string& title, int width, int height);
    static bool IsOpen();
    static void Hide();

    /// In pixels. On a high-density display, the window has more pixels than the size passed to `Open`.
    static int PixelWidth();
    static int PixelHeight();

    /// Passes the window's events to Input, Screen and Application.
    static void PollEvents();
    /// Returns true if the window was opened, resized or uncovered since the last call. Its picture must then be drawn
    /// again.
    static bool TakeExposure();
    static void SwapBuffers();
    static void KeepScreenAwake();

    static std::string Clipboard();
    static void SetClipboard(const std::string& text);
};
