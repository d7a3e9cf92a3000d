/*
 * Turns touches that begin away from the UI into gesture events. `Dispatch` stores the start of
 * such a touch by finger, passes its later states to `RaiseGestures`, and forgets it when it is
 * over.
 */
#include "engine/platform/Gestures.h"

#include <array>
#include <map>

#include "base/Immortal.h"
#include "engine/platform/Input.h"
#include "engine/ui/pointer/LastClick.h"
#include "engine/ui/pointer/UiHits.h"

namespace {

/// A touch that creates gestures.
struct WorldTouch {
    Vector2 start;
    bool isDragged = false;
};

struct GestureState {
    // The size relies on `TouchUp` being the last kind, as `at` throws for an index beyond it.
    std::array<CallbackList<const Gesture&>, static_cast<size_t>(Gestures::Kind::TouchUp) + 1> listeners;
    std::map<int, WorldTouch> byFinger;
};
Immortal<GestureState> gGestures;

void RaiseGestures(const Touch& touch, WorldTouch& followed) {
    using enum Gestures::Kind;
    const Gesture gesture{touch.fingerId, touch.position, followed.start, touch.delta,
                          touch.phase == TouchPhase::Canceled};
    const auto raise = [&](Gestures::Kind kind) { Gestures::On(kind).Invoke(gesture); };

    if (touch.phase == TouchPhase::Began) raise(TouchStart);
    raise(TouchDown);
    // The flag is never reset during a touch, so a finger that returns to its start still ends a
    // drag and does not tap.
    if (!followed.isDragged && Distance(touch.position, followed.start) >= Gestures::kDragThreshold) {
        followed.isDragged = true;
        raise(DragStart);
    }
    if (followed.isDragged) raise(Drag);
    if (!touch.IsOver()) return;
    if (followed.isDragged)
        raise(DragEnd);
    else if (!gesture.cancelled)
        raise(SimpleTap);
    raise(TouchUp);
}

}  // namespace

CallbackList<const Gesture&>& Gestures::On(Kind kind) { return gGestures->listeners.at(static_cast<size_t>(kind)); }

void Gestures::Dispatch() {
    std::map<int, WorldTouch>& byFinger = gGestures->byFinger;
    for (const Touch& touch : Input::Touches()) {
        // This is decided only when the touch begins. One that starts on the UI raises nothing,
        // even after sliding off.
        if (touch.phase == TouchPhase::Began && !UiHits::FrontMost(touch.position).object &&
            !LastClick::BlocksTouchAt(touch.position))
            byFinger[touch.fingerId] = {touch.position};
        const auto followed = byFinger.find(touch.fingerId);
        if (followed == byFinger.end()) continue;
        RaiseGestures(touch, followed->second);
        if (touch.IsOver()) byFinger.erase(followed);
    }
}
