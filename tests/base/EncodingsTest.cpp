/*
 * Checks digests, Base64, compression, text decoding and XML with known data and with input that
 * must be refused. The decoders return a result that can be empty: the tests dereference it for
 * good input and expect it to be false for bad input.
 */
#include <gmock/gmock.h>

#include "base/Base64.h"
#include "base/Compression.h"
#include "base/Digest.h"
#include "base/Strings.h"
#include "base/TextDecoding.h"
#include "base/Xml.h"

namespace {

using namespace std::string_view_literals;

TEST(Digest, MatchesThePublishedVectors) {
    EXPECT_EQ(Strings::ToHex(Digest::Md5(AsBytes("abc"))), "900150983cd24fb0d6963f7d28e17f72");
    EXPECT_EQ(Strings::ToHex(Digest::Sha256({})), "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855");
}

TEST(Base64, HandlesAllPaddingsAndRejectsInvalidText) {
    // One byte needs two padding signs and two bytes need one. Four bytes need two again, after a
    // complete group.
    const std::pair<const char*, const char*> cases[] = {{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foob", "Zm9vYg=="}};
    for (const auto& [plain, encoded] : cases) {
        EXPECT_EQ(Base64::Encode(AsBytes(plain)), encoded);
        EXPECT_EQ(Base64::Decode(encoded), ToBytes(plain));
    }
    // Spaces and line breaks are skipped, even inside a group.
    EXPECT_EQ(Base64::Decode(" Zm\r\n9v "), ToBytes("foo"));
    // Covers missing and incomplete padding, padding without enough data, data after the padding,
    // a sign outside the alphabet and padding after a complete group.
    for (const char* text : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", "Zm9-", "Zm9v----"})
        EXPECT_FALSE(Base64::Decode(text)) << text;
}

TEST(Compression, UnpacksOnlyCompleteData) {
    using namespace Compression;
    // Both unpackers take the data and a size, so one loop can test the two formats.
    const std::pair<decltype(&PackGzip), decltype(&UnpackGzipStart)> formats[] = {{PackGzip, UnpackGzipStart},
                                                                                  {PackLz4Block, UnpackLz4Block}};
    const Bytes data(200'000, 'x');
    for (const auto& [pack, unpack] : formats) {
        const Bytes packed = pack(data);
        EXPECT_EQ(*unpack(packed, data.size()), data);
        EXPECT_EQ(*unpack(pack({}), 0), Bytes());
        // The huge size must not matter: data that isn't packed gives no result.
        EXPECT_FALSE(unpack(AsBytes("not packed at all"), 2'000'000'000));
        // Cuts the packed data at each possible length. Even a loss of the last byte must be
        // noticed.
        for (size_t size = 0; size < packed.size(); ++size)
            ASSERT_FALSE(unpack(ByteView(packed).first(size), data.size()));
    }
    // For gzip the size is a limit, and the first 100 bytes are returned. For an LZ4 block it must
    // suffice for the whole content, so 100 is refused.
    EXPECT_EQ(UnpackGzipStart(PackGzip(data), 100)->size(), 100);
    EXPECT_FALSE(UnpackLz4Block(PackLz4Block(data), 100));
}

TEST(Compression, ReadsGzipOfAnotherProgram) {
    // A fixed stream tests the reader without PackGzip, so an error that both share can't hide.
    const Bytes packed = *Strings::FromHex("1f8b0800000000000003cb2d2d2e492d0200949269b806000000");
    EXPECT_EQ(*Compression::UnpackGzipStart(packed, 100), ToBytes("muster"));
}

TEST(TextDecoding, FollowsTheByteOrderMark) {
    // The same text in UTF-8 without and with a mark, then in UTF-16 and UTF-32 in both byte
    // orders. The mark of little-endian UTF-32 begins with that of UTF-16, so the longer one has
    // to be recognised first. The sv suffix keeps the zero bytes inside the literals.
    for (const auto bytes :
         {"a😀"sv, "\xEF\xBB\xBF\x61😀"sv, "\xFF\xFE\x61\0\x3D\xD8\0\xDE"sv, "\xFE\xFF\0\x61\xD8\x3D\xDE\0"sv,
          "\xFF\xFE\0\0\x61\0\0\0\0\xF6\x01\0"sv, "\0\0\xFE\xFF\0\0\0\x61\0\x01\xF6\0"sv}) {
        EXPECT_EQ(DecodeText(AsBytes(bytes)), "a😀");
    }
    // The last character has just one of its two bytes and becomes the replacement character.
    EXPECT_EQ(DecodeText(AsBytes("\xFF\xFE\x61\0\x62"sv)), "a\uFFFD");
}

TEST(Xml, ReadsAndWritesAttributesTextAndChildren) {
    const std::string document = R"(<army name="a&amp;b"><unit>x &lt; y</unit><unit/></army>)";
    // The declaration, the comment and the line breaks around the root are accepted but not kept,
    // so ToString returns the bare document.
    const XmlElement army = *XmlElement::Parse("<?xml version='1.0'?>\n<!-- note -->\n" + document + "\n");
    EXPECT_EQ(army.Attribute("name"), "a&b");
    EXPECT_FALSE(army.Attribute("size"));
    // Two children have this name, and the first one is returned.
    EXPECT_EQ(army.Child("unit")->text, "x < y");
    EXPECT_EQ(army.ToString(), document);
}

TEST(Xml, RejectsMalformedAndTooDeepDocuments) {
    // These 100,000 nested elements are well formed, so their depth is the only reason to refuse
    // them. A parser that calls itself for each level could run out of stack here.
    std::string deep;
    for (const char* tag : {"<a>", "</a>"}) {
        for (int level = 0; level < 100'000; ++level) deep += tag;
    }
    for (const auto text :
         {""sv, "words"sv, "<a>"sv, "<a></b>"sv, "<a/><a/>"sv, "<a/>words"sv, std::string_view(deep)}) {
        // The message shows the first 20 characters, since the deep document has 700,000.
        EXPECT_FALSE(XmlElement::Parse(text)) << text.substr(0, 20);
    }
}

}  // namespace
