/*
 * Checks the toolbox helpers for text, collections, XML, streams, files, bits, angles, geometry
 * and time. Most cases are edge cases: groups that match nothing, duplicate keys, missing values,
 * wrapping angles and touching circles. The tests share no data of their own; the log, the clock
 * and the folder for files come from the engine fixture.
 */
#include <fstream>

#include "core/toolbox/CommonCollections.h"
#include "core/toolbox/CommonData.h"
#include "core/toolbox/CommonNumbers.h"
#include "core/toolbox/CommonTime.h"
#include "tests/support/EngineTest.h"

namespace {

using namespace Qelt::Common;
using testing::ElementsAre;
using testing::FieldsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::ThrowsMessage;
using CommonTest = EngineTest;

DESCRIBED_ENUM(Rank, Private, Captain);

TEST_F(CommonTest, PatternsCaptureAndReplace) {
    // Only the first match counts, and a group that took no part yields an empty text, so
    // positions stay fixed.
    EXPECT_THAT(Scanf("兵 12-7 and 3-4", R"((\d+)-(x)?(\d+))"), ElementsAre("12", "", "7"));
    EXPECT_THAT(Scanf("none", R"((\d))"), IsEmpty());
    // For "1-2" the pattern gives 2, then $ from $$, then 1. There is no group 9, so $9 stays as
    // it is, and so does the last $.
    EXPECT_EQ(StringReplace("1-2 3-4", R"((\d)-(\d))", "$2$$$1$9$"), "2$1$9$ 4$3$9$");
    // The empty match occurs before each character and at the end; it must step over the whole 兵,
    // not over its bytes.
    EXPECT_EQ(StringReplace("兵a", "x*", "."), ".兵.a.");
    // A matcher that recurses for each repetition would run out of stack here.
    EXPECT_EQ(StringReplace(std::string(200'000, 'a'), "(a|b)+", "c"), "c");
    EXPECT_THROW(Scanf("", "("), std::invalid_argument);
}

TEST_F(CommonTest, NamesAndCharactersAreChecked) {
    // One counter serves all names, so another name still gets the next number.
    EXPECT_EQ(GetUniqueName("ab"), "ab_100000");
    EXPECT_EQ(GetUniqueName("cd"), "cd_100001");
    EXPECT_EQ(EnumTryParse<Rank>("Captain"), Rank::Captain);
    EXPECT_FALSE(EnumTryParse<Rank>("captain"));
    EXPECT_FALSE(EnumTryParse<Rank>("1"));
    // The three bytes encode half of a surrogate pair, which is let through, while a whole emoji
    // is reported.
    EXPECT_FALSE(IsStringIllegal("士兵\xED\xA0\xBD"));
    EXPECT_TRUE(IsStringIllegal("a😀"));
}

TEST_F(CommonTest, ParsesMapsFromTexts) {
    const char* text = "a=1|b|c=2=3| d = 4 ";
    // "b" has no value and is dropped, as is the third part of "c=2=3". Spaces stay unless
    // trimming is requested.
    EXPECT_EQ(ConcatStringStringMap(SplitStringStringMap(text), ';'), "a=1;c=2; d = 4 ");
    EXPECT_EQ(ConcatStringStringMap(SplitStringStringMap(text, '|', '=', true), ';', ':'), "a:1;c:2;d:4");
    EXPECT_EQ(LogDictionaryString(SplitIntStringMap("2=b|-1=a"), 1), "    2 = b,\n    -1 = a,\n");
    // Keys are compared as numbers, so 01 is a duplicate of 1.
    for (const char* bad : {"1=a|1=b", "1=a|01=b", "x=a"}) EXPECT_THROW(SplitIntStringMap(bad), std::invalid_argument);
}

TEST_F(CommonTest, GroupsKeepTheOrderOfFirstAppearance) {
    auto groups = GroupList(std::vector{3, 4, 5}, [](int number) { return number % 2; });
    // Both functions return whether the key was new: 0 already has a group, 7 does not.
    EXPECT_FALSE(DictionaryListAdd(groups, 0, 6));
    EXPECT_TRUE(DictionarySet(groups, 7, {}));
    const auto lines = [](const std::vector<int>& group) { return LogCollectionString(group); };
    EXPECT_EQ(LogDictionaryString(groups, 0, lines), "1 = 3,\n5,\n,\n0 = 4,\n6,\n,\n7 = ,\n");
    EXPECT_THAT(TryGetDictionaryValue(groups, 8, {9}, "no {group}"), ElementsAre(9));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("no {group}"));
}

TEST_F(CommonTest, AttributesAreWrittenInPairsAndReadWithDefaults) {
    XmlElement root{"root"};
    // Names and values alternate; the last name lacks a value and gets an empty one. Such an
    // attribute counts as present, so its default is not used.
    WriteElementAttribute(root, "e", {"a", "1", "b"});
    EXPECT_EQ(root.ToString(), R"(<root><e a="1" b=""/></root>)");
    EXPECT_EQ(ParseXmlNodeAttribute(root.children[0], "b", "default"), "");
    EXPECT_EQ(ParseXmlNodeAttribute(root.children[0], "c", 7, [](const std::string& text) { return std::stoi(text); }),
              7);
}

TEST_F(CommonTest, StreamsAreCheckedBeforeAnythingIsCopied) {
    std::istringstream source = String2Stream("abcde");
    std::ostringstream destination;
    std::ofstream closed;
    EXPECT_THROW(CopyTo(source, nullptr), std::invalid_argument);
    EXPECT_THAT([&] { CopyTo(source, &closed); }, ThrowsMessage<std::runtime_error>(HasSubstr("StreamClosed")));
    EXPECT_THAT([&] { CopyTo(destination, &source); },
                ThrowsMessage<std::runtime_error>(HasSubstr("UnreadableStream")));
    EXPECT_THAT([&] { CopyTo(source, &source); }, ThrowsMessage<std::runtime_error>(HasSubstr("UnwritableStream")));
    // A buffer of two characters needs several rounds for five. The full result also shows that
    // the failed calls above consumed nothing.
    CopyTo(source, &destination, 2);
    EXPECT_EQ(destination.str(), "abcde");
}

TEST_F(CommonTest, FilesAreWrittenWithAByteOrderMark) {
    // The folder "inner" does not exist yet and is created. ReadText removes the mark again.
    Write(persistentFolder / "inner/text", "兵");
    EXPECT_EQ(persistentFolder.Read("inner/text"), "\xEF\xBB\xBF兵");
    EXPECT_EQ(ReadText(persistentFolder / "inner/text"), "兵");
    EXPECT_THAT(GetSubDirectoryNames(persistentFolder.Path()), ElementsAre("inner"));
}

TEST_F(CommonTest, BitsAreRotatedAndUnpacked) {
    EXPECT_EQ(RecyclingShiftLeft(uint8_t{0x81}, 1), 0x03);
    // The distance wraps at the width of the type, so 33 turns a 32-bit value by 1.
    EXPECT_EQ(RecyclingShiftRight(0x80000001u, 33), 0xC0000000u);
    // Only the low eight bits of each part are used: 0xF22 becomes 0x22.
    EXPECT_EQ(Bit4UInt(0x11, 0xF22, 0x33, 0x44), 0x11223344u);
    EXPECT_EQ(ConverHex2RGBA(0xFF000080), (Color{1, 0, 0, 128 / 255.0f}));

    EXPECT_EQ(DecodeVec3Base64("AACAPwAAAEAAAEBA"), (Vector3{1, 2, 3}));
    // Eight bytes fill x and y and leave z at 0, while thirteen are more than a vector holds and
    // throw. Text that is not Base64 is logged instead and gives zero.
    EXPECT_EQ(DecodeVec3Base64("AACAPwAAAEA="), (Vector3{1, 2, 0}));
    EXPECT_THROW(DecodeVec3Base64("AACAPwAAAEAAAEBAAA=="), std::length_error);
    EXPECT_EQ(DecodeVec3Base64("?"), Vector3::Zero());
    EXPECT_THAT(log.Errors(), ElementsAre("Exception: ?"));
}

TEST_F(CommonTest, AnglesAreNormalizedAndTurnInTheShorterDirection) {
    // Each row holds an angle, its value from 0 to below 360, and its value folded into -90 to 90:
    // 100 becomes 180 - 100 = 80. Adding 360 to -1e-6 rounds to 360 in a float, which must still
    // come out as 0.
    const float folds[][3] = {{-30, 330, -30}, {720, 0, 0}, {100, 100, 80}, {200, 200, -20}, {-1e-6f, 0, 0}};
    for (const auto& [angle, to360, to90] : folds) {
        EXPECT_EQ(SimplifyDegree_360(angle), to360);
        EXPECT_EQ(SimplifyDegree_90(angle), to90);
    }
    // From 10 to 350 the short way is backwards through 0: 10 - 15 = -5, which is 355. A step that
    // is too large stops at the target.
    const float turns[][4] = {{350, 10, 5, 355}, {350, 10, 30, 10}, {10, 100, 20, 30}, {10, 350, 15, 355}};
    for (const auto& [from, to, step, reached] : turns) EXPECT_EQ(DegreeTowards(from, to, step), reached);
}

TEST_F(CommonTest, IntersectsSegmentsWithCircles) {
    // Heights are ignored, so the 7 has no effect. A segment that starts inside crosses once, and
    // one that touches the circle reports the same point twice.
    EXPECT_THAT(LineInterCircle({-5, 7, 0}, {5, 0, 0}, {}, 2), FieldsAre(2, Vector3{-2, 0, 0}, Vector3{2, 0, 0}));
    EXPECT_THAT(LineInterCircle({10, 0, 0}, {15, 0, 0}, {10, 0, 0}, 1), FieldsAre(1, Vector3{11, 0, 0}, Vector3{}));
    EXPECT_THAT(LineInterCircle({-5, 0, 1}, {5, 0, 1}, {}, 1), FieldsAre(2, Vector3{0, 0, 1}, Vector3{0, 0, 1}));
    EXPECT_EQ(LineInterCircle({-5, 0, 0}, {-2, 0, 0}, {}, 1).count, 0);
    EXPECT_EQ(LineInterCircle({1, 0, 0}, {1, 0, 0}, {}, 1).count, 0);
}

TEST_F(CommonTest, TimesComeFromTheEnginesClock) {
    // This is 1 h 2 min 3.0456789 s; the digits beyond the unit are cut off, not rounded.
    clock.Advance(3723.0456789);
    EXPECT_EQ(GetFormatUTCTime(), "2026-01-01 01:02:03.045678");
    EXPECT_EQ(GetUtcTimestamp(), 1767229323045);
    EXPECT_EQ(GetLocalTimestamp(), 1767229323045);
}

TEST_F(CommonTest, TimestampsUseTheTimeZonesOffsetOf1970) {
    setenv("TZ", "CET-1CEST,M3.5.0,M10.5.0", 1);
    tzset();
    // The number is noon UTC. Summer time would give 14:00, but the offset of January 1970 is one
    // hour, hence 13:00.
    EXPECT_EQ(ConvertUnixTimeStampToDateTime("1719835200000").ToString(), "2024-07-01 13:00:00");
    EXPECT_EQ(ConvertUnixTimeStampToDateTimeString("-3600001"), "23:59:59");
    // The first is no number, the second is out of range; both exceptions derive from logic_error.
    for (const char* bad : {"soon", "9223372036854775807"})
        EXPECT_THROW(ConvertUnixTimeStampToDateTime(bad), std::logic_error);
}

}  // namespace
