/*
 * Runs pooled items at most once per pass: `CheckDo` compares the stored pass number with the
 * current one, and `Do` then applies the interval and the call limit.
 */
#include "battle/timers/TickItems.h"

#include "base/Guard.h"
#include "base/SetIfNew.h"
#include "battle/timers/Tick.h"
#include "engine/loop/Time.h"

void TickItem::OnInit() {
    ReuseItem::OnInit();
    tickDoFlag_ = Tick::TickDoFlag();
}

void TickItem::CheckDo() {
    if (SetIfNew(tickDoFlag_, Tick::TickDoFlag())) Guard([&] { Do(); });
}

void TickActionItem::OnRecycle() {
    TickItem::OnRecycle();
    fun = nullptr;
}

void TickCallBackItem::OnRecycle() {
    TickItem::OnRecycle();
    data.reset();
}

void TickCallBackItem::Do() {
    if (!data) return;
    const double now = data->ignoreTimeScale ? Tick::RealtimeSinceStartup() : Time::GameSeconds();
    if (data->interval != 0 && now - data->lastTime < data->interval) return;

    const int id = data->id;
    ++data->curRepeat;
    Guard([&] { data->Execute(); });
    // The callback may have removed itself, and the item may have been reused for another callback.
    if (!data || data->id != id) return;
    // The next interval counts from this call, not from the time it was due: with an interval of
    // 1, a call at 1.3 makes the next one due at 2.3.
    data->lastTime = now;
    if (data->repeat != 0 && data->curRepeat >= data->repeat) Tick::RecycleCBListItem(this);
}
