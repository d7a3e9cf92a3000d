#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

/// Reports what covers the screen of a device: notches, system bars and the touch keyboard. This base class is used on
/// a desktop, where nothing covers the screen.
class ScreenDevice {
public:
    virtual ~ScreenDevice() = default;

    virtual Rect SafeArea(Vector2 screenSize) const { return Rect::FromMinSize({}, screenSize); }
    /// The height of the area above the touch keyboard. Returns nothing if it is unknown.
    virtual std::optional<int> VisibleHeight(int screenHeight) const { return screenHeight; }

    /// Called when an input field gets or loses the focus.
    virtual void SetTyping(bool /*typing*/) {}
    virtual bool IsKeyboardOpen() const { return false; }
    /// Sets the selection of the touch keyboard, in UTF-16 units.
    virtual void SetKeyboardSelection(int /*start*/, int /*length*/) {}
};
