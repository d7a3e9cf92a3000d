#include "engine/ui/pointer/LastClick.h"

#include <algorithm>

#include "base/Immortal.h"
#include "engine/loop/Time.h"
#include "engine/platform/Screen.h"
#include "engine/ui/pointer/Pointer.h"
#include "engine/ui/pointer/UiEvents.h"

namespace {

constexpr double kDoubleTapSeconds = 0.4;
/// The maximum distance between the two taps, as a fraction of the screen's shorter side.
constexpr float kDoubleTapReach = 0.12f;
/// The player may see the effect of a click only after this many frames. In slow frames, this can take longer than
/// `kDoubleTapSeconds`.
constexpr int kFramesUntilSeen = 2;

struct Click {
    int64_t frame = -1;
    double time = 0;
    Vector2 position;
    Ref<SceneObject> clicked;
};
Immortal<Click> gLastClick;

}  // namespace

bool LastClick::AcceptClick(Ref<SceneObject> clicked, Vector2 position) {
    Click& last = *gLastClick;
    if (last.frame == Time::FrameNumber()) return false;
    last = {Time::FrameNumber(), Time::UnscaledSeconds(), position, clicked};
    return true;
}

bool LastClick::BlocksTouchAt(Vector2 position) {
    const auto& [frame, time, place, clicked] = *gLastClick;
    const float reach = kDoubleTapReach * std::min(Screen::Size().x, Screen::Size().y);
    if (frame < 0 || Distance(position, place) > reach) return false;
    if (Time::FrameNumber() > frame + kFramesUntilSeen && Time::UnscaledSeconds() - time >= kDoubleTapSeconds)
        return false;
    return !clicked || UiEvents::NearestWith<ClickHandler>(Pointer::TargetAt(place).object) != clicked;
}
