#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

/// Reports what covers the screen of a device: notches, system bars and the touch keyboard.
class ScreenDevice {
public:
    virtual ~ScreenDevice() = default;

    virtual Rect SafeArea(Vector2 screenSize) const = 0;
    /// The height above the touch keyboard; nothing if it is unknown.
    virtual std::optional<int> VisibleHeight(int screenHeight) const = 0;

    /// Called when an input field gets or loses the focus.
    virtual void SetTyping(bool typing) = 0;
    virtual bool IsKeyboardOpen() const = 0;
    /// Sets the selection of the touch keyboard, in UTF-16 units.
    virtual void SetKeyboardSelection(int /*start*/, int /*length*/) {}
};
