/*
 * Keeps the game's time, with one set of values fixed per frame and another read from the clock on
 * demand. `BeginFrame` measures the time since the previous frame start and adds it to the running
 * totals, which the getters return unchanged until the next frame. Suspension stops both the frame
 * times and `AwakeSeconds`, but not `RealSeconds`. The frame values have no lock and belong to the
 * thread that runs the frames, while the clock pointer is atomic.
 */
#include "engine/loop/Time.h"

#include <algorithm>
#include <atomic>
#include <ctime>
#include <optional>
#include <thread>

#include "base/Immortal.h"

namespace {

using namespace std::chrono;

constexpr double kLongestGameFrame = 1.0 / 3;
constexpr double kRoundingAllowance = 1e-5;

class SystemClock final : public Clock {
public:
    nanoseconds Elapsed() override { return steady_clock::now() - start_; }
    nanoseconds SinceEpoch() override { return system_clock::now().time_since_epoch(); }
    void Sleep(nanoseconds duration) override { std::this_thread::sleep_for(duration); }

    // Looked up for the current moment, so the offset includes daylight saving time while that
    // applies.
    seconds LocalOffset() override {
        const std::time_t now = std::time(nullptr);
        std::tm local{};
        localtime_r(&now, &local);
        return seconds(local.tm_gmtoff);
    }

private:
    steady_clock::time_point start_ = steady_clock::now();
};

struct FrameTimes {
    // Empty until the first frame or `SetClock`, which gives the first frame a duration of 0.
    std::optional<nanoseconds> frameStart;
    float scale = 1;
    float delta = 0;
    float unscaledDelta = 0;
    double gameSeconds = 0;
    double unscaledSeconds = 0;
    double sceneLoad = 0;
    int64_t frameNumber = 0;
    // In the scale of `RealSeconds`. Has a value exactly while time is suspended.
    std::optional<double> suspendedSince;
    double suspendedTime = 0;
};

constinit FrameTimes gFrameTimes;
constinit std::atomic<Clock*> gClock = nullptr;

}  // namespace

void Time::SetClock(Clock& clock) {
    gClock = &clock;
    // Restarts the measurement on the new clock, because the difference between readings of two
    // clocks has no meaning.
    gFrameTimes.frameStart = clock.Elapsed();
}

Clock& Time::CurrentClock() {
    Clock* chosen = gClock;
    // Built on the first call, even if another clock is chosen. Its elapsed time counts from then.
    static Immortal<SystemClock> systemClock;
    return chosen ? *chosen : *systemClock;
}

float Time::Delta() { return gFrameTimes.delta; }
float Time::UnscaledDelta() { return gFrameTimes.unscaledDelta; }
double Time::GameSeconds() { return gFrameTimes.gameSeconds; }
double Time::UnscaledSeconds() { return gFrameTimes.unscaledSeconds; }
float Time::SecondsSinceSceneLoad() { return static_cast<float>(gFrameTimes.gameSeconds - gFrameTimes.sceneLoad); }
int64_t Time::FrameNumber() { return gFrameTimes.frameNumber; }
// At 10 game seconds, a delay of 0.5 ends at 10.49999. Delays below the tolerance, including
// negative ones, end now, not in the past.
double Time::GameTimeAfter(float delay) { return gFrameTimes.gameSeconds + std::max(0.0, delay - kRoundingAllowance); }

float Time::Scale() { return gFrameTimes.scale; }
void Time::SetScale(float scale) { gFrameTimes.scale = std::max(0.0f, scale); }

void Time::SetSuspended(bool suspended) {
    if (suspended == IsSuspended()) return;
    if (suspended) {
        gFrameTimes.suspendedSince = RealSeconds();
    } else {
        // If the suspension lasted from 100 to 130, this adds 30, so `AwakeSeconds` continues
        // where it stopped.
        gFrameTimes.suspendedTime += RealSeconds() - *std::exchange(gFrameTimes.suspendedSince, std::nullopt);
        // Without this, the next frame would include background time if no frames ran meanwhile.
        gFrameTimes.frameStart = CurrentClock().Elapsed();
    }
}

bool Time::IsSuspended() { return gFrameTimes.suspendedSince.has_value(); }
double Time::AwakeSeconds() { return gFrameTimes.suspendedSince.value_or(RealSeconds()) - gFrameTimes.suspendedTime; }

double Time::RealSeconds() { return duration<double>(CurrentClock().Elapsed()).count(); }
int64_t Time::TickMilliseconds() { return duration_cast<milliseconds>(CurrentClock().Elapsed()).count(); }
int64_t Time::UtcMilliseconds() { return duration_cast<milliseconds>(CurrentClock().SinceEpoch()).count(); }

int64_t Time::LocalTicks() {
    using Ticks = duration<int64_t, std::ratio<1, 10'000'000>>;
    // 719,162 days, converted to units of 100 ns without loss.
    constexpr Ticks kYearOneToEpoch = sys_days(1970y / January / 1) - sys_days(1y / January / 1);
    Clock& clock = CurrentClock();
    return (kYearOneToEpoch + duration_cast<Ticks>(clock.SinceEpoch()) + clock.LocalOffset()).count();
}

void Time::BeginFrame() {
    const nanoseconds now = CurrentClock().Elapsed();
    const double real = IsSuspended() ? 0 : duration<double>(now - gFrameTimes.frameStart.value_or(now)).count();
    // After a stall of 2 s at scale 0.5, the unscaled delta is 2, but game time advances by only a
    // sixth of a second.
    const double scaled = std::min(real, kLongestGameFrame) * gFrameTimes.scale;
    // Also moves on during suspension, when the frame counts as 0 seconds.
    gFrameTimes.frameStart = now;
    gFrameTimes.unscaledDelta = static_cast<float>(real);
    gFrameTimes.delta = static_cast<float>(scaled);
    gFrameTimes.unscaledSeconds += real;
    gFrameTimes.gameSeconds += scaled;
    ++gFrameTimes.frameNumber;
}

void Time::NoteSceneLoad() { gFrameTimes.sceneLoad = gFrameTimes.gameSeconds; }
