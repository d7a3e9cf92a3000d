/*
 * Draws all numbers from one shared state, so the same seed and the same sequence of calls give
 * the same results. The range functions end in `DrawBelow`, which may take several generator steps
 * but counts as one draw. Direct calls of `RandomUInt` and `RandomULong` advance the state without
 * being counted.
 */
#include "foundation/utilities/PseudoRandom.h"

#include "base/Format.h"
#include "base/Log.h"

namespace {

constexpr uint64_t kModulus = uint64_t{1} << 32;
constexpr uint64_t kMultiplier = 0x40000071;
constexpr uint64_t kIncrement = 0x800001;

struct Generator {
    int seed = 1;
    uint64_t state = 1;
    uint32_t draws = 0;
} gGenerator;

/// Returns a number below `max`. Rejects the highest values of `source`, because accepting them would make low results
/// more probable.
uint64_t DrawBelow(uint64_t max, uint64_t (*source)(), uint64_t largestOfSource) {
    ++gGenerator.draws;
    // The number of values left over after the last full round of `max`. For `max` 10 and a 32-bit
    // source: 4294967286 % 10 = 6, so the six values above 4294967289 are drawn again.
    const uint64_t incompleteRound = (largestOfSource - max + 1) % max;
    uint64_t value = source();
    while (value > largestOfSource - incompleteRound) value = source();
    return value % max;
}

uint64_t RefuseMaximum(uint64_t max) {
    Log::Error(Format("PseudoRandom: Max({0}) is out of range", max));
    return 0;
}

}  // namespace

// Also resets the draw count. A negative seed becomes a large unsigned state, which the first step
// reduces to 32 bits.
void PseudoRandom::SetStartKey(int n) { gGenerator = {.seed = n, .state = static_cast<uint64_t>(n)}; }
int PseudoRandom::Seed() { return gGenerator.seed; }
int PseudoRandom::Count() { return static_cast<int>(gGenerator.draws); }
uint64_t PseudoRandom::GetN() { return gGenerator.state; }

uint64_t PseudoRandom::RandomUInt() {
    return gGenerator.state = (kMultiplier * gGenerator.state + kIncrement) % kModulus;
}

uint64_t PseudoRandom::RandomULong() {
    // A separate statement fixes the order: the first step gives the high half.
    const uint64_t high = RandomUInt();
    return high * kModulus + RandomUInt();
}

uint64_t PseudoRandom::Range(uint64_t max) {
    if (max == 0 || max > kModulus) return RefuseMaximum(max);
    return DrawBelow(max, RandomUInt, kModulus - 1);
}

uint64_t PseudoRandom::RangeULong(uint64_t max) {
    return max <= kModulus ? Range(max) : DrawBelow(max, RandomULong, UINT64_MAX);
}

int PseudoRandom::Range(int min, int max) { return static_cast<int>(RangeULong(min, max)); }

int64_t PseudoRandom::RangeULong(int64_t min, int64_t max) {
    if (min >= max) {
        Log::Error(Format("Min({0}) >= Max({1})", min, max));
        return min;
    }
    // Unsigned arithmetic wraps, so the width is right even where a signed difference would
    // overflow. From -5 to 5 the width is 10, and a draw of 7 gives 2.
    const auto low = static_cast<uint64_t>(min);
    return static_cast<int64_t>(low + RangeULong(static_cast<uint64_t>(max) - low));
}
