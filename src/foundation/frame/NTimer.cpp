/*
 * Counts game time for countdowns and repeating timers and calls their callbacks when they are
 * due. `FixedUpdate` advances the timers in `live`, while new and destroyed timers wait in `toAdd`
 * and `toRemove` until `LateUpdate` applies both queues. Callbacks can therefore create or destroy
 * timers without changing the map that is being walked. `DeInit` empties the tables at once, so
 * the loop compares a counter after each callback and stops if it has changed.
 */
#include "foundation/frame/NTimer.h"

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Immortal.h"
#include "base/OrderedMap.h"
#include "foundation/frame/FrameUpdateMgr.h"
#include "foundation/utilities/SCommon.h"

namespace Qelt {
namespace {

constexpr std::string_view kTimerFormatter =
    "\r\n"
    "            -----------------------------\r\n"
    "            [ID]            {0}\r\n"
    "            [Time]          {1}\r\n"
    "            [End Time]      {2}\r\n"
    "            [Interval]      {3}\r\n"
    "            [Interval Time] {4}\r\n"
    "            [Callback]      {5}\r\n"
    "            [Is Repeat]     {6}\r\n"
    "            [Active]        {7}\r\n"
    "            -----------------------------\r\n"
    "        ";

struct TimerTables {
    using Timers = OrderedMap<const NTimer::Timer*, std::shared_ptr<NTimer::Timer>>;

    Timers live;
    Timers toAdd;
    Timers toRemove;
    bool inited = false;
    /// The number of `Init` calls. Each call registers the handlers with a new name. `FrameUpdateMgr` applies removals
    /// after additions, so it would remove a reused name.
    int starts = 0;
    int clearings = 0;

    void Clear() {
        ++clearings;
        toRemove.Clear();
        toAdd.Clear();
        live.Clear();
    }
};

Immortal<TimerTables> gTimerTables;

/// True if only the timer table still refers to the timer, and the timer will never call a callback.
bool IsAbandoned(const std::shared_ptr<NTimer::Timer>& timer) {
    // A timer waiting in `toRemove` has a second reference there, so it is not destroyed twice. An
    // active timer without a callback counts as abandoned, because nobody is left to poll it.
    return timer.use_count() == 1 && !(timer->Active() && timer->CallBack());
}

std::string HandlerName() { return gTimerTables->starts > 1 ? Format("NTimer{0}", gTimerTables->starts) : "NTimer"; }

void UnregisterHandlers() {
    FrameUpdateMgr::UnregisterLateUpdate(HandlerName());
    FrameUpdateMgr::UnregisterFixedUpdate(HandlerName());
}

}  // namespace

void NTimer::Init() {
    // A repeated `Init` keeps the timers and only changes the handler name. The old name must be
    // unregistered before `starts` grows, because `HandlerName` is computed from it. The first
    // `Init`, or one after `DeInit`, drops timers created before it.
    if (std::exchange(gTimerTables->inited, true))
        UnregisterHandlers();
    else
        gTimerTables->Clear();
    ++gTimerTables->starts;
    FrameUpdateMgr::RegisterFixedUpdate(HandlerName(), FixedUpdate);
    FrameUpdateMgr::RegisterLateUpdate(HandlerName(), LateUpdate);
}

void NTimer::DeInit() {
    UnregisterHandlers();
    gTimerTables->Clear();
    gTimerTables->inited = false;
}

std::shared_ptr<NTimer::Timer> NTimer::New() {
    const std::shared_ptr<Timer> timer(new Timer());
    gTimerTables->toAdd.Add(timer.get(), timer);
    return timer;
}

std::shared_ptr<NTimer::Timer> NTimer::CountDown(float second, Callback<> callback) {
    const std::shared_ptr<Timer> timer = New();
    timer->StartCountdown(second, std::move(callback));
    return timer;
}

void NTimer::FixedUpdate(float deltaTime) {
    TimerTables& tables = *gTimerTables;
    const int clearings = tables.clearings;
    for (const auto& [address, timer] : tables.live) {
        if (IsAbandoned(timer)) timer->Destroy();
        if (!timer->Active()) continue;

        // Keep the timer alive, because its callback may call `DeInit`, which clears the table.
        const std::shared_ptr<Timer> held = timer;
        held->Advance(deltaTime);
        if (tables.clearings != clearings) return;
    }
}

void NTimer::LateUpdate(float /*deltaTime*/) {
    TimerTables& tables = *gTimerTables;
    // Additions come first, so a timer created and destroyed in the same frame is added and then
    // removed again. In the other order it would stay in `live`.
    for (const auto& [address, timer] : std::exchange(tables.toAdd, {})) tables.live.Add(address, timer);
    for (const auto& [address, timer] : std::exchange(tables.toRemove, {})) tables.live.Remove(address);
}

NTimer::Timer::Timer() : id_(SCommon::GetUniqueName("NTimer_")) {}

void NTimer::Timer::StartCountdown(float second, Callback<> callback) {
    isRepeat_ = false;
    endTime_ = second;
    callBack_ = std::move(callback);
    Restart();
}

void NTimer::Timer::StartTick(float second, float interval, Callback<> callback) {
    isRepeat_ = true;
    interval_ = interval;
    endTime_ = second;
    callBack_ = std::move(callback);
    Restart();
}

void NTimer::Timer::Restart() {
    Stop();
    Start();
}

void NTimer::Timer::Start() {
    active_ = true;
    // Only a destroyed timer has to be enrolled again. If `LateUpdate` has not yet removed it,
    // cancelling the queued removal is enough.
    if (!std::exchange(isDestory_, false)) return;
    if (!gTimerTables->live.Contains(this)) gTimerTables->toAdd.Add(this, shared_from_this());
    gTimerTables->toRemove.Remove(this);
}

void NTimer::Timer::Stop() {
    active_ = false;
    time_ = intervalTime_ = 0;
}

void NTimer::Timer::Destroy() {
    Stop();
    isDestory_ = true;
    gTimerTables->toRemove.Add(this, shared_from_this());
}

float NTimer::Timer::RemainingTime() const {
    if (!active_) return -1;
    return isRepeat_ ? interval_ - intervalTime_ : endTime_ - time_;
}

std::string NTimer::Timer::ToString() const {
    return Format(kTimerFormatter, id_, time_, endTime_, interval_, intervalTime_, callBack_ ? "Callback" : "",
                  isRepeat_, active_);
}

void NTimer::Timer::Advance(float deltaTime) {
    // Read before `Destroy`, which resets `intervalTime_`. Otherwise a tick due at the end time
    // would be lost: with 0.5-second frames, an interval of 1 and an end of 2, the fifth call
    // delivers the second tick.
    const bool tickIsDue = intervalTime_ >= interval_;
    // The frame is added after this check, so with 0.4-second frames a 1-second countdown ends in
    // the fourth call, at 1.2.
    if (time_ >= endTime_) {
        // Comes before the callback, so that the callback can start the timer again.
        Destroy();
        if (!isRepeat_ || tickIsDue) Guard(callBack_);
    } else if (isRepeat_) {
        if (tickIsDue) {
            Guard(callBack_);
            intervalTime_ = 0;
        }
        intervalTime_ += deltaTime;
    }
    time_ += deltaTime;
}

}  // namespace Qelt
