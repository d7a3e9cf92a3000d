#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/platform/InputEvent.h"

union SDL_Event;

/// Turns the window system's events into ours.
class WindowInput {
public:
    /// `windowSize` is in the units of the mouse. Nothing for an event that is no input.
    std::optional<InputEvent> Translate(const SDL_Event& event, Vector2 windowSize);

private:
    PointerInput Finger(const SDL_Event& event, PointerInput::Action action);

    /// The system's ids of the fingers that are down, at the positions that are ours.
    std::vector<std::optional<int64_t>> fingers_;
};
