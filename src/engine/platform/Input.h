#pragma once

#include <span>
#include <string>

#include "engine/platform/InputEvent.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int fingerId = 0;
    Vector2 position;
    /// Since the frame before.
    Vector2 delta;
    TouchPhase phase = TouchPhase::Began;

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

/// One step of typing: either a key (repeats included) with the modifiers held at that moment, or a text.
struct Keystroke {
    Key key = Key::None;
    std::string text;
    bool shift = false;
    bool control = false;
};

/// Fingers, mouse and keyboard as they stood at the start of this frame. Positions are screen points.
class Input {
public:
    /// In the order in which they began. The mouse is finger 0 while its left button is down. Every touch is seen
    /// as Began in one frame and as over in a later one, however quick the tap.
    static std::span<const Touch> Touches();
    /// Where finger 0 was last, pressed or not.
    static Vector2 MousePosition();
    static Vector2 Wheel();

    static bool IsHeld(Key key);
    /// While a text field has the typing, only the mouse's button counts.
    static bool WentDown(Key key);
    /// A text field takes the typing, or gives it back.
    static void SetTyping(bool typing);
    /// This frame's typing, in order.
    static std::span<const Keystroke> Keystrokes();

    /// The desktop's while there is a window, otherwise one of our own.
    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    /// Queues an event for the next frame: from the window, a script or a test.
    static void Post(InputEvent event);
    /// Takes the queued events in; the frame loop calls it first.
    static void BeginFrame();
};
