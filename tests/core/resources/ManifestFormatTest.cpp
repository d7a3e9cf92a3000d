/*
 * Checks how the bundle manifest and the web asset manifest are turned into bytes and read back.
 * Input comes from two sources: SampleManifest passes through the client's own writer, while
 * Stream composes records by hand, so that layouts of another tool and damaged data can be tried
 * too. A hand-made stream begins with the header from Stream's constructor, ties objects together
 * by their ids and is closed by End. Damaged input must give a failed result, and the table of
 * malicious streams also checks the reason.
 */
#include <gmock/gmock.h>

#include "base/ByteWriter.h"
#include "core/resources/manifest/BundleDatas.h"
#include "core/resources/web/WebAssetsCachingManifest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

/// Writes records as described by the standard, without using the client's writer.
class Stream {
public:
    // The header names object 1 as the root, so a test gives that id to its outermost object. Id 2
    // belongs to the library, which Class refers to in its last field.
    Stream() { Byte(0).Int(1).Int(-1).Int(1).Int(0).Byte(12).Int(2).Text("Any library"); }

    Stream& Byte(uint8_t value) { return Put(value); }
    Stream& Int(int32_t value) { return Put(value); }
    Stream& Long(int64_t value) { return Put(value); }
    // The length is a single byte, so a text must stay below 128 bytes: in the standard's length
    // prefix the top bit announces another byte.
    Stream& Text(std::string_view text) {
        Byte(text.size());
        for (const char letter : text) Byte(letter);
        return *this;
    }

    Stream& String(int id, std::string_view text) { return Byte(6).Int(id).Text(text); }
    Stream& Reference(int id) { return Byte(9).Int(id); }
    Stream& Null() { return Byte(10); }
    Stream& SameClass(int id, int earlier) { return Byte(1).Int(id).Int(earlier); }
    Stream& ObjectArray(int id, int length) { return Byte(16).Int(id).Int(length); }

    /// A member can have any type unless `primitive` is set.
    struct Member {
        std::string name;
        // Zero means "not set"; otherwise this is one of the type codes below, which Class writes
        // as it is.
        uint8_t primitive = 0;
    };

    // Writes the description by columns: all names, then all type kinds, then the codes of the
    // primitive members alone. Only the description is written here, so the caller must append one
    // value per member in the same order.
    Stream& Class(int id, std::string_view name, const std::vector<Member>& members) {
        Byte(5).Int(id).Text(name).Int(members.size());
        for (const Member& member : members) Text(member.name);
        for (const Member& member : members) Byte(member.primitive ? 0 : 2);
        for (const Member& member : members) {
            if (member.primitive) Byte(member.primitive);
        }
        return Int(2);
    }

    Bytes End() { return Byte(11).writer_.Finish(); }

private:
    // The type of the argument decides what the writer emits, so the public methods fix it through
    // their parameter types.
    Stream& Put(auto value) {
        writer_.Write(value);
        return *this;
    }

    ByteWriter writer_;
};

constexpr uint8_t kBoolean = 1;
constexpr uint8_t kInt32 = 8;
constexpr uint8_t kInt64 = 9;

// The values reach for edge cases: keys out of alphabetical order, a text of 300 bytes, a size
// above 32 bits, a name outside ASCII and an absent list of dependencies.
AB::BundleDatas SampleManifest() {
    AB::BundleDatas manifest;
    manifest.Datas.Add("b.ab", {"00ff", false, "b.ab", {{"a.ab", std::string(300, 'x')}}, int64_t{1} << 40});
    manifest.Datas.Add("a.ab", {"11", true, "a.ab", std::nullopt, 7});
    manifest.Names.Add("Assets/图.png", {true, "a.ab", "Assets/Main.spriteatlas", "图"});
    return manifest;
}

TEST(ManifestFormat, AManifestKeepsItsOrder) {
    for (const AB::BundleDatas& manifest : {SampleManifest(), AB::BundleDatas()}) {
        const Result<AB::BundleDatas> read = AB::BundleDatas::FromFile(manifest.ToFile());
        ASSERT_TRUE(read) << read.Error();
        // Compares in iteration order, so a reader that sorted "a.ab" before "b.ab" would fail.
        EXPECT_TRUE(std::ranges::equal(read->Datas, manifest.Datas));
        EXPECT_TRUE(std::ranges::equal(read->Names, manifest.Names));
    }
}

TEST(ManifestFormat, LoadsRecordsOfAnotherTool) {
    Stream stream;
    stream.Class(1, "AB.BundleDatas", {{"Names"}, {"Datas"}});
    // This object is the value of Names and has no pairs, which must read as an empty map. Datas
    // only points to object 4, which follows later.
    stream.Class(3, "Map without pairs", {{"HashSize", kInt32}}).Int(0).Reference(4);
    stream.Class(4, "Map", {{"KeyValuePairs"}}).Reference(5);
    stream.ObjectArray(5, 2);
    // The array's first pair is written in place, with the text "a.ab" as object 7 for later
    // reuse.
    stream.Class(-6, "Pair", {{"key"}, {"value"}}).String(7, "a.ab");
    stream.Class(
        8, "AB.BundleData",
        {{"bundleSize", kInt64}, {"bundleInPack", kBoolean}, {"bundleName"}, {"bundleHash"}, {"bundleDependencies"}});
    stream.Long(5).Byte(1).Reference(7).Byte(13).Byte(2);  // The last two members are a run of nulls.
    // The second pair reuses the layout of pair -6. Its key and value point forward to objects 12
    // and 10, so references can be resolved only once the later records are known.
    stream.SameClass(-9, -6).Reference(12).Reference(10);
    stream.SameClass(10, 8).Long(6).Byte(0).String(12, "b.ab").String(13, "ff").Reference(11);
    // An array of one text, which refers back to object 7 and so makes "b.ab" depend on "a.ab".
    stream.Byte(17).Int(11).Int(1).Reference(7);

    const Result<AB::BundleDatas> read = AB::BundleDatas::Deserialize(stream.End());

    ASSERT_TRUE(read) << read.Error();
    EXPECT_TRUE(read->Names.IsEmpty());
    ASSERT_EQ(read->Datas.Size(), 2);
    EXPECT_EQ(*read->Datas.Find("a.ab"), (AB::BundleData{"", true, "a.ab", std::nullopt, 5}));
    EXPECT_EQ(*read->Datas.Find("b.ab"), (AB::BundleData{"ff", false, "b.ab", {{"a.ab"}}, 6}));
}

// A few bytes per array double the work of following them: with 30, the 29 arrays lead to the text
// along 2^29 paths.
Bytes EachArrayHoldsTheNextTwice(int arrays) {
    Stream stream;
    for (int id = 1; id < arrays; ++id) stream.ObjectArray(id, 2).Reference(id + 1).Reference(id + 1);
    return stream.String(arrays, std::string(100, 'x')).End();
}

// The only element of each array is the next one, so a reader that recursed without a limit could
// exhaust the stack.
Bytes ArraysInsideEachOther(int arrays) {
    Stream stream;
    for (int id = 1; id <= arrays; ++id) stream.ObjectArray(id, 1);
    return stream.Null().End();
}

TEST(ManifestFormat, MaliciousStreamsAreRejected) {
    // Int(-1).Byte(7) forms the length prefix ff ff ff ff 07, which is 2147483647 in groups of
    // seven bits, with only the end record behind it. With a second Int(-1), eight bytes in a row
    // announce another.
    const std::pair<Bytes, const char*> cases[] = {
        {Stream().Class(1, "Another.Class", {}).End(), "root"},
        {Stream().Class(1, "AB.BundleDatas", {}).End(), "Datas is missing"},
        {Stream().ObjectArray(1, INT32_MAX).Byte(14).Int(INT32_MAX).End(), "too much"},
        {Stream().ObjectArray(1, -1).End(), "negative"},
        {Stream().ObjectArray(1, 2).Byte(13).Byte(3).End(), "run of nulls"},
        {Stream().ObjectArray(1, 1).Byte(13).Byte(0).End(), "run of nulls"},
        {Stream().ObjectArray(1, 1).Reference(1).End(), "too deeply"},
        {Stream().ObjectArray(1, 1).Reference(99).End(), "no target"},
        {Stream().String(1, "a").String(1, "b").End(), "twice"},
        {Stream().SameClass(1, 1).End(), "not declared"},
        {Stream().Byte(21).Int(1).End(), "not supported"},
        {Stream().Byte(6).Int(1).Int(-1).Byte(7).End(), "truncated"},
        {Stream().Byte(6).Int(1).Int(-1).Int(-1).End(), "truncated"},
        {EachArrayHoldsTheNextTwice(30), "too much"},
        {ArraysInsideEachOther(100'000), "too deeply"},
    };
    for (const auto& [stream, reason] : cases)
        EXPECT_THAT(AB::BundleDatas::Deserialize(stream).Error(), HasSubstr(reason));
}

TEST(ManifestFormat, ATruncatedFileIsRejected) {
    const Bytes records = AB::BundleDatas::Serialize(SampleManifest());
    // Every proper prefix is tried, from no bytes up to one byte less than the whole.
    for (size_t size = 0; size < records.size(); ++size) {
        EXPECT_FALSE(AB::BundleDatas::Deserialize(ByteView(records).first(size))) << size;
    }
    const Bytes file = SampleManifest().ToFile();
    for (size_t size = 0; size < file.size(); ++size)
        EXPECT_FALSE(AB::BundleDatas::FromFile(ByteView(file).first(size))) << size;
}

TEST(ManifestFormat, AListOfWebAssetsEndsAtItsCountNotAtItsCapacity) {
    const auto listOf = [](int count) {
        Stream stream;
        stream.Class(1, "Qelt.WebAssetsCachingManifest", {{"assetCaches"}});
        // The list keeps its count apart from its array, which has four places: one entry and a
        // run of three nulls.
        stream.Class(3, "List", {{"_items"}, {"_size", kInt32}}).Reference(4).Int(count).ObjectArray(4, 4);
        stream.Class(5, "Entry", {{"url"}, {"version"}, {"cacheTime", kInt64}, {"expiration", kInt32}});
        return stream.String(6, "a:b").String(7, "2").Long(0).Int(0).Byte(13).Byte(3).End();
    };
    EXPECT_THAT(Qelt::WebAssetsCachingManifest::Deserialize(listOf(1))->assetCaches,
                ElementsAre(Qelt::WebAssetCache{"a:b", "2"}));
    // A count of 5 exceeds the four places, so the list cannot be read.
    EXPECT_FALSE(Qelt::WebAssetsCachingManifest::Deserialize(listOf(5)));
}

}  // namespace
