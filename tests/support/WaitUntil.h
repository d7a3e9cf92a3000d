#pragma once

#include <chrono>
#include <thread>

/// The time-out for other threads and processes. It is long because a busy machine can delay everything by half a
/// minute.
inline constexpr std::chrono::seconds kTestTimeout{120};

/// Polls `condition` until it holds. Returns false on a time-out.
template <class Condition>
[[nodiscard]] bool WaitUntil(Condition condition) {
    const auto end = std::chrono::steady_clock::now() + kTestTimeout;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
