/*
 * Drives per-frame functions and timed callbacks from three entry points: Update, LateUpdate and
 * FixedUpdate. Each starts a new pass and then runs its own list; Update also measures the real
 * frame time first and runs the timed callbacks last. All of them share gTicks, which the Add and
 * Remove functions change and the time getters read.
 */
#include "battle/timers/Tick.h"

#include <stdexcept>

#include "base/Immortal.h"
#include "battle/timers/TickItems.h"
#include "engine/loop/Time.h"

namespace {

// Holds each callback at most once: adding it again does nothing, so a single Remove is enough.
class TickActions : public TickItemList<TickActionItem> {
public:
    void Add(Callback<> fun) {
        if (!Holding(fun)) GetFreeItem()->fun = std::move(fun);
    }
    void Remove(const Callback<>& fun) { Recycle(Holding(fun)); }

private:
    TickActionItem* Holding(const Callback<>& fun) {
        for (int index = 0; index < Count(); ++index) {
            // Free items are skipped, so that a callback left behind in a recycled item does not
            // count as added.
            if (const Item& item = (*this)[index]; !item->IsFree && item->fun == fun) return item.get();
        }
        return nullptr;
    }
};

struct TickState {
    TickItemList<TickCallBackItem> callbacks;
    TickActions updates;
    TickActions lateUpdates;
    TickActions fixUpdates;
    int nextId = 0;
    // Grows by one in each Update, LateUpdate and FixedUpdate, so two values of TickDoFlag are
    // equal only within the same pass.
    int64_t pass = 0;
    double realSeconds = 0;
    float realDelta = 0;
    // This is 1 divided by the scale last set through Tick::SetTimeScale, so 0.5 gives 2. A direct
    // call of Time::SetScale does not change it.
    float reciprocalTimeScale = 1;

    // Searches from the end and stops at the first match. If the same function was added several
    // times, one call removes only one of its entries.
    template <class Test>
    void RemoveLastCallback(Test matches) {
        for (int index = callbacks.Count() - 1; index >= 0; --index) {
            if (callbacks[index]->data && matches(*callbacks[index]->data)) return callbacks.RecycleAt(index);
        }
    }
};

Immortal<TickState> gTicks;

}  // namespace

void Tick::Update() {
    TickState& ticks = *gTicks;
    const double now = Time::RealSeconds();
    // Must come before realSeconds is overwritten: updates at 10.0 and 10.25 seconds give 0.25.
    ticks.realDelta = static_cast<float>(now - ticks.realSeconds);
    ticks.realSeconds = now;
    ++ticks.pass;
    // The updates run before the timed callbacks, and both see the same pass number and real
    // delta.
    ticks.updates.Do();
    ticks.callbacks.Do();
}

void Tick::LateUpdate() {
    ++gTicks->pass;
    gTicks->lateUpdates.Do();
}

void Tick::FixedUpdate() {
    ++gTicks->pass;
    gTicks->fixUpdates.Do();
}

void Tick::AddUpdate(Callback<> fun) { gTicks->updates.Add(std::move(fun)); }
void Tick::AddLateUpdate(Callback<> fun) { gTicks->lateUpdates.Add(std::move(fun)); }
void Tick::AddFixUpdate(Callback<> fun) { gTicks->fixUpdates.Add(std::move(fun)); }
void Tick::RemoveUpdate(const Callback<>& fun) { gTicks->updates.Remove(fun); }
void Tick::RemoveLateUpdate(const Callback<>& fun) { gTicks->lateUpdates.Remove(fun); }
void Tick::RemoveFixUpdate(const Callback<>& fun) { gTicks->fixUpdates.Remove(fun); }

// The new entry's lastTime is the current time on the clock that ignoreTimeScale selects: real
// seconds if true, otherwise game seconds. Ids count up from 0 and are not handed out again when a
// callback is removed, so an old id does not match a later callback.
int Tick::AddCallback(Callback<> fun, float interval, uint32_t repeat, bool ignoreTimeScale) {
    const int id = gTicks->nextId++;
    gTicks->callbacks.GetFreeItem()->data = {.id = id,
                                             .fun = std::move(fun),
                                             .interval = interval,
                                             .repeat = repeat,
                                             .ignoreTimeScale = ignoreTimeScale,
                                             .lastTime = ignoreTimeScale ? Time::RealSeconds() : Time::GameSeconds()};
    return id;
}

void Tick::RemoveCallback(const Callback<>& fun) {
    gTicks->RemoveLastCallback([&](const CallBackData& data) { return data.fun == fun; });
}

void Tick::RemoveCallback(int id) {
    gTicks->RemoveLastCallback([&](const CallBackData& data) { return data.id == id; });
}

bool Tick::RecycleCBListItem(TickCallBackItem* item) {
    gTicks->callbacks.Recycle(item);
    // True only means that item was not null; it does not tell whether the item was in use.
    return item != nullptr;
}

float Tick::TimeScale() { return Time::Scale(); }

void Tick::SetTimeScale(float scale) {
    Time::SetScale(scale);
    if (scale == 0) throw std::invalid_argument("不能设置为0");
    gTicks->reciprocalTimeScale = 1 / scale;
}

float Tick::ReciprocalTimeScale() { return gTicks->reciprocalTimeScale; }
// Returns game seconds unless useRealtimeSinceStartup is set.
double Tick::RealTime() { return useRealtimeSinceStartup ? Time::RealSeconds() : Time::GameSeconds(); }
float Tick::RealDeltaTime() { return useRealtimeSinceStartup ? gTicks->realDelta : Time::Delta(); }
// Returns the time stored by the last Update, so the value stays the same until the next one,
// whereas RealTime reads a clock on each call.
double Tick::RealtimeSinceStartup() { return gTicks->realSeconds; }
float Tick::DeltaTimeSinceStartUp() { return gTicks->realDelta; }
float Tick::FixDeltaTime() { return Time::Delta(); }
int64_t Tick::TickDoFlag() { return gTicks->pass; }
