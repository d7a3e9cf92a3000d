/*
 * Pins the codec's edge rules on hand-written bytes: what is written, what is skipped and which
 * error ends a decode. Hex goes through Wire and Decoded to become a record, and BytesOf turns a
 * record back into bytes. The inputs often give a record's length in one byte, which reading
 * accepts although writing pads it to five.
 */
#include <cmath>

#include "protocol/codec/IMessage.h"
#include "protocol/messages/Activities.h"
#include "protocol/messages/ChatRooms.h"
#include "protocol/messages/Items.h"
#include "protocol/messages/Login.h"
#include "protocol/messages/MapEntities.h"
#include "protocol/messages/PlayerProfile.h"
#include "tests/protocol/WireBytes.h"

namespace ProtoBuf {
namespace {

using Invalid = InvalidProtocolBufferException;

Bytes BytesOf(MessageView message) { return message.ToBytes(); }

// A field equal to zero is left out. Negative zero compares equal to zero, while NaN equals
// nothing, itself included, hence the isnan check.
TEST(Codec, WritesNaNButNotNegativeZero) {
    EXPECT_EQ(BytesOf(cspb::ClientInfo{.latitude = -0.0}), Bytes());
    EXPECT_TRUE(std::isnan(Decoded<cspb::Path>(BytesOf(cspb::Path{.speed = NAN})).speed));
}

// Decodes into a filled record, which Decoded would not do. The bytes set only field 4, so the
// four old values must vanish.
TEST(Codec, DecodingReplacesTheWholeRecord) {
    cspb::AuthAck ack{.errCode = cspb::ErrCodeFramework, .accessToken = "old", .characters = {{}}, .expireTs = 4};
    const Bytes bytes = Wire("20 07");
    CodedInputStream reader(bytes);
    ack.Decode(reader);
    EXPECT_EQ(ack, cspb::AuthAck{.accountID = 7});
}

// The second coord replaces the first instead of merging with it: X=1 is lost and only Z=9
// remains. List blocks add up instead: 1, then nothing, then 2 and 3.
TEST(Codec, AcceptsFieldsInAnyOrderAndUsesTheLastOfRepeatedOnes) {
    EXPECT_EQ(Decoded<cspb::CityBrief>(Wire("18 02 12 02 08 01 08 04 12 02 10 09 08 05")),
              (cspb::CityBrief{.cityID = 5, .coord = cspb::Coord{.Z = 9}, .isTeleported = true}));
    EXPECT_THAT(Decoded<cspb::BuffDeleteNtf>(Wire("0A 01 01 0A 00 0A 02 02 03")).ids, testing::ElementsAre(1, 2, 3));
}

TEST(Codec, SkipsUnknownFields) {
    const std::pair<const char*, const char*> kUnknown[] = {
        {"a number that is not used", "18 FF FF FF FF FF FF FF FF FF 01"},
        {"an unpacked element", "10 05"},
        {"a known number as eight bytes", "09 01 02 03 04 05 06 07 08"},
        {"a known number as four bytes", "0D 01 02 03 04"},
        {"a block", "1A 02 08 01"},
        {"groups in groups", "1B 08 01 23 08 02 24 1C"},
        {"the two wire types without meaning", "1E 1F"},
        {"field number zero", "02 00"},
    };
    // The valid field after each unknown one shows that skipping stopped at exactly the right
    // byte.
    for (const auto& [what, bytes] : kUnknown) {
        EXPECT_EQ(Decoded<cspb::UnlockFrameListAck>(Wire(bytes + std::string("12 01 07"))),
                  cspb::UnlockFrameListAck{.unlocked = {7}})
            << what;
    }
}

// Replacement happens before the length is written: the single byte C3 becomes three bytes, so the
// length is 3.
TEST(Codec, ReplacesMalformedTextWhenReadingAndWriting) {
    EXPECT_EQ(Decoded<cspb::TypIDVal>(Wire("0A 03 61 FF 62 10 02")), (cspb::TypIDVal{.typ = "a\uFFFDb", .ID = 2}));
    EXPECT_EQ(BytesOf(cspb::TypIDVal{.typ = "\xC3"}), Wire("0A 03 EF BF BD"));
}

// Key and value are both left out as defaults, which leaves an entry of length 0. Reading drops
// such an entry.
TEST(Codec, APairOfDefaultsIsWrittenButNotReadBack) {
    const Bytes bytes = BytesOf(cspb::ChatRoom{.authority = {{0, 0}}});
    EXPECT_EQ(bytes, Wire("3A 80 80 80 80 00"));
    EXPECT_EQ(Decoded<cspb::ChatRoom>(bytes), cspb::ChatRoom());
}

// The repeated "k" is found although "a" stands between the two.
TEST(Codec, RejectsAMapWithARepeatedKey) {
    EXPECT_THROW(Decoded<cspb::UseItem>(Wire("1A 03 0A 01 6B 1A 03 0A 01 61 1A 03 0A 01 6B")), Invalid);

    cspb::ChatRoom room;
    // Descending keys must come back in the same order, so reading does not sort the pairs.
    for (int key = 200'000; key > 0; --key) room.authority.push_back({key, 1});
    EXPECT_TRUE(Decoded<cspb::ChatRoom>(BytesOf(room)) == room);
    room.authority.push_back({123'456, 2});
    EXPECT_THROW(Decoded<cspb::ChatRoom>(BytesOf(room)), Invalid);
}

// Fields 2, 6 and 5 arrive in turn and only the last stays. A member holding zero or empty text
// writes nothing, so the choice of member is lost. Signed members are zigzag-coded: -2 becomes 3.
TEST(Codec, AOneOfKeepsTheLastMemberAndWritesNoDefault) {
    EXPECT_EQ(Decoded<cspb::MailTextArg>(Wire("10 02 32 00 2A 01 61")), cspb::MailTextArg{.strv = std::string("a")});
    EXPECT_EQ(BytesOf(cspb::MailTextArg{.i32v = 0}), Bytes());
    EXPECT_EQ(BytesOf(cspb::MailTextArg{.strv = std::string()}), Bytes());
    EXPECT_EQ(BytesOf(cspb::MailTextArg{.i64v = -2}), Wire("18 03"));
}

// Resetting a member that is not set leaves the set one alone.
TEST(Codec, SettingAMemberOfAOneOfClearsTheOther) {
    cspb::ActvModuleUnion module{.moduleID = 3, .common = cspb::PublicModule()};
    module.ResetquestList();
    EXPECT_TRUE(module.ShouldSerializecommon());
    module.Setrank(cspb::RankModule{.rankID = 2});
    EXPECT_FALSE(module.ShouldSerializecommon());
    EXPECT_EQ(module.rank.ValueOrDefault().rankID, 2);
    module.Resetrank();
    EXPECT_EQ(module, cspb::ActvModuleUnion{.moduleID = 3});
}

// Without debug assertions, the macro only runs the statement and expects no death.
TEST(CodecDeathTest, EncodingTwoMembersOfAOneOfAsserts) {
    EXPECT_DEBUG_DEATH(BytesOf(cspb::MailTextArg{.i32v = 1, .fltv = 2.0f}), "only one member");
}

// A length is checked against the enclosing record, not just the input: in "0A 02 1A 05 ..." five
// bytes do follow, but the outer record has only two. Lengths are signed 32-bit values: FF FF FF
// FF 07 is the largest and merely truncated, while FF FF FF FF 0F is -1.
TEST(Codec, RejectsMalformedBytes) {
    const std::pair<const char*, Invalid> kCases[] = {
        {"10", Invalid::TruncatedMessage()},
        {"10 80", Invalid::TruncatedMessage()},
        {"1D 01 02", Invalid::TruncatedMessage()},
        {"1A 05 01", Invalid::TruncatedMessage()},
        {"0A 05 08 01", Invalid::TruncatedMessage()},
        {"0A 02 1A 05 08 01 08 01 08", Invalid::TruncatedMessage()},
        {"0A 02 08 80 01 10 01 10 01 10 01 10 01 10 01", Invalid::TruncatedMessage()},
        {"0A FF FF FF FF 07 08 01", Invalid::TruncatedMessage()},
        {"0A 08 1A 06 1A FF FF FF FF 07", Invalid::TruncatedMessage()},
        {"1B 08 01", Invalid::TruncatedMessage()},
        {"0A FF FF FF FF 0F", Invalid::NegativeSize()},
        {"1A FF FF FF FF FF FF FF FF FF 01", Invalid::NegativeSize()},
        {"10 FF FF FF FF FF FF FF FF FF FF 01", Invalid::MalformedVarint()},
        {"10 01 00", Invalid::InvalidTag()},
        {"80 00", Invalid::InvalidTag()},
        {"1C", Invalid::StrayEndGroup()},
        {"1B 24", Invalid("Mismatched end-group tag. Started with field 3; ended with field 4")},
    };
    for (const auto& [bytes, error] : kCases) {
        EXPECT_THAT([hex = bytes] { Decoded<cspb::EntitiesNtf>(Wire(hex)); }, FailsWith(error)) << bytes;
    }
}

// The list's two bytes are 01 and 80. The 80 needs another byte, which must not be taken from
// beyond the list.
TEST(Codec, RejectsATruncatedListOrMap) {
    EXPECT_THAT([] { Decoded<cspb::BuffDeleteNtf>(Wire("0A 02 01 80 01")); }, FailsWith(Invalid::TruncatedMessage()));
    EXPECT_THAT([] { Decoded<cspb::ChatRoom>(Wire("3A 04 08 01")); }, FailsWith(Invalid::TruncatedMessage()));
}

// The second entity reads ID 2 and then meets tag zero. It is dropped whole, while the timestamp
// and the first entity stay.
TEST(Codec, AFailureKeepsTheValuesBeforeTheBrokenElement) {
    IMessage message(cspb::EntitiesNtf::kType);
    EXPECT_THROW(message.Decode(Wire("10 09 0A 02 08 01 0A 03 08 02 00")), Invalid);
    EXPECT_EQ(message.As<cspb::EntitiesNtf>(), (cspb::EntitiesNtf{.entities = {{.ID = 1}}, .timestamp = 9}));
}

TEST(Codec, RejectsTooDeeplyNestedEntities) {
    cspb::EntityInfo entity{.ID = 1};
    // Each call nests three records deeper: the property, the rally troop and the entity. With a
    // limit of 10, for instance, depth 9 would pass and 12 fail.
    const auto wrap = [&] {
        entity = {.property = cspb::PropertyUnion{.rallyTroop = cspb::RallyTroopInfo{.troops = {entity}}}};
    };
    for (int records = 3; records <= CodedInputStream::DefaultRecursionLimit; records += 3) wrap();
    EXPECT_EQ(Decoded<cspb::EntityInfo>(BytesOf(entity)), entity);
    wrap();
    EXPECT_THAT([&] { Decoded<cspb::EntityInfo>(BytesOf(entity)); }, FailsWith(Invalid::RecursionLimitExceeded()));
}

// Each two-byte empty record needs sizeof(ClientInfo) once decoded, so a small input would fill
// 512 MiB.
TEST(Codec, LimitsTheMemoryOfDecodedValues) {
    Bytes emptyRecords;
    for (size_t bytes = 0; bytes < 512 << 20; bytes += sizeof(cspb::ClientInfo)) {
        emptyRecords.insert(emptyRecords.end(), {0x22, 0x00});
    }
    EXPECT_THAT([&] { Decoded<cspb::AuthReq>(emptyRecords); }, FailsWith(Invalid::SizeLimitExceeded()));
}

// Unlike std::optional, dereferencing an absent value throws.
TEST(Opt, CopiesDeeplyAndThrowsWhenAbsent) {
    cspb::LoginAck ack{.city = cspb::CityBrief{.cityID = 1}};
    cspb::LoginAck copy = ack;
    copy.city->cityID = 2;
    EXPECT_EQ(ack.city->cityID, 1);
    EXPECT_THROW(*ack.playerInfo, std::bad_optional_access);
    EXPECT_THROW(*ack.city->coord, std::bad_optional_access);
}

TEST(IMessage, CanOnlyBeReadAsItsOwnClass) {
    const IMessage message(cspb::LogoutReq{.playerID = 3});
    EXPECT_EQ(message.As<cspb::LogoutReq>().playerID, 3);
    EXPECT_EQ(message.TryAs<cspb::LoginAck>(), nullptr);
    EXPECT_THROW(message.As<cspb::LoginAck>(), std::logic_error);
}

}  // namespace
}  // namespace ProtoBuf
