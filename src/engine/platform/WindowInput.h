#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/platform/InputEvent.h"

union SDL_Event;

/// Converts the window system's events to `InputEvent`s.
class WindowInput {
public:
    /// `windowSize` is in the same units as mouse positions. Returns nothing if the event is not an input, and for
    /// unknown keys and buttons.
    std::optional<InputEvent> Translate(const SDL_Event& event, Vector2 windowSize);

private:
    PointerInput Finger(const SDL_Event& event, PointerInput::Action action);

    /// The system's ids of the fingers that touch the screen. The index is our finger id.
    std::vector<std::optional<int64_t>> fingers_;
};
