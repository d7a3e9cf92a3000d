#pragma once

#include "engine/platform/ScreenDevice.h"

/// A desktop covers nothing of its screen. To try how a phone would look, these settings (floats, as shares of the
/// screen from 0 to 1) imitate one: "Screen.InsetTop", "Screen.InsetBottom", "Screen.InsetLeft", "Screen.InsetRight"
/// and "Screen.KeyboardHeight".
class DesktopScreen : public ScreenDevice {
public:
    Rect SafeArea(Vector2 screenSize) const override;
    std::optional<int> VisibleHeight(int screenHeight) const override;
    void SetTyping(bool typing) override { typing_ = typing; }
    bool IsKeyboardOpen() const override;

private:
    bool typing_ = false;
};
