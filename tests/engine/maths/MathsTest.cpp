/*
 * Checks scalar helpers, curves, colour parsing and random ranges, mostly at their limits: not a
 * number, values outside a range, reversed or equal bounds, malformed text. The random tests
 * replace the source with a constant one, which makes the extreme results certain.
 */
#include "engine/maths/Maths.h"

#include <gtest/gtest.h>

#include "engine/maths/Color.h"
#include "engine/maths/Curve.h"
#include "engine/maths/Random.h"

namespace {

TEST(Maths, ConversionsToIntAcceptEveryFloat) {
    // Halves are rounded to the even neighbour, so 2.5 and 3.5 go in different directions.
    EXPECT_EQ(Maths::RoundToInt(2.5f), 2);
    EXPECT_EQ(Maths::RoundToInt(3.5f), 4);
    EXPECT_EQ(Maths::FloorToInt(-0.1f), -1);
    // Casting such a value directly would be undefined in C++, so large values are limited and
    // not-a-number becomes 0.
    EXPECT_EQ(Maths::CeilToInt(1e30f), std::numeric_limits<int>::max());
    EXPECT_EQ(Maths::TruncateToInt(std::nanf("")), 0);
}

TEST(Maths, AnglesAndCyclesWrap) {
    EXPECT_FLOAT_EQ(Maths::Repeat(-1, 3), 2);
    // The value rises to 3 and then falls again, so 4 becomes 2.
    EXPECT_FLOAT_EQ(Maths::BackAndForth(4, 3), 2);
    EXPECT_FLOAT_EQ(Maths::ShortestTurn(10, 350), -20);
}

TEST(Curve, FollowsItsTangentsAndIsConstantOutsideItsKeys) {
    EXPECT_FLOAT_EQ(Curve::Linear(1, 10, 3, 20).Evaluate(1.5f), 12.5f);
    // The smooth curve is 3t² - 2t³, and 0.1875 - 0.03125 = 0.15625.
    EXPECT_FLOAT_EQ(Curve::EaseInOut(0, 0, 1, 1).Evaluate(0.25f), 0.15625f);
    EXPECT_EQ(Curve::Linear(1, 10, 3, 20).Evaluate(-5), 10);
    EXPECT_EQ(Curve::Linear(1, 10, 3, 20).Evaluate(5), 20);
    EXPECT_EQ(Curve().Evaluate(1), 0);
}

TEST(Color, ParsesDigitsAndNames) {
    const std::pair<const char*, const char*> cases[] = {{"#1a2B3c", "1A2B3CFF"},
                                                         {"#1A2B3C80", "1A2B3C80"},
                                                         {"#F80", "FF8800FF"},
                                                         {"#F804", "FF880044"},
                                                         {"Red", "FF0000FF"}};
    for (const auto& [text, digits] : cases) EXPECT_EQ(Color::Parse(text).value().ToColor32().ToHex(), digits);
    // "#-12345" has the right length, but a number parser might accept its sign.
    for (const char* text : {"", "#", "#12345", "#12345G", "#-12345", "123456", "reddish"}) {
        EXPECT_FALSE(Color::Parse(text)) << text;
    }
}

TEST(Random, FloatsIncludeTheUpperBoundAndIntegersDoNot) {
    Random::SetSource([] { return 0xFFFFFFFFu; });
    EXPECT_EQ(Random::Range(1.0f, 3.0f), 3);
    EXPECT_EQ(Random::Range(1, 3), 2);
    EXPECT_EQ(Random::Range(3, 1), 2);
    EXPECT_EQ(Random::Range(5, 5), 5);
    // The width of this range does not fit into an int, so it has to be computed without signed
    // overflow.
    EXPECT_EQ(Random::Range(INT32_MIN, INT32_MAX), INT32_MAX - 1);

    Random::SetSource([] { return 0u; });
    EXPECT_EQ(Random::Range(1.0f, 3.0f), 1);
    EXPECT_EQ(Random::Range(1, 3), 1);
}

}  // namespace
