/*
 * Queues input events and turns them, once per frame, into the state that the getters report.
 * `Post` only appends. `BeginFrame` clears what belonged to the last frame, then offers the events
 * in order to the `Take` overload for their type, and stops at the first one that returns false.
 * That event and those behind it stay queued, so their order is kept.
 */
#include "engine/platform/Input.h"

#include <algorithm>
#include <deque>
#include <set>
#include <vector>

#include "base/Immortal.h"
#include "engine/platform/Window.h"

namespace {

class InputState {
public:
    std::deque<InputEvent> queue;
    std::vector<Touch> touches;
    Vector2 mousePosition;
    Vector2 wheel;
    std::set<Key> held;
    std::set<Key> wentDown;
    std::vector<Keystroke> keystrokes;
    bool isTyping = false;
    std::string clipboard;

    void ForgetLastFrame() {
        // A finished touch stays listed for one frame so that readers can see its end. It must go
        // before a new press of the same finger is taken.
        std::erase_if(touches, [](const Touch& touch) { return touch.IsOver(); });
        for (Touch& touch : touches) {
            touch.phase = TouchPhase::Stationary;
            touch.delta = {};
        }
        wheel = {};
        wentDown.clear();
        keystrokes.clear();
    }

    /// Returns false if the event must wait for the next frame, because this frame reports the beginning or the end of
    /// the touch.
    bool Take(const PointerInput& pointer) {
        const auto touch = std::ranges::find(touches, pointer.fingerId, &Touch::fingerId);
        if (touch == touches.end()) {
            // A move or release without a known touch starts none, but for finger 0 it still
            // updates the mouse position.
            if (pointer.action == PointerInput::Action::Press) touches.push_back({pointer.fingerId, pointer.position});
        } else if (touch->phase == TouchPhase::Began || touch->IsOver()) {
            // If a press and its release arrive together, this frame reports `Began`, the release
            // waits, and the next frame reports `Ended`.
            return false;
        } else {
            Continue(*touch, pointer);
        }
        if (pointer.fingerId == 0) mousePosition = pointer.position;
        return true;
    }

    bool Take(const WheelInput& input) {
        wheel += input.turn;
        return true;
    }

    bool Take(const KeyInput& input) {
        if (!input.pressed) {
            held.erase(input.key);
            return true;
        }
        // `insert` reports false for a key that is already held, so its repeats add keystrokes but
        // no new entry in `wentDown`.
        if (held.insert(input.key).second) wentDown.insert(input.key);
        keystrokes.push_back({input.key, "", held.contains(Key::Shift), held.contains(Key::Control)});
        return true;
    }

    bool Take(const TextInput& input) {
        keystrokes.push_back({Key::None, input.text});
        return true;
    }

    bool Take(const FocusLoss&) {
        // A touch must be seen as `Began` before it is cancelled, so the whole event waits,
        // including the release of the keys.
        if (std::ranges::count(touches, TouchPhase::Began, &Touch::phase) > 0) return false;
        for (Touch& touch : touches) {
            if (!touch.IsOver()) touch.phase = TouchPhase::Canceled;
        }
        held.clear();
        return true;
    }

private:
    static void Continue(Touch& touch, const PointerInput& pointer) {
        if (pointer.position != touch.position) touch.phase = TouchPhase::Moved;
        // Replaces `Moved` if the finger is released at a new place. The last movement still
        // counts in `delta`, which sums all moves of the frame: x from 10 to 13 to 18 gives 8.
        if (pointer.action == PointerInput::Action::Release) touch.phase = TouchPhase::Ended;
        touch.delta += pointer.position - touch.position;
        touch.position = pointer.position;
    }
};

Immortal<InputState> gInput;

}  // namespace

std::span<const Touch> Input::Touches() { return gInput->touches; }

Vector2 Input::MousePosition() { return gInput->mousePosition; }

Vector2 Input::Wheel() { return gInput->wheel; }

bool Input::IsHeld(Key key) { return gInput->held.contains(key); }

bool Input::WentDown(Key key) {
    return gInput->wentDown.contains(key) && (!gInput->isTyping || key == Key::MiddleButton);
}

void Input::SetTyping(bool typing) { gInput->isTyping = typing; }

std::span<const Keystroke> Input::Keystrokes() { return gInput->keystrokes; }

std::string Input::Clipboard() { return Window::IsOpen() ? Window::Clipboard() : gInput->clipboard; }

void Input::SetClipboard(const std::string& text) {
    if (Window::IsOpen()) Window::SetClipboard(text);
    gInput->clipboard = text;
}

void Input::Post(InputEvent event) { gInput->queue.push_back(std::move(event)); }

void Input::BeginFrame() {
    InputState& state = *gInput;
    state.ForgetLastFrame();
    const auto take = [&](const auto& event) { return state.Take(event); };
    while (!state.queue.empty() && std::visit(take, state.queue.front())) state.queue.pop_front();
}
