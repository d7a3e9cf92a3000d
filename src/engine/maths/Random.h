#pragma once

#include <cstdint>
#include <functional>

/// The engine's stream of random numbers, different at every start unless seeded. Not for secrets. Main thread only.
class Random {
public:
    /// Gives 32 uniform bits at each call.
    using Source = std::function<std::uint32_t()>;

    /// Restarts the stream; a seed gives the same numbers on every machine.
    static void Seed(std::uint32_t seed);

    /// Replaces the stream. A source of all zero bits makes every range give its lower end, all ones its upper end.
    static void SetSource(Source source);

    /// In 0..1, both ends included.
    static float Value();

    /// Both ends included.
    static float Range(float min, float max);

    /// `max` is excluded, also where it is the smaller one; equal bounds give that bound.
    static int Range(int min, int max);
};
