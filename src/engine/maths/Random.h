#pragma once

#include <cstdint>
#include <functional>

/// Random numbers, different at each start of the program unless seeded. Not for security. Main thread only.
class Random {
public:
    /// Returns 32 random bits at each call.
    using Source = std::function<std::uint32_t()>;

    /// The same seed gives the same sequence of numbers.
    static void Seed(std::uint32_t seed);

    /// Replaces the generator. If `source` returns 0, `Range` returns `min`. If `source` returns 0xFFFFFFFF, `Range`
    /// returns the possible value nearest to `max`.
    static void SetSource(Source source);

    /// Returns a number in 0..1, including 0 and 1.
    static float Value();

    /// Includes `min` and `max`.
    static float Range(float min, float max);

    /// Excludes `max`, even if `max` is less than `min`. Returns `min` if both are equal.
    static int Range(int min, int max);
};
