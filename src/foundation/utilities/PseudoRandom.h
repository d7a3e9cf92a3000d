#pragma once

#include <cstdint>

/// The game's seeded random numbers: a 32-bit linear congruential generator that starts from the seed 1 in every
/// process. Ranges exclude their upper bound and are free of bias. Main thread only.
class PseudoRandom {
public:
    static void SetStartKey(int n);
    static int Seed();

    /// The range draws since the last seeding.
    static int Count();

    /// The generator's state.
    static uint64_t GetN();

    /// One step, 32 bits.
    static uint64_t RandomUInt();

    /// Two steps, 64 bits.
    static uint64_t RandomULong();

    /// A maximum of 0 or above 2^32 logs an error and gives 0 without a step.
    static uint64_t Range(uint64_t max);
    /// A maximum of 0 logs an error and gives 0 without a step.
    static uint64_t RangeULong(uint64_t max);

    /// Bounds that leave no number log an error and give `min` without a step.
    static int Range(int min, int max);
    /// Bounds that leave no number log an error and give `min` without a step.
    static int64_t RangeULong(int64_t min, int64_t max);
};
