#pragma once

#include <string>
#include <variant>

#include "base/Enum.h"
#include "engine/maths/Vector2.h"

// clang-format off
/// The middle mouse button is treated as a key, not as a finger.
DESCRIBED_ENUM(Key,
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Left, Right, Up, Down, Home, End, PageUp, PageDown,
    Backspace, Delete, Return, Tab, Space, Escape, Shift, Control, Alt,
    MiddleButton);
// clang-format on

/// An event of a finger or the mouse, at a screen point.
struct PointerInput {
    enum class Action { Press, Move, Release };

    Action action = Action::Move;
    Vector2 position;
    /// The mouse is finger 0.
    int fingerId = 0;
};

struct WheelInput {
    /// In notches. Positive y means away from the user.
    Vector2 turn;
};

/// Sent when a key is pressed or released, and repeatedly while it is held.
struct KeyInput {
    Key key = Key::None;
    bool pressed = true;
};

struct TextInput {
    /// Complete characters in UTF-8.
    std::string text;
};

/// Sent when the window loses the focus. Cancels all touches and releases all keys, because the window does not receive
/// their release events.
struct FocusLoss {};

using InputEvent = std::variant<PointerInput, WheelInput, KeyInput, TextInput, FocusLoss>;
