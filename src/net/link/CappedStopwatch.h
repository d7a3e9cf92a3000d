#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>

#include "engine/loop/Time.h"

/// Measures real time in milliseconds, for time-outs. Counts at most one second per frame. Otherwise, a time-out could
/// expire after a long frame, before the received answers are dispatched.
class CappedStopwatch {
public:
    /// Call it once per frame. Returns the milliseconds since the last call, at most 1000.
    int64_t Count() {
        const int64_t now = Time::TickMilliseconds();
        const int64_t passed = std::min(now - std::exchange(countedAt_, now), kLongestStep);
        total_ += passed;
        return passed;
    }

    int64_t Total() const { return total_; }

private:
    static constexpr int64_t kLongestStep = 1000;

    int64_t countedAt_ = Time::TickMilliseconds();
    int64_t total_ = 0;
};
