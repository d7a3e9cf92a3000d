/*
 * Feeds each frame's touches and wheel movement to the user interface. Every accepted touch gets a
 * `Pointer`, stored under its finger, which receives the later phases until the touch is over.
 * Wheel events need no stored state and go directly to the graphic under the mouse.
 */
#include "engine/ui/pointer/PointerSystem.h"

#include <map>

#include "base/Immortal.h"
#include "engine/platform/Input.h"
#include "engine/ui/pointer/LastClick.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/ui/pointer/UiEvents.h"
#include "engine/ui/pointer/UiHits.h"

REGISTER_TYPE(PointerSystem);

namespace {

struct Pointers {
    // A count, not a flag, so that disabling one of two systems leaves the other in effect.
    int runningSystems = 0;
    std::map<int, Pointer> byFinger;
};
Immortal<Pointers> gPointers;

void Follow(const Touch& touch) {
    std::map<int, Pointer>& pointers = gPointers->byFinger;
    if (touch.phase == TouchPhase::Began) {
        // A blocked touch gets no entry, so its later phases are ignored below.
        if (LastClick::BlocksTouchAt(touch.position)) return;
        return pointers.insert_or_assign(touch.fingerId, Pointer(touch.fingerId)).first->second.Press(touch.position);
    }
    const auto found = pointers.find(touch.fingerId);
    if (found == pointers.end()) return;
    Pointer& pointer = found->second;
    if (touch.phase == TouchPhase::Canceled) {
        pointer.Cancel();
    } else {
        // The final position must be applied first, because `Release` decides by the object that
        // `Move` found.
        pointer.Move(touch.position);
        if (touch.phase == TouchPhase::Ended) pointer.Release();
    }
    if (touch.IsOver()) pointers.erase(found);
}

void TurnWheel() {
    PointerEvent event;
    event.wheel = Input::Wheel();
    event.position = Input::MousePosition();
    event.over = UiHits::FrontMost(event.position).object;
    UiEvents::SendUpwards(event.over, &WheelHandler::WhenWheelTurned, event);
}

}  // namespace

void PointerSystem::Dispatch() {
    Pointers& pointers = *gPointers;
    if (pointers.runningSystems == 0) {
        for (auto& [finger, pointer] : pointers.byFinger) pointer.Cancel();
        return pointers.byFinger.clear();
    }
    // Each touch has its own guard, so that an exception in one does not stop the others.
    for (const Touch& touch : Input::Touches()) Guard([&] { Follow(touch); });
    if (Input::Wheel() != Vector2::Zero()) Guard(TurnWheel);
}

void PointerSystem::CancelPressOn(const SceneObject& object) {
    for (auto& [finger, pointer] : gPointers->byFinger) pointer.CancelPressOn(object);
}

void PointerSystem::WhenEnabled() { ++gPointers->runningSystems; }
void PointerSystem::WhenDisabled() { --gPointers->runningSystems; }
