#pragma once

#include <chrono>
#include <thread>

/// How long a test waits for another thread or process before it calls that a failure. It measures no speed: a machine
/// that does much else can hold everything up for half a minute.
inline constexpr std::chrono::seconds kPatience{120};

/// Asks again and again until `condition` holds; false when patience runs out first.
template <class Condition>
[[nodiscard]] bool WaitUntil(Condition condition) {
    const auto end = std::chrono::steady_clock::now() + kPatience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end) return false;
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    return true;
}
