/*
 * Turns the touches of a frame into calls of gesture listeners, with one small state machine per
 * gesture. `Update` asks the groups in order and stops at the first one that calls its listeners.
 * A recognised gesture goes from `Starting` to `Running`. When it is no longer recognised, it
 * becomes `Ending`, and its listeners hear of that on its next turn.
 */
#include "map/touch/GestureManager.h"

#include <array>
#include <memory>

#include "base/Immortal.h"
#include "engine/object/CallbackList.h"

namespace Qelt::Map {

namespace {

struct GestureGroup {
    std::unique_ptr<Gesture> gesture;
    CallbackList<Gesture&> listeners;
};

struct Recogniser {
    bool enabled = true;
    /// True from a frame with several touches until the next press of a single finger.
    bool ignoresTouches = false;
    /// Indexed by `GestureType`.
    std::array<GestureGroup, 3> groups{{{std::make_unique<OneFingerTapGesture>()},
                                        {std::make_unique<LongTapGesture>()},
                                        {std::make_unique<DoubleClickGesture>()}}};
};
Immortal<Recogniser> gRecogniser;

/// Returns true if the gesture's listeners were called.
bool UpdateGestureGroup(GestureGroup& group, std::span<ITouch* const> touches) {
    using enum GestureState;
    Gesture& gesture = *group.gesture;
    // A gesture in `Ending` skips its `Update`, since its listeners must still be called once with
    // that state.
    if (gesture.state != Ending && !(touches.size() == 1 && gesture.Update(*touches.front()))) {
        if (gesture.state == Running) {
            gesture.state = Ending;
        } else {
            GestureManager::ResetGesture(gesture);
        }
        return false;
    }
    if (gesture.state == Invalid) gesture.state = Starting;
    group.listeners.Invoke(gesture);
    if (gesture.state == Ending) {
        GestureManager::ResetGesture(gesture);
    } else {
        gesture.state = Running;
    }
    GestureManager::CancelOtherGestures(gesture);
    return true;
}

}  // namespace

CallbackList<Gesture&>& GestureManager::GetGestureCallbacks(GestureType gestureType) {
    return gRecogniser->groups.at(static_cast<size_t>(gestureType)).listeners;
}

void GestureManager::RegisterGestureListener(GestureType gestureType, Listener listener) {
    if (!GetGestureCallbacks(gestureType).Contains(listener)) GetGestureCallbacks(gestureType).Add(std::move(listener));
}

void GestureManager::UnregisterGestureListener(GestureType gestureType, const Listener& listener) {
    GetGestureCallbacks(gestureType).Remove(listener);
}

void GestureManager::Update(std::span<ITouch* const> touches) {
    if (!gRecogniser->enabled) return;
    // The fingers of a pinch are rarely lifted in the same frame. The release of the last finger is not a tap.
    if (touches.size() != 1 || touches.front()->state == TouchState::Touch)
        gRecogniser->ignoresTouches = touches.size() > 1;
    // An empty span lets a running gesture end normally. If a second finger lands during a long
    // tap, this frame sets `Ending` and the next one reports it.
    if (gRecogniser->ignoresTouches) touches = {};
    for (GestureGroup& group : gRecogniser->groups) {
        // Groups after the one that returns true do not see the touches of this frame.
        if (!group.listeners.IsEmpty() && UpdateGestureGroup(group, touches)) return;
    }
}

void GestureManager::SetEnable(bool enable) { gRecogniser->enabled = enable; }

void GestureManager::ResetGesture(Gesture& gesture) {
    gesture.state = GestureState::Invalid;
    gesture.Reset();
}

void GestureManager::CancelOtherGestures(const Gesture& delivered) {
    for (auto& [gesture, listeners] : gRecogniser->groups) {
        // Only gestures in progress hear `Cancelled`. With listeners for both, a finger lifted
        // after 0.3 seconds is recognised as a tap while the long tap is still `Running`, so the
        // long tap is cancelled instead of ending.
        if (gesture.get() == &delivered || gesture->state == GestureState::Invalid) continue;
        gesture->state = GestureState::Cancelled;
        listeners.Invoke(*gesture);
        ResetGesture(*gesture);
    }
}

}  // namespace Qelt::Map
