#pragma once

#include <optional>

#include "engine/maths/Rect.h"
#include "engine/maths/Vector2.h"

/// What a device puts over its screen: notches, system bars and the touch keyboard.
class ScreenDevice {
public:
    virtual ~ScreenDevice() = default;

    virtual Rect SafeArea(Vector2 screenSize) const = 0;
    /// The height above the touch keyboard, or nothing when it cannot be measured.
    virtual std::optional<int> VisibleHeight(int screenHeight) const = 0;

    /// An input field gained or lost the focus.
    virtual void SetTyping(bool typing) = 0;
    virtual bool IsKeyboardOpen() const = 0;
    /// Tells an open keyboard what is selected, in UTF-16 units.
    virtual void SetKeyboardSelection(int /*start*/, int /*length*/) {}
};
