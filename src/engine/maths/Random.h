#pragma once

#include <cstdint>
#include <functional>

/// The engine's random numbers. Different at each start of the program unless seeded. Not for security. Main thread
/// only.
class Random {
public:
    /// Returns 32 random bits at each call.
    using Source = std::function<std::uint32_t()>;

    /// Restarts the sequence. The same seed gives the same numbers on every machine.
    static void Seed(std::uint32_t seed);

    /// Replaces the generator. If `source` always returns 0, all ranges return `min`; if it always returns 0xFFFFFFFF,
    /// they return the value nearest to `max`.
    static void SetSource(Source source);

    /// In 0..1, including both.
    static float Value();

    /// Includes both ends.
    static float Range(float min, float max);

    /// Excludes `max`, even if it is the smaller one. Returns `min` if both are equal.
    static int Range(int min, int max);
};
