#include "battle/timers/Tick.h"

#include <stdexcept>

#include "base/Immortal.h"
#include "battle/timers/TickItems.h"
#include "engine/loop/Time.h"

namespace {

class TickActions : public TickItemList<TickActionItem> {
public:
    void Add(Callback<> fun) {
        if (!Holding(fun)) GetFreeItem()->fun = std::move(fun);
    }
    void Remove(const Callback<>& fun) { Recycle(Holding(fun)); }

private:
    TickActionItem* Holding(const Callback<>& fun) {
        for (int index = 0; index < Count(); ++index) {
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
    int64_t pass = 0;
    double realSeconds = 0;
    float realDelta = 0;
    float reciprocalTimeScale = 1;

    template <class Test>
    void RemoveLastCallback(Test matches) {
        for (int index = callbacks.Count() - 1; index >= 0; --index) {
            if (callbacks[index]->data && matches(*callbacks[index]->data)) return callbacks.RecycleAt(index);
        }
    }
};

Immortal<TickState> Ticks;

}  // namespace

void Tick::Update() {
    TickState& ticks = Ticks();
    const double now = Time::RealSeconds();
    ticks.realDelta = static_cast<float>(now - ticks.realSeconds);
    ticks.realSeconds = now;
    ++ticks.pass;
    ticks.updates.Do();
    ticks.callbacks.Do();
}

void Tick::LateUpdate() {
    ++Ticks().pass;
    Ticks().lateUpdates.Do();
}

void Tick::FixedUpdate() {
    ++Ticks().pass;
    Ticks().fixUpdates.Do();
}

void Tick::AddUpdate(Callback<> fun) { Ticks().updates.Add(std::move(fun)); }
void Tick::AddLateUpdate(Callback<> fun) { Ticks().lateUpdates.Add(std::move(fun)); }
void Tick::AddFixUpdate(Callback<> fun) { Ticks().fixUpdates.Add(std::move(fun)); }
void Tick::RemoveUpdate(const Callback<>& fun) { Ticks().updates.Remove(fun); }
void Tick::RemoveLateUpdate(const Callback<>& fun) { Ticks().lateUpdates.Remove(fun); }
void Tick::RemoveFixUpdate(const Callback<>& fun) { Ticks().fixUpdates.Remove(fun); }

int Tick::AddCallback(Callback<> fun, float interval, uint32_t repeat, bool ignoreTimeScale) {
    const int id = Ticks().nextId++;
    Ticks().callbacks.GetFreeItem()->data = {.id = id,
                                             .fun = std::move(fun),
                                             .interval = interval,
                                             .repeat = repeat,
                                             .ignoreTimeScale = ignoreTimeScale,
                                             .lastTime = ignoreTimeScale ? Time::RealSeconds() : Time::GameSeconds()};
    return id;
}

void Tick::RemoveCallback(const Callback<>& fun) {
    Ticks().RemoveLastCallback([&](const CallBackData& data) { return data.fun == fun; });
}

void Tick::RemoveCallback(int id) {
    Ticks().RemoveLastCallback([&](const CallBackData& data) { return data.id == id; });
}

bool Tick::RecycleCBListItem(TickCallBackItem* item) {
    Ticks().callbacks.Recycle(item);
    return item != nullptr;
}

float Tick::TimeScale() { return Time::Scale(); }

void Tick::SetTimeScale(float scale) {
    Time::SetScale(scale);
    if (scale == 0) throw std::invalid_argument("不能设置为0");
    Ticks().reciprocalTimeScale = 1 / scale;
}

float Tick::ReciprocalTimeScale() { return Ticks().reciprocalTimeScale; }
double Tick::RealTime() { return useRealtimeSinceStartup ? Time::RealSeconds() : Time::GameSeconds(); }
float Tick::RealDeltaTime() { return useRealtimeSinceStartup ? Ticks().realDelta : Time::Delta(); }
double Tick::RealtimeSinceStartup() { return Ticks().realSeconds; }
float Tick::DeltaTimeSinceStartUp() { return Ticks().realDelta; }
float Tick::FixDeltaTime() { return Time::Delta(); }
int64_t Tick::TickDoFlag() { return Ticks().pass; }
