#pragma once

#include <atomic>

#include "engine/loop/Time.h"

/// A clock that moves only when the test advances it or the engine sleeps.
class TestClock final : public Clock {
public:
    /// Sets the engine's clock for the rest of the process.
    static TestClock& Install();

    void Advance(double seconds) { nanoseconds_ += InNanoseconds(seconds); }
    /// Advances the clock at each reading, so that time budgets run out.
    void AdvanceAtEachReading(double seconds) { step_ = InNanoseconds(seconds); }

    std::chrono::nanoseconds Elapsed() override { return std::chrono::nanoseconds(nanoseconds_ += step_); }
    std::chrono::nanoseconds SinceEpoch() override { return kStartDate.time_since_epoch() + Elapsed(); }
    std::chrono::seconds LocalOffset() override { return {}; }
    void Sleep(std::chrono::nanoseconds duration) override { nanoseconds_ += duration.count(); }

private:
    static constexpr std::chrono::sys_days kStartDate = std::chrono::year(2026) / 1 / 1;
    static int64_t InNanoseconds(double seconds) { return static_cast<int64_t>(seconds * 1e9 + 0.5); }

    std::atomic<int64_t> nanoseconds_ = 0;
    std::atomic<int64_t> step_ = 0;
};
