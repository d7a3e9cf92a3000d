#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>

#include "engine/loop/Time.h"

/// How long an answer could have been heard, in real milliseconds from the construction. A standstill of the whole
/// program, as with a closed lid, counts as a second at most: the answer may have come meanwhile and is not dispatched.
class ListeningTime {
public:
    /// To be called once a frame. Gives the time since the last call.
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
