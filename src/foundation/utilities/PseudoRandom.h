#pragma once

#include <cstdint>

/// The game's seeded random numbers: a 32-bit linear congruential generator with the initial seed 1. Ranges exclude the
/// upper bound. All numbers in a range have the same probability. Main thread only.
class PseudoRandom {
public:
    static void SetStartKey(int n);
    static int Seed();

    /// The number of valid `Range` and `RangeULong` calls since the last seeding.
    static int Count();

    /// The state of the generator.
    static uint64_t GetN();

    /// Returns 32 random bits. Advances the generator by one step.
    static uint64_t RandomUInt();

    /// Returns 64 random bits. Advances the generator by two steps.
    static uint64_t RandomULong();

    // If the range is empty, the next four functions log an error and return 0 or `min`, without advancing the
    // generator.

    static uint64_t Range(uint64_t max);  ///< `max` must not exceed 2^32.
    static uint64_t RangeULong(uint64_t max);

    static int Range(int min, int max);
    static int64_t RangeULong(int64_t min, int64_t max);
};
