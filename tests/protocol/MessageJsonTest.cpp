/*
 * Checks how messages become JSON and come back, and how they print as text for people. The JSON
 * tests compare whole strings and the beginnings of error messages, so key order, written default
 * values and error paths are all part of the contract. The text tests fill messages in memory and
 * examine ToString, which must replace secret values however deeply they are nested. The tests
 * share no state.
 */
#include "protocol/codec/MessageJson.h"

#include <gmock/gmock.h>

#include "protocol/messages/Account.h"
#include "protocol/messages/ChatRooms.h"
#include "protocol/messages/Login.h"
#include "protocol/messages/SaveRecord.h"

namespace ProtoBuf {
namespace {

using testing::HasSubstr;
using testing::Not;
using testing::StartsWith;

// Dereferences the parse result unchecked, so the text must be well-formed JSON. The returned
// Result therefore reports only errors from mapping the JSON to the message.
template <class Message>
Result<Message> Parsed(std::string_view text) {
    return MessageFromJson<Message>(*Json::Parse(text));
}

TEST(MessageJson, TheSaveRecordHasEveryKeyInOrder) {
    // The time stamp is 2^53 + 1, which a double cannot hold: a detour through floating point
    // would yield 9007199254740992 and fail the test.
    const cspb::SyncData record{.FakeWarStartTimeStamp = 9007199254740993, .Formation = {{.PosId = 0, .ArmyId = 5}}};
    const std::string text =
        R"({"GoldResCount":0,"DiamondResCount":0,"CurrentLevel":0,"FakeWarResCount":0,"FakeWarResEff":0,)"
        R"("FakeWarStartTimeStamp":9007199254740993,"Formation":[{"PosId":0,"ArmyId":5}],"FormationBag":[],)"
        R"("FlashcardCount":0,"FlashcardCost":0,"FlashcardCostType":0,"Flushcard":[],"LastWatchAdsTimeStamp":0,)"
        R"("WatchAdsCount":0,"CurTutorialStep":0})";
    EXPECT_EQ(MessageToJson(record).ToString(), text);
    EXPECT_EQ(*Parsed<cspb::SyncData>(text), record);
}

TEST(MessageJson, IgnoresUnknownMissingAndNullMembers) {
    EXPECT_EQ(*Parsed<cspb::SyncData>(R"({"Later":[1],"Formation":null,"CurrentLevel":4})"),
              cspb::SyncData{.CurrentLevel = 4});
}

TEST(MessageJson, ReportsThePathOfAnInvalidField) {
    // The path ends at the field that was refused and contains no list index: the bad second entry
    // of Formation gives "SyncData.Formation.ArmyId". 2147483648 is one more than the largest
    // 32-bit signed integer.
    const std::pair<const char*, const char*> kCases[] = {
        {"[]", "SyncData: "},
        {R"({"GoldResCount":"1"})", "SyncData.GoldResCount: "},
        {R"({"GoldResCount":1.5})", "SyncData.GoldResCount: "},
        {R"({"GoldResCount":2147483648})", "SyncData.GoldResCount: "},
        {R"({"CurrentLevel":1,"Formation":{}})", "SyncData.Formation: "},
        {R"({"Formation":[null]})", "SyncData.Formation: "},
        {R"({"Formation":[{"PosId":1},{"ArmyId":true}]})", "SyncData.Formation.ArmyId: "},
    };
    for (const auto& [text, path] : kCases) EXPECT_THAT(Parsed<cspb::SyncData>(text).Error(), StartsWith(path)) << text;
    EXPECT_FALSE(Parsed<cspb::LoginAck>(R"({"errCode":"ErrCodeOfNobody"})"));
    // Read as numbers, both keys would be 1, so accepting them would let one entry silently
    // replace the other.
    EXPECT_FALSE(Parsed<cspb::ChatRoom>(R"({"authority":{"1":1,"01":2}})"));
}

TEST(MessageText, ShowsFieldsButHidesSecretsAtAnyDepth) {
    EXPECT_EQ(
        (cspb::UpdateTokenAck{cspb::ErrCodePfAuthFailed, "open sesame", 7}.ToString()),
        R"(UpdateTokenAck {"errCode":"ErrCodePfAuthFailed","accessToken":"<hidden>","accountID":7,"expireTs":0})");

    cspb::AccountAck ack;
    // The secret lies two levels below the printed message, so hiding only the top-level fields
    // would reveal it. The region proves that the nested record is printed at all.
    ack.accountInfo.Emplace().ExtraInfo = cspb::AccountExtraInfo{.IDCard = "4711", .region = "north"};
    EXPECT_THAT(ack.ToString(), testing::AllOf(HasSubstr("north"), Not(HasSubstr("4711"))));
}

// With a device's identifiers, anyone could log in as its owner.
TEST(MessageText, HidesTheIdentifiersOfADevice) {
    const std::string id = "4711";
    const cspb::ClientInfo info{.openUDID = id,
                                .platform = "android",
                                .idfa = id,
                                .idfv = id,
                                .googleAid = id,
                                .androidID = id,
                                .deviceID = id,
                                .macAddr = id,
                                .thirdPartDeviceID = id,
                                .newOpenUDID = id};
    EXPECT_THAT(info.ToString(), testing::AllOf(HasSubstr("android"), Not(HasSubstr(id))));
}

TEST(MessageText, TheCharacterLoginHasItsOwnFormat) {
    // The empty braces leave cInfo unset, which prints as a label with nothing behind it. The
    // final true does not appear in the text.
    cspb::CharacterLoginReq request{"open sesame", "Ann", 7, 2, {}, 9, true};
    EXPECT_EQ(request.ToString(),
              "accessToken: <hidden>\naccountID: 7\nserverID: 2\nname: Ann\ncInfo: \nplayerID: 9\n");
    request.cInfo.Emplace().payType = "card";
    EXPECT_THAT(request.ToString(), HasSubstr("\ncInfo: ClientInfo {\"payType\":\"card\""));
}

}  // namespace
}  // namespace ProtoBuf
