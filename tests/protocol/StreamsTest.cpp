/*
 * Tests the reader and writer of the wire format on arrays and on streams. One sequence holding a
 * value of each tested kind serves both directions: kOneOfEach is its expected encoding,
 * WriteOneOfEach produces it and ExpectOneOfEach reads it back, so the three must be changed
 * together. The remaining tests cover what happens at boundaries: buffer ends, partial arrays,
 * length limits, nesting limits and the disposal of the underlying stream.
 */
#include <array>

#include "protocol/streams/CodedOutputStream.h"
#include "protocol/streams/MemoryStream.h"
#include "tests/protocol/WireBytes.h"
#include "tests/support/LogRecorder.h"

namespace ProtoBuf {
namespace {

using Invalid = InvalidProtocolBufferException;

/// Returns one byte per read, like a slow source.
class TricklingStream : public MemoryStream {
public:
    using MemoryStream::MemoryStream;
    // Forces a reader to go on asking until it has a whole value. The target must have room for at
    // least one byte, as first(1) requires.
    size_t Read(std::span<uint8_t> target) override { return MemoryStream::Read(target.first(1)); }
};

// The tag is 16 << 3 | 2 = 130, written as 82 01. A negative int32 is extended to 64 bits and
// takes ten bytes, whereas zigzag turns INT32_MIN into UINT32_MAX, which takes five. Fixed-size
// values start with their lowest byte.
constexpr std::string_view kOneOfEach =
    "82 01  FF FF FF FF FF FF FF FF FF 01  FF FF FF FF 0F  FF FF FF FF 0F  FF FF FF FF FF FF FF FF FF 01"
    "04 03 02 01  FE FF FF FF FF FF FF FF  00 00 C0 3F  00 00 00 00 00 00 E0 3F  01  02 C3 A9  02 00 FF";

void WriteOneOfEach(CodedOutputStream& writer) {
    writer.WriteTag(16, WireFormat::WireType::LengthDelimited);
    writer.WriteInt32(-1);
    writer.WriteUInt32(UINT32_MAX);
    writer.WriteSInt32(INT32_MIN);
    writer.WriteSInt64(INT64_MIN);
    writer.WriteFixed32(0x01020304);
    writer.WriteSFixed64(-2);
    writer.WriteFloat(1.5f);
    writer.WriteDouble(0.5);
    writer.WriteBool(true);
    writer.WriteString("é");
    writer.WriteBytes(Bytes{0x00, 0xFF});
}

// Takes the reader by value so that callers can pass a temporary.
void ExpectOneOfEach(CodedInputStream reader) {
    EXPECT_EQ(reader.ReadTag(), 130);
    EXPECT_EQ(reader.Position(), 2);
    EXPECT_EQ(reader.ReadInt32(), -1);
    EXPECT_EQ(reader.ReadUInt32(), UINT32_MAX);
    EXPECT_EQ(reader.ReadSInt32(), INT32_MIN);
    EXPECT_EQ(reader.ReadSInt64(), INT64_MIN);
    EXPECT_EQ(reader.ReadFixed32(), 0x01020304);
    EXPECT_EQ(reader.ReadSFixed64(), -2);
    EXPECT_EQ(reader.ReadFloat(), 1.5f);
    EXPECT_EQ(reader.ReadDouble(), 0.5);
    EXPECT_TRUE(reader.ReadBool());
    EXPECT_EQ(reader.ReadString(), "é");
    EXPECT_EQ(reader.ReadBytes(), (Bytes{0x00, 0xFF}));
    // Tag 0 signals the regular end of the input, which also proves that no byte is left over.
    EXPECT_EQ(reader.ReadTag(), 0);
}

TEST(CodedOutputStream, WritesTheSameBytesWithAnyBuffer) {
    const Bytes filling(300, 0x61);
    // Lengths of nested messages are padded to five bytes. B2 82 80 80 00 is 50 + 2 * 128 = 306:
    // five bytes for the inner length, 300 of filling and the final 07. AC 82 80 80 00 is 44 + 2 *
    // 128 = 300.
    Bytes expected = Wire("EE" + std::string(kOneOfEach) + "B2 82 80 80 00  AC 82 80 80 00");
    expected.insert(expected.end(), filling.begin(), filling.end());
    expected.push_back(0x07);

    // The small sizes cannot hold a ten-byte number in one piece. WriteOneOfEach produces 63
    // bytes, so a buffer of 64 has one byte left when the five-byte length comes, and a buffer of
    // 66 has three.
    for (const int32_t bufferSize : {1, 2, 3, 7, 11, 64, 66, 300, 4096}) {
        MemoryStream output;
        output.Write(Wire("EE"));
        CodedOutputStream writer(output, bufferSize);
        WriteOneOfEach(writer);
        writer.WriteMessage([&](CodedOutputStream& outer) {
            outer.WriteRepeated([&](CodedOutputStream& inner) { inner.WriteRawBytes(filling); });
            outer.WriteRawTag(0x07);
        });
        // The position includes the EE that was in the stream before the writer existed, and also
        // the bytes not yet flushed.
        EXPECT_EQ(writer.Position(), std::ssize(expected));
        writer.Flush();
        EXPECT_EQ(output.Content(), expected) << bufferSize;
    }
}

TEST(CodedOutputStream, WritesOnlyToItsPartOfAnArray) {
    std::array<uint8_t, 5> array{};
    // The writer owns the indices 1 to 3 only. The zeros around them must remain untouched.
    CodedOutputStream writer(array, 1, 3);
    writer.WriteUInt32(300);
    EXPECT_EQ(writer.SpaceLeft(), 1);
    EXPECT_THROW(writer.CheckNoSpaceLeft(), std::logic_error);
    // The order of these failures matters. A message needs five bytes for its length and must fail
    // without using the last free byte. The ten-byte -1 then fails too, but only after putting its
    // first FF there, so no space is left afterwards.
    EXPECT_THROW(writer.WriteMessage([](CodedOutputStream&) {}), CodedOutputStream::OutOfSpaceException);
    EXPECT_THROW(writer.WriteInt32(-1), CodedOutputStream::OutOfSpaceException);
    EXPECT_NO_THROW(writer.CheckNoSpaceLeft());
    EXPECT_THAT(array, testing::ElementsAre(0x00, 0xAC, 0x02, 0xFF, 0x00));
    // Three bytes from index 3 would end at 6, beyond the array's five.
    EXPECT_THROW(CodedOutputStream(array, 3, 3), std::out_of_range);
}

TEST(CodedOutputStream, AMissingTextIsLoggedAndWrittenAsEmpty) {
    LogRecorder log;
    MemoryStream output;
    CodedOutputStream writer(output);
    writer.WriteString(std::nullopt);
    writer.Flush();
    EXPECT_EQ(output.Content(), Wire("00"));
    EXPECT_THAT(log.Texts(LogLevel::Error), testing::ElementsAre("CodedOutputStream.WriteString, meet a null value!"));
}

TEST(CodedStreams, DisposeTheirStreamUnlessItIsLeftOpen) {
    MemoryStream stream;
    CodedOutputStream writer(stream, /*leaveOpen=*/true);
    writer.WriteBool(true);
    // Must flush although the stream stays open: otherwise the buffered 01 would be missing in
    // front of the 02 written next.
    writer.Dispose();
    CodedInputStream(stream, /*leaveOpen=*/true).Dispose();
    stream.Write(Wire("02"));
    EXPECT_EQ(stream.Content(), Wire("01 02"));

    MemoryStream input;
    // Without leaveOpen, disposing the reader or writer also closes its stream, and writing to
    // that stream then throws.
    CodedOutputStream(stream).Dispose();
    CodedInputStream(input).Dispose();
    EXPECT_THROW(stream.Write(Wire("03")), std::logic_error);
    EXPECT_THROW(input.Write(Wire("03")), std::logic_error);
}

TEST(CodedInputStream, ReadsTheSameValuesFromAnySource) {
    const Bytes bytes = Wire(kOneOfEach);
    MemoryStream whole(bytes);
    TricklingStream trickle(bytes);
    ExpectOneOfEach(CodedInputStream(bytes));
    ExpectOneOfEach(CodedInputStream(whole));
    ExpectOneOfEach(CodedInputStream(trickle));
}

TEST(CodedInputStream, ReadsAndSkipsMoreThanItsBufferHolds) {
    // 90 4E is the length 16 + 78 * 128 = 10000.
    Bytes bytes = Wire("90 4E");
    bytes.resize(2 + 10'000, 'a');
    MemoryStream input(bytes);
    EXPECT_EQ(CodedInputStream(input).ReadString(), std::string(10'000, 'a'));

    input.SetPosition(0);
    CodedInputStream reader(input);
    reader.SkipRawBytes(9'000);
    EXPECT_EQ(reader.Position(), 9'000);
    // 9000 + 1003 is one more than the 10002 bytes of the input.
    EXPECT_THAT([&] { reader.SkipRawBytes(1'003); }, FailsWith(Invalid::TruncatedMessage()));
}

TEST(CodedInputStream, PeeksAtATagWithoutConsumingIt) {
    const Bytes bytes = Wire("EE 08 10 18");
    // The reader sees only 08 10. The bytes around them must never turn up as tags.
    CodedInputStream reader(bytes, 1, 2);
    EXPECT_EQ(reader.ReadTag(), 0x08);
    EXPECT_FALSE(reader.MaybeConsumeTag(0x18));
    EXPECT_EQ(reader.PeekTag(), 0x10);
    // Peeking does not change the last tag; consuming the peeked tag does. At the end the last tag
    // is 0, which leaves no field to skip.
    EXPECT_EQ(reader.LastTag(), 0x08);
    EXPECT_TRUE(reader.MaybeConsumeTag(0x10));
    EXPECT_EQ(reader.ReadTag(), 0);
    EXPECT_THROW(reader.SkipLastField(), std::logic_error);
}

TEST(CodedInputStream, AMessageMustBeReadCompletelyButAMapEntryNeedNot) {
    // A length of 2 followed by the tag 08 and its value 01. The callback reads only the tag, so
    // one byte remains.
    const Bytes bytes = Wire("02 08 01");
    const auto readOneTag = [](CodedInputStream& reader) { reader.ReadTag(); };
    EXPECT_THAT([&] { CodedInputStream(bytes).ReadMessage(readOneTag); }, FailsWith(Invalid::MoreDataAvailable()));
    EXPECT_NO_THROW(CodedInputStream(bytes).ReadMapItor(readOneTag));
}

TEST(CodedInputStream, ALimitThatWouldOverflowIsATruncatedMessage) {
    const Bytes bytes = Wire("01 02 03");
    CodedInputStream reader(bytes);
    // Moves the position to 1, so that adding INT32_MAX exceeds the 32-bit range. An unchecked sum
    // would become negative and look like an acceptable limit.
    reader.ReadRawByte();
    EXPECT_THAT([&] { reader.PushLimit(INT32_MAX); }, FailsWith(Invalid::TruncatedMessage()));
    EXPECT_THAT([&] { reader.ReadRawBytes(INT32_MAX); }, FailsWith(Invalid::TruncatedMessage()));
}

TEST(CodedInputStream, GroupsCountForTheRecursionLimit) {
    // 0B starts a group of field 1 and 0C ends it. ReadTag takes the outermost start, and
    // SkipLastField must then descend through all the others to find the matching end.
    const auto skipGroups = [](size_t depth) {
        Bytes bytes(depth, 0x0B);
        bytes.resize(2 * depth, 0x0C);
        CodedInputStream reader(bytes);
        reader.ReadTag();
        reader.SkipLastField();
    };
    EXPECT_NO_THROW(skipGroups(64));
    EXPECT_THAT([&] { skipGroups(65); }, FailsWith(Invalid::RecursionLimitExceeded()));
}

TEST(CodedInputStream, AppliesSizeAndRecursionLimits) {
    MemoryStream input(Wire("03 02 08 01"));
    // The tag is a single byte, yet reading it fails, because the stream holds four bytes and the
    // limit is 3.
    EXPECT_THAT([&] { CodedInputStream::CreateWithLimits(input, 3, 1).ReadTag(); },
                FailsWith(Invalid::SizeLimitExceeded()));

    input.SetPosition(0);
    // Now the input is exactly as long as the limit, so only the nesting can fail: the outer
    // message uses up the one permitted level and the inner one exceeds it.
    auto reader = CodedInputStream::CreateWithLimits(input, 4, 1);
    const auto readInner = [](CodedInputStream& inner) { inner.ReadMessage([](CodedInputStream&) {}); };
    EXPECT_THAT([&] { reader.ReadMessage(readInner); }, FailsWith(Invalid::RecursionLimitExceeded()));
    EXPECT_THROW(CodedInputStream::CreateWithLimits(input, 0, 1), std::out_of_range);
    EXPECT_THROW(CodedInputStream::CreateWithLimits(input, 1, 0), std::out_of_range);
}

TEST(CodedInputStream, ReadsOnlyTheBytesOfAVarintFromAStream) {
    MemoryStream input(Wire("AC 02 80"));
    EXPECT_EQ(CodedInputStream::ReadRawVarint32(input), 300);
    // The reader may take no byte beyond the number, since the caller goes on reading from the
    // same stream. The remaining 80 announces a further byte that does not exist.
    EXPECT_EQ(input.Position(), 2);
    EXPECT_THAT([&] { CodedInputStream::ReadRawVarint32(input); }, FailsWith(Invalid::TruncatedMessage()));
}

}  // namespace
}  // namespace ProtoBuf
