/*
 * Turns SDL events into the program's input events. `Translate` chooses by event type. Mouse
 * positions are first divided by the window size, while finger positions already arrive as
 * fractions; both then go through `ScreenPoint`, which flips the vertical axis and scales to the
 * current `Screen` size. Only fingers need state between events: `fingers_` gives each system id a
 * small index that stays the same until the finger is lifted.
 */
#include "engine/platform/WindowInput.h"

#include <SDL.h>

#include <algorithm>

#include "engine/platform/Screen.h"

namespace {

using Action = PointerInput::Action;

constexpr std::pair<SDL_Keycode, Key> kNamedKeys[] = {
    {SDLK_LEFT, Key::Left},     {SDLK_RIGHT, Key::Right},       {SDLK_UP, Key::Up},
    {SDLK_DOWN, Key::Down},     {SDLK_HOME, Key::Home},         {SDLK_END, Key::End},
    {SDLK_PAGEUP, Key::PageUp}, {SDLK_PAGEDOWN, Key::PageDown}, {SDLK_BACKSPACE, Key::Backspace},
    {SDLK_DELETE, Key::Delete}, {SDLK_RETURN, Key::Return},     {SDLK_KP_ENTER, Key::Return},
    {SDLK_TAB, Key::Tab},       {SDLK_SPACE, Key::Space},       {SDLK_ESCAPE, Key::Escape},
    {SDLK_LSHIFT, Key::Shift},  {SDLK_RSHIFT, Key::Shift},      {SDLK_LCTRL, Key::Control},
    {SDLK_RCTRL, Key::Control}, {SDLK_LALT, Key::Alt},          {SDLK_RALT, Key::Alt},
};

// Relies on the order of `Key`: letters, digits and function keys must each stay consecutive.
// Three steps after `A` is `D`.
Key After(Key first, int steps) { return static_cast<Key>(static_cast<int>(first) + steps); }

Key KeyOf(SDL_Keycode code) {
    if (code >= SDLK_a && code <= SDLK_z) return After(Key::A, code - SDLK_a);
    if (code >= SDLK_0 && code <= SDLK_9) return After(Key::Digit0, code - SDLK_0);
    if (code >= SDLK_F1 && code <= SDLK_F12) return After(Key::F1, code - SDLK_F1);
    const auto* named = std::ranges::find(kNamedKeys, code, &std::pair<SDL_Keycode, Key>::first);
    return named == std::end(kNamedKeys) ? Key::None : named->second;
}

/// Converts a position in the window to a screen point. `across` and `down` are fractions of the window's size, from
/// its top left corner.
Vector2 ScreenPoint(float across, float down) { return Scale({across, 1 - down}, Screen::Size()); }

PointerInput Mouse(Action action, int x, int y, Vector2 windowSize) {
    // At least 1 x 1, so an empty window causes no division by zero.
    const Vector2 size = Max(windowSize, {1, 1});
    // Half a unit moves the point to the centre of its cell. In a window 100 units high, y = 0
    // gives 0.005 from the top, so 0.995 from the bottom.
    return {action, ScreenPoint((static_cast<float>(x) + 0.5f) / size.x, (static_cast<float>(y) + 0.5f) / size.y)};
}

}  // namespace

std::optional<InputEvent> WindowInput::Translate(const SDL_Event& event, Vector2 windowSize) {
    switch (event.type) {
        case SDL_MOUSEMOTION: return Mouse(Action::Move, event.motion.x, event.motion.y, windowSize);
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_MIDDLE)
                return KeyInput{Key::MiddleButton, event.button.state == SDL_PRESSED};
            if (event.button.button != SDL_BUTTON_LEFT) return std::nullopt;
            return Mouse(event.button.state == SDL_PRESSED ? Action::Press : Action::Release, event.button.x,
                         event.button.y, windowSize);
        case SDL_MOUSEWHEEL: return WheelInput{{event.wheel.preciseX, event.wheel.preciseY}};
        case SDL_FINGERDOWN: return Finger(event, Action::Press);
        case SDL_FINGERMOTION: return Finger(event, Action::Move);
        case SDL_FINGERUP: return Finger(event, Action::Release);
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            if (const Key key = KeyOf(event.key.keysym.sym); key != Key::None) {
                // SDL repeats the key-down event while a key is held, and the repeats pass through
                // as further presses.
                return KeyInput{key, event.key.state == SDL_PRESSED};
            }
            return std::nullopt;
        case SDL_TEXTINPUT: return TextInput{event.text.text};
        default: return std::nullopt;
    }
}

PointerInput WindowInput::Finger(const SDL_Event& event, Action action) {
    // Looks for the finger's own slot, then for a free one, and finally adds one. If ids 7 and 9
    // hold slots 0 and 1 and 7 is lifted, 9 keeps slot 1 and the next new finger gets slot 0.
    auto place = std::ranges::find(fingers_, std::optional<int64_t>(event.tfinger.fingerId));
    if (place == fingers_.end()) place = std::ranges::find(fingers_, std::optional<int64_t>());
    // Growing the vector invalidates old iterators, so the returned one is used.
    if (place == fingers_.end()) place = fingers_.emplace(place);
    *place = event.tfinger.fingerId;
    // Empties the slot but does not erase it, because erasing would shift the indexes of the other
    // fingers.
    if (action == Action::Release) place->reset();
    return {action, ScreenPoint(event.tfinger.x, event.tfinger.y), static_cast<int>(place - fingers_.begin())};
}
