/*
 * Pins the exact output of the text helpers for durations, dates and amounts. Each table pairs a
 * call or a value with its expected text, including limits where a unit wraps, a part is left out
 * or rounding changes the result.
 */
#include "ui/tools/UIStringUtils.h"

#include <gmock/gmock.h>

namespace {

using Texts = UIStringUtils;

void ExpectEach(std::initializer_list<std::pair<std::string, const char*>> cases) {
    for (const auto& [given, expected] : cases) EXPECT_EQ(given, expected);
}

TEST(UIStringUtilsTest, FormatsDurations) {
    // 93784 = 1 * 86400 + 2 * 3600 + 3 * 60 + 4, returned from seconds up to days.
    EXPECT_THAT(Texts::TimeTranslate(93784), testing::ElementsAre(4, 3, 2, 1));
    // SecondsToFormatTime wraps after a day, so 90000 seconds, which are 25 hours, give
    // "01:00:00", whereas FormatStdTime counts on to 25 hours. Milliseconds are cut, not rounded:
    // 65999 becomes 65 seconds. With the last flag set, FormatDescTime drops zero parts at the end
    // but keeps those in the middle.
    ExpectEach({
        {Texts::SecondsToFormatTime(3725, false, false), "01:02:05"},
        {Texts::SecondsToFormatTime(3725, true, false), "02:05"},
        {Texts::SecondsToFormatTime(3725, false, true), "05"},
        {Texts::SecondsToFormatTime(90000, false, false), "01:00:00"},
        {Texts::SecondsToFormatTime(-65, true, false), "-01:-05"},
        {Texts::MSToFormateTime(65999, false, false), "00:01:05"},
        {Texts::FormatDescTime(90061, 4, 0, false), "1.00天1.00小时1.00分1.00秒"},
        {Texts::FormatDescTime(3600, 3, 0, true), "1.00小时"},
        {Texts::FormatDescTime(3601, 3, 0, true), "1.00小时0.00分1.00秒"},
        {Texts::FormatDescTime(3723, 2, 2, false), ""},
        {Texts::FormatStdTime(3723, 0), "1.00:2.00"},
        {Texts::FormatStdTime(3600, 0), "1.00:0.00"},
        {Texts::FormatStdTime(125, 1), "2.00"},
        {Texts::FormatStdTime(125, 2), "0.00:2.00"},
        {Texts::FormatStdTime(90061, -1), "25.00:1.00:1.00"},
        {Texts::FormatStdTime(30, 0), ""},
    });
}

TEST(UIStringUtilsTest, FormatsDates) {
    // Ticks of 100 ns since the start of year 1, here 2024-05-06 09:05:07. The time parts are
    // printed without leading zeros.
    constexpr int64_t kTicks = 638'505'831'070'000'000;
    ExpectEach({
        {Texts::FormatTimestamp(kTicks, "-", 0, false, false, " "), "2024-05-06"},
        {Texts::FormatTimestamp(kTicks, "-", 0, false, true, " "), "05-06"},
        {Texts::FormatTimestamp(kTicks, {}, 0, false, true, " "), "05月06日"},
        {Texts::FormatTimestamp(kTicks, "-", 2, false, false, " "), "2024-05-06 9 : 5"},
        {Texts::FormatTimestamp(kTicks, {}, 3, true, false, " "), "2024年05月06日 9小时5分7秒"},
        {Texts::FormatTimestamp(0, "", 0, false, false, ""), "010101"},
    });
}

TEST(UIStringUtilsTest, FormatsAmounts) {
    // The unit is chosen before rounding, so 999.99 becomes "1,000.0" and 999960 "1000K" instead
    // of moving up. B is the largest unit. Truncating 1150 gives 1.14K because 1.15 has no exact
    // binary form and lies slightly below.
    const std::tuple<double, int, const char*, const char*> cases[] = {
        {999, 2, "999", "999"},          {12.5, 2, "12.50", "12.5"},
        {999.99, 1, "1,000.0", "999.9"}, {-5, 1, "-5.0", "-5"},
        {-12.34, 1, "-12.3", "-12.3"},   {1000, 1, "1K", "1K"},
        {1020, 1, "1K", "1K"},           {1150, 2, "1.15K", "1.14K"},
        {1999, 1, "2K", "1.9K"},         {999960, 1, "1000K", "999.9K"},
        {2345678, 2, "2.35m", "2.34m"},  {2.5e9, 0, "3B", "2B"},
        {1e12, 1, "1000B", "1000B"},     {5.4321e12, 1, "5,432.1B", "5432.1B"},
    };
    for (const auto& [amount, precision, rounded, truncated] : cases) {
        EXPECT_EQ(Texts::ExchangeValue(amount, precision), rounded);
        EXPECT_EQ(Texts::ExchangeValueTruncate(amount, precision), truncated);
    }
    EXPECT_TRUE(Texts::IsInt(" 42 "));
    // Blanks around the digits are accepted, but a sign, an inner blank or a decimal point is not.
    for (const char* text : {"-5", "", " ", "4 2", "4.0"}) EXPECT_FALSE(Texts::IsInt(text)) << text;
}

}  // namespace
