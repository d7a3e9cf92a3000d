#pragma once

#include <span>
#include <string>

#include "engine/platform/InputEvent.h"

enum class TouchPhase { Began, Moved, Stationary, Ended, Canceled };

struct Touch {
    int fingerId = 0;
    Vector2 position;
    /// Movement since the last frame.
    Vector2 delta;
    TouchPhase phase = TouchPhase::Began;

    bool IsOver() const { return phase == TouchPhase::Ended || phase == TouchPhase::Canceled; }
};

/// A pressed key with the state of Shift and Control, or a typed text. A key that is held is reported repeatedly.
struct Keystroke {
    Key key = Key::None;
    std::string text;
    bool shift = false;
    bool control = false;
};

/// The state of touches, mouse and keyboard at the start of this frame. Positions are screen points.
class Input {
public:
    /// Ordered by the time of the press. The mouse is finger 0 while its left button is pressed. Even a very short
    /// touch has the phase `Began` in one frame and `Ended` or `Canceled` in a later one.
    static std::span<const Touch> Touches();
    /// The last position of finger 0, pressed or not.
    static Vector2 MousePosition();
    static Vector2 Wheel();

    static bool IsHeld(Key key);
    /// While an input field has the focus, returns false for every key except the middle mouse button.
    static bool WentDown(Key key);
    /// Called when an input field gets or loses the focus.
    static void SetTyping(bool typing);
    /// The keys and texts of this frame, in order.
    static std::span<const Keystroke> Keystrokes();

    /// Uses the desktop's clipboard if there is a window, otherwise an internal one.
    static std::string Clipboard();
    static void SetClipboard(const std::string& text);

    /// Queues an event for `BeginFrame`.
    static void Post(InputEvent event);
    /// Processes the queued events, up to the first one that must wait for the next frame. Called by the frame loop.
    static void BeginFrame();
};
