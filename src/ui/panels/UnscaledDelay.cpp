/*
 * Runs a callback from a scheduled task that checks the unscaled clock once per frame.
 */
#include "ui/panels/UnscaledDelay.h"

#include "engine/loop/Time.h"
#include "engine/tasks/Scheduler.h"

namespace UI {
namespace {

Task CallAtUnscaled(double moment, Callback<> action) {
    // Waits before testing, so even zero seconds delays the call by a frame.
    do {
        co_await Wait::NextFrame();
    } while (Time::UnscaledSeconds() < moment);
    action();
}

}  // namespace

TaskHandle CallAfterUnscaled(float seconds, Callback<> action) {
    return Scheduler::Start(CallAtUnscaled(Time::UnscaledSeconds() + seconds, std::move(action)));
}

}  // namespace UI
