/*
 * Compares the results of text formatting and of the UTF-8 and UTF-16 helpers with literal
 * expected values. Formatting runs from one table of patterns, while patterns that cannot be
 * filled must throw. The tests share no state and can run in any order.
 */
#include "base/Format.h"

#include <gmock/gmock.h>

#include "base/Utf.h"

namespace {

// Neutral continues from Enemy and is 5. No member has the value 9, so Camp{9} is formatted as its
// number.
DESCRIBED_ENUM(Camp, Player, Enemy = 4, Neutral);

TEST(Format, FillsPlaceholders) {
    const struct {
        std::string_view pattern;
        FormatArgument argument;
        std::string_view expected;
    } cases[] = {
        {"{{{0}}}", "a", "{a}"},
        {"{0}", true, "True"},
        {"{0}", 0.1f, "0.1"},
        {"{0}", 1e20, "1E+20"},
        {"{0}", Camp::Neutral, "Neutral"},
        {"{0}", Camp{9}, "9"},
        {"[{0,4}]", "猴", "[   猴]"},
        {"[{0,-3:D2}]", 7, "[07 ]"},
        {"{0:D2}", -5, "-05"},
        {"{0:F1}", 0.25f, "0.3"},
        {"{0:F2}", 9.995, "10.00"},
        {"{0:F0}", -0.2, "0"},
        {"{0:F2}", 3, "3.00"},
        {"{0:N2}", 1234567.891, "1,234,567.89"},
        {"{0:N0}", INT64_MIN, "-9,223,372,036,854,775,808"},
        {"{0:00}", 5, "05"},
        {"{0:0.##}", 1.5f, "1.5"},
        {"{0:#,0}", 1000, "1,000"},
        {"{0:0.0%}", 0.1234, "12.3%"},
        {"{0:X4}", 255, "00FF"},
        {"{0:F1}", NAN, "NaN"},
    };
    for (const auto& [pattern, argument, expected] : cases) EXPECT_EQ(Format(pattern, argument), expected) << pattern;
}

TEST(Format, RejectsPatternsThatDoNotFit) {
    for (const char* pattern : {"{1}", "{0", "0}", "{}", "{a}", "{-1}", "{0,99999999}", "{0:F100}", "{0:Q}"}) {
        EXPECT_THROW(Format(pattern, 1), FormatError) << pattern;
    }
}

TEST(Utf, CountsUtf16UnitsAndNeverSplitsASurrogatePair) {
    // The units are 1 + 1 + 2 + 1 = 5. The pair occupies units 2 and 3, so a substring of three
    // units from 0 would cut it and leaves it out.
    const std::string text = "a猴🐵b";
    EXPECT_EQ(Utf::Length(text), 5u);
    EXPECT_EQ(Utf::ToUtf8(Utf::ToUtf16(text)), text);
    EXPECT_EQ(Utf::Substring(text, 0, 3), "a猴");
    EXPECT_EQ(Utf::Substring(text, 2, 2), "🐵");
    EXPECT_EQ(Utf::Substring(text, 9), "");
}

TEST(Utf, ReplacesMalformedSequences) {
    // A sequence cut short gives one replacement character as a whole.
    EXPECT_EQ(Utf::ReplaceMalformed("a\xE7\x8C!"), "a\uFFFD!");
    EXPECT_EQ(Utf::ReplaceMalformed("\xC0\xAF"), "\uFFFD\uFFFD");
    EXPECT_FALSE(Utf::IsValid("\xED\xA0\x80"));
    EXPECT_EQ(Utf::ToUtf8(std::u16string(1, 0xD83D)), "\uFFFD");
}

}  // namespace
