/*
 * Pins the exact numbers of the static generator, whose global state moves on with each draw, so
 * the expected values depend on the order of the calls and, where no key is set, on a fresh start
 * state.
 */
#include "foundation/utilities/PseudoRandom.h"

#include <gmock/gmock.h>

#include "tests/support/LogRecorder.h"

namespace {

TEST(PseudoRandom, ReturnsTheSameNumbersAtEveryStart) {
    for (const uint64_t step : {1082130546u, 4177539667u, 2845193892u, 3687718501u})
        EXPECT_EQ(PseudoRandom::RandomUInt(), step);

    // Key 1 gives the start sequence again. A small range takes the remainder: 1082130546 % 10 is
    // 6 and 4177539667 % 10 is 7.
    PseudoRandom::SetStartKey(1);
    for (const int draw : {6, 7, 2, 1, 4, 3}) EXPECT_EQ(PseudoRandom::Range(0, 10), draw);
    EXPECT_EQ(PseudoRandom::Count(), 6);

    PseudoRandom::SetStartKey(-1);
    EXPECT_EQ(PseudoRandom::GetN(), UINT64_MAX);
    EXPECT_EQ(PseudoRandom::RandomUInt(), 0xC07FFF90u);
}

TEST(PseudoRandom, RejectsStepsThatWouldFavourLowNumbers) {
    PseudoRandom::RandomUInt();
    // 2^32 holds this range only once, so the second number, 4177539667, lies beyond it and is
    // discarded. The third is returned.
    EXPECT_EQ(PseudoRandom::Range(3'000'000'000u), 2845193892u);

    PseudoRandom::SetStartKey(1);
    // A 64-bit number takes two draws, the first of which becomes the upper half.
    EXPECT_EQ(PseudoRandom::RangeULong(UINT64_MAX), (uint64_t{1082130546} << 32) + 4177539667);
    // The third number is counted from the minimum: 2845193892 - 2147483648 = 697710244.
    EXPECT_EQ(PseudoRandom::Range(INT32_MIN, INT32_MAX), 697710244);
}

TEST(PseudoRandom, EmptyRangesAreLoggedAndDoNotAdvanceTheGenerator) {
    const LogRecorder log;
    EXPECT_EQ(PseudoRandom::Range(5, 5), 5);
    EXPECT_EQ(PseudoRandom::Range(0), 0u);
    EXPECT_EQ(PseudoRandom::RangeULong(0), 0u);
    // Cut to 32 bits this count would be 1 and pass as valid. It must be refused like the empty
    // ranges and is the fourth error.
    EXPECT_EQ(PseudoRandom::Range((uint64_t{1} << 32) + 1), 0u);
    EXPECT_EQ(PseudoRandom::GetN(), 1u);
    EXPECT_EQ(log.Errors().size(), 4u);
    EXPECT_TRUE(log.Contains("Min(5) >= Max(5)"));
}

}  // namespace
