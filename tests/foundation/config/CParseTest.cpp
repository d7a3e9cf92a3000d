/*
 * Checks how the text of table cells becomes numbers, lists, JSON members and records. Strictness
 * differs by kind: a single number falls back to 0 or to the limit of its type, while a list with
 * one bad element throws. Members of a JSON object are turned into text first and then follow the
 * lenient number rules. Records can nest, and some accept an empty cell while others need an
 * object.
 */
#include "foundation/config/cells/CParse.h"

#include <gmock/gmock.h>

#include "foundation/config/cells/CompoundCells.h"

namespace {

using namespace Cfg::Cm;
using Cfg::H::CParse;
using testing::ElementsAre;
using testing::IsEmpty;

TEST(CParse, NumbersAreReadLeniently) {
    // The columns are the text and its value as int, as int64 and as float. Fractions are cut
    // towards zero, so -12.9 gives -12. Integers stop at their limits, but a float out of range
    // becomes 0: 1e39 gives INT32_MAX, INT64_MAX and 0. 16777217 is 2^24 + 1, which a float cannot
    // hold, hence 16777216. Commas may group digits, but not lead the number or follow the decimal
    // point.
    const std::tuple<const char*, int, int64_t, float> cases[] = {
        {"", 0, 0, 0},
        {" 12 ", 12, 12, 12},
        {"+16777217", 16777217, 16777217, 16777216},
        {"-12.9", -12, -12, -12.9f},
        {"1e3", 1000, 1000, 1000},
        {"1,000.5", 1000, 1000, 1000.5f},
        {"3e9", INT32_MAX, 3'000'000'000, 3e9f},
        {"-1e30", INT32_MIN, INT64_MIN, -1e30f},
        {"1e39", INT32_MAX, INT64_MAX, 0},
        {"-1e400", INT32_MIN, INT64_MIN, 0},
        {",5", 0, 0, 0},
        {"1.5,0", 0, 0, 0},
        {"12abc", 0, 0, 0},
        {"nan", 0, 0, 0},
    };
    for (const auto& [text, integer, wide, fraction] : cases) {
        SCOPED_TRACE(text);
        EXPECT_EQ(CParse::ReadInteger(text), integer);
        EXPECT_EQ(CParse::ReadLong(text), wide);
        EXPECT_EQ(CParse::ReadFloat(text), fraction);
    }
    // Case and outer spaces are ignored, but a number does not count as true.
    EXPECT_TRUE(CParse::ReadBoolean(" TRUE "));
    EXPECT_FALSE(CParse::ReadBoolean("1"));
}

TEST(CParse, ListsNeedAnArrayOfValidElements) {
    EXPECT_THAT(CParse::ReadArrString(R"(["1.5", 2, true])"), ElementsAre("1.5", "2", "True"));
    EXPECT_THAT(CParse::ReadArrInt(R"([1, "-2"])"), ElementsAre(1, -2));
    EXPECT_THAT(CParse::ReadArrFloat(R"([1, "2.5"])"), ElementsAre(1, 2.5));
    for (const char* text : {"", "{}", "[null]", "[1"}) EXPECT_ANY_THROW(CParse::ReadArrString(text)) << text;
    // A fraction in a list is an error, although ReadInteger would cut it to 2.
    EXPECT_ANY_THROW(CParse::ReadArrInt("[2.5]"));
    EXPECT_ANY_THROW(CParse::ReadArrFloat(R"(["x"])"));
    // The wrong kind of JSON does not throw in these two calls; the result is null or empty, and
    // the caller has to check it.
    EXPECT_TRUE(CParse::ReadMap("[]").IsNull());
    EXPECT_FALSE(CParse::ReadArr("{}"));
}

TEST(CParse, MembersAreConvertedFromTheirText) {
    const Json map =
        CParse::ReadMap(R"({"text": "7", "fraction": 7.5, "truth": true, "null": null, "list": [1.9, "x"]})");

    EXPECT_EQ(CParse::ReadInteger(map, "text"), 7);
    EXPECT_EQ(CParse::ReadInteger(map, "fraction"), 7);
    EXPECT_EQ(CParse::ReadDouble(map, "fraction"), 7.5);
    // The text of true is no number, so the lenient rule gives 0.
    EXPECT_EQ(CParse::ReadInteger(map, "truth"), 0);
    // Elements of a member list are lenient too: 1.9 is cut to 1 and "x" becomes 0, where
    // ReadArrInt would throw.
    EXPECT_THAT(CParse::ReadArrayI(map, "list"), ElementsAre(1, 0));
    EXPECT_THAT(CParse::ReadArrayS(map, "missing"), IsEmpty());
    // A member that is null throws, whereas a missing list is merely empty.
    EXPECT_ANY_THROW(CParse::ReadInteger(map, "null"));
    EXPECT_ANY_THROW(CParse::ReadArrayF(map, "text"));
    // Without any object, ReadLong gives 0 but ReadFloat throws.
    EXPECT_EQ(CParse::ReadLong(Json(), "any"), 0);
    EXPECT_ANY_THROW(CParse::ReadFloat(Json(), "any"));
}

TEST(CParse, RecordsNestAndSomeNeedAnObject) {
    const auto condition =
        CParse::ReadMap<COpArgs_sissi>(R"({"op": "and", "args": [{"op": "ge", "typ": "lvl", "id": 2, "val": 3}, 5]})");
    const auto rewards =
        CParse::ReadArr<CSettingAsset_oo>(R"([{"setting": {"serial_number": 4, "ishighlight": true}}])");

    EXPECT_THAT(condition.Args, testing::SizeIs(2));
    EXPECT_EQ(std::tie(condition.Op, condition.Args[0].Op, condition.Args[0].Typ, condition.Args[0].Id,
                       condition.Args[0].Val),
              std::tuple("and", "ge", "lvl", 2, 3));
    // The second argument is the number 5 and not an object. It keeps its place in the list as a
    // record with default values.
    EXPECT_EQ(condition.Args.at(1).Typ, "");
    EXPECT_FALSE(rewards.at(0).Asset);
    EXPECT_EQ(rewards.at(0).Setting.value().SerialNumber, 4);
    EXPECT_FALSE(rewards.at(0).Setting.value().Ishighlight);
    EXPECT_EQ(CParse::ReadDictionary<CRowCol_ii>(CParse::ReadMap(R"({"a": {"row": 1, "col": 2}})"))["a"].Col, 2);
    EXPECT_EQ(CParse::ReadMap<CTypTxt_ss>("").Txt, "");
    EXPECT_ANY_THROW(CParse::ReadMap<COpArgs_sissi>(""));
    // Here an element that is not an object throws, unlike the 5 among the arguments above.
    EXPECT_ANY_THROW(CParse::ReadArr<CSettingAsset_oo>("[1]"));
}

}  // namespace
