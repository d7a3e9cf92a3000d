/*
 * Writes arrays of a sample record, compares the bytes with a fixed form and reads them back, then
 * feeds the reader damaged data. The form holds no field names or types, so Read must take the
 * fields in exactly the order in which Write puts them. Any change to the expected bytes means
 * that data written earlier can no longer be read.
 */
#include <gmock/gmock.h>

#include "base/Strings.h"
#include "foundation/config/binary/CReader.h"
#include "foundation/config/binary/CWriter.h"

namespace {

using namespace Cfg::IO;
using testing::ElementsAre;

struct Squad : IBinaryReadWriteable {
    void Read(ByteReader& reader) override {
        names = CReader::ReadArrayString(reader);
        awake = CReader::ReadArrayBoolean(reader);
        gold = CReader::ReadLong(reader);
        speed = CReader::ReadFloat(reader);
    }
    void Write(ByteWriter& writer) const override {
        CWriter::WriteArrayString(writer, names);
        CWriter::WriteArrayBoolean(writer, awake);
        CWriter::WriteLong(writer, gold);
        CWriter::WriteFloat(writer, speed);
    }

    std::vector<std::string> names{"Pan", ""};
    std::vector<bool> awake{true, false};
    int64_t gold = -2;
    float speed = 1.5f;
};

Bytes Written(const std::vector<Squad>& squads) {
    ByteWriter writer;
    CWriter::WriteArray(writer, squads);
    return writer.Finish();
}

TEST(BinaryForm, RecordsAreWrittenAsKnownBytesAndReadBack) {
    // In order: record count 1, name count 2, length 3 with "Pan", length 0, flag count 2, the
    // flags 1 and 0, then -2 in eight bytes and 1.5 in four. Counts take four bytes, lowest byte
    // first.
    EXPECT_EQ(Strings::ToHex(Written({Squad()})), "01000000020000000350616e00020000000100feffffffffffffff0000c03f");

    Squad other;
    other.names = {std::string(200, 'a')};
    other.awake = {};
    other.gold = 7;
    const Bytes bytes = Written({other});
    ByteReader reader(bytes);
    const Squad read = CReader::ReadArray<Squad>(reader).at(0);

    // The length follows two counts of four bytes each, hence offset 8. It is stored in groups of
    // seven bits, lowest first, with the high bit set if more follow: 200 is 0x48 + 128, giving C8
    // and then 01.
    EXPECT_THAT(ToBytes(ByteView(bytes).subspan(8, 2)), ElementsAre(0xC8, 0x01));
    EXPECT_EQ(std::tie(read.names, read.awake, read.gold), std::tie(other.names, other.awake, other.gold));
    EXPECT_EQ(reader.Remaining(), 0u);
}

TEST(BinaryForm, TruncatedDataAndWrongCountsThrow) {
    const Bytes whole = Written({Squad()});
    // Both claim 2147483647 items with nothing behind them, first as record count, then as string
    // length. The reader must report the end of the data and not trust the number.
    std::vector<Bytes> cases = {*Strings::FromHex("ffffff7f"), *Strings::FromHex("0100000001000000ffffffff07")};
    // Every shorter beginning of a valid array, the empty one included, must fail too.
    for (size_t size = 0; size < whole.size(); ++size) cases.push_back(ToBytes(ByteView(whole).first(size)));
    for (const Bytes& bytes : cases) {
        ByteReader reader(bytes);
        EXPECT_THROW(CReader::ReadArray<Squad>(reader), ByteReader::EndOfData) << Strings::ToHex(bytes);
    }

    // Read as a count this is -1, which means an empty array and is no error.
    const Bytes negativeCount(4, 0xFF);
    ByteReader reader(negativeCount);
    EXPECT_TRUE(CReader::ReadArrayInteger(reader).empty());
}

}  // namespace
