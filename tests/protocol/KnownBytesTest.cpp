/*
 * Checks the codec against fixed bytes in both directions, with the message types chosen by name
 * at run time. Each row's JSON fills a message, whose encoding must equal the row's bytes. The
 * same bytes are then decoded into a second message, and the two messages are compared as JSON. A
 * new case therefore needs only a row in the table, as long as its type is registered.
 */
#include "protocol/codec/MessageJson.h"
#include "protocol/registry/PType.h"
#include "tests/protocol/WireBytes.h"

namespace ProtoBuf {
namespace {

// One row of the table. To derive the bytes of a row, take the second one, CityBrief: 08 05 is
// field 1 with the value 5, and 12 opens field 2, a record. Its length 13 is padded to five bytes,
// 8D 80 80 80 00, where 8D is 13 plus the continuation bit. Then come the 13 bytes of the coord:
// 08 03 for X, and 10 with ten bytes for Z, because a plain -1 is sent as 64 bits. 18 01 is the
// flag. Text has the shortest length instead, such as 2A 04 for four bytes.
struct Example {
    // The type's name without its package, which the test adds. Several rows may share a name,
    // each for another rule.
    std::string name;
    // The message as JSON. Fields that are not named keep their defaults. Enum values may be given
    // by name, and map keys are quoted even if they are numbers, as in {"5":0}. An empty object
    // and a missing one differ: {"coord":{}} writes a record of length 0, while a null map value
    // writes only the key.
    std::string_view fields;
    // The exact encoding in hex, with the fields in ascending order of their numbers. Defaults are
    // left out, also inside map entries: {"1":3,"5":0} gives the second entry only its key, 08 05,
    // with the length 2. A present but empty record keeps its tag and a padded zero length, 12 80
    // 80 80 80 00. The list of UnlockFrameListAck is written that way even when it is empty, so
    // "{}" does not always mean no bytes.
    std::string_view bytes;
};

// The bytes that the server expects. They were not created with this codec.
const Example kExamples[] = {
    {"Coord", R"({"X":3,"Z":-1})", "08 03 10 FF FF FF FF FF FF FF FF FF 01"},
    {"CityBrief", R"({"cityID":5,"coord":{"X":3,"Z":-1},"isTeleported":true})",
     "08 05 12 8D 80 80 80 00 08 03 10 FF FF FF FF FF FF FF FF FF 01 18 01"},
    {"CityBrief", R"({"coord":{}})", "12 80 80 80 80 00"},
    {"CharacterLoginReq", "{}", ""},
    {"CharacterLoginReq", R"({"isReconnect":true})", "38 01"},
    {"AuthReq", R"({"signature":"TODO","clientState":1})", "2A 04 54 4F 44 4F 30 01"},
    {"ClientInfo", R"({"googleAid":"é","latitude":0.5})", "82 01 02 C3 A9 A1 01 00 00 00 00 00 00 E0 3F"},
    {"Server", R"({"serverID":7,"playerNums":"PlayerNumsCrowd"})", "08 07 30 02"},
    {"FormationData", R"({"ArmyId":5})", "10 05"},
    {"GMReq", R"({"args":["a","","b"]})", "0A 01 61 0A 00 0A 01 62"},
    {"TypIDVal", R"({"typ":"abc","ID":2,"val":300})", "0A 03 61 62 63 10 02 18 AC 02"},
    {"BLogArg", R"({"type":-1,"i32v":-1})", "08 01 10 01"},
    {"MailTextArg", R"({"type":"MailTextArgTypeCoord","coordv":{"X":1,"Z":2}})", "08 06 32 84 80 80 80 00 08 01 10 02"},
    {"ChangeNameAck", R"({"name":"Ann","freeChangeNameTimes":2})", "0A 03 41 6E 6E 18 02"},
    {"UnlockFrameListAck", "{}", "12 80 80 80 80 00"},
    {"BuffDeleteNtf", R"({"ids":[1,2]})", "0A 82 80 80 80 00 01 02"},
    {"BuffNtf", R"({"buffs":[{}]})", "0A 80 80 80 80 00"},
    {"UseItem", R"({"CfgID":7,"count":1,"customCtx":{"k":"v"}})", "08 07 10 01 1A 86 80 80 80 00 0A 01 6B 12 01 76"},
    {"UseItem", R"({"customCtx":{"":"x"}})", "1A 83 80 80 80 00 12 01 78"},
    {"UnifyPlayerInfo", R"({"fteStageName":"a","unionFlag":4294967295})", "82 01 01 61 88 01 FF FF FF FF 0F"},
    {"UnifyPlayerInfo", R"({"head":{"avatarCfgID":3}})", "12 82 80 80 80 00 10 03"},
    {"NewsData", R"({"meta":[""]})", "3A 00"},
    {"TriggerGuideInfo", R"({"cfgID":7,"finish":true})", "08 07 10 01"},
    {"MoveInfo", R"({"duration":60,"path":[{"endCoord":{"X":1,"Z":1},"speed":1.5},{}]})",
     "18 3C 22 8F 80 80 80 00 0A 84 80 80 80 00 08 01 10 01 15 00 00 C0 3F 22 80 80 80 80 00"},
    {"MoveInfo", R"({"action":6,"IsFollowing":true})", "28 06 30 01"},
    {"DefendInfo", R"({"typ":"MapUnitPlayerCity","ID":-1})", "08 02 10 FF FF FF FF FF FF FF FF FF 01"},
    {"WildMapViewReq", R"({"centerPos":{"X":100,"Z":200},"xSpan":10,"zSpan":10,"lod":1})",
     "0A 85 80 80 80 00 08 64 10 C8 01 10 0A 18 0A 20 01"},
    {"WildMapViewAck", R"({"entities":[{"ID":5}],"needDeleteEntities":[3,-1]})",
     "0A 82 80 80 80 00 08 05 12 8B 80 80 80 00 03 FF FF FF FF FF FF FF FF FF 01"},
    {"DelEntitiesNtf", R"({"ids":[7,300],"timestamp":1000})", "0A 83 80 80 80 00 07 AC 02 10 E8 07"},
    {"PositionNtf", R"({"postions":[{"ID":9,"pos":{"position":{"X":1,"Z":2}}}]})",
     "0A 92 80 80 80 00 08 09 12 8A 80 80 80 00 0A 84 80 80 80 00 08 01 10 02"},
    {"SearchMapUnitReq", R"({"cityID":100,"searchID":3,"targetLevel":5})", "08 64 10 03 18 05"},
    {"GetPositionByEntityIDAck", R"({"errCode":"ErrCodeEntityNotFound","entityID":42})", "08 8E 27 10 2A"},
    {"UnitDetailAck", R"({"entityID":7,"unitDetail":{"type":"MapUnitRelay","relay":{}}})",
     "08 07 12 88 80 80 80 00 08 09 1A 80 80 80 80 00"},
    {"Sign", R"({"Coord":{"X":1}})", "1A 82 80 80 80 00 08 01"},
    {"SignNtf", R"({"operation":"SignNtfOperationDelete","sign":{"ID":1}})", "08 02 12 82 80 80 80 00 08 01"},
    {"AddSignReq", R"({"cfgID":4,"coord":{"X":10,"Z":20},"targetType":"MapUnitPlayerCity","remark":"ab"})",
     "10 04 1A 84 80 80 80 00 08 0A 10 14 20 02 32 02 61 62"},
    {"UpdateSignReq", R"({"ID":3,"remark":"x","category":"SignCategoryHorde"})", "08 03 1A 01 78 20 02"},
    {"GetAllSignAck", R"({"errCode":"ErrCodeSignNotExist"})", "08 DE 56"},
    {"TroopSaveSlot", R"({"index":2,"heroIDs":[101,102],"soldiers":[{"cfgID":5,"count":10}]})",
     "08 02 12 82 80 80 80 00 65 66 1A 84 80 80 80 00 08 05 10 0A"},
    {"NewTroopReq", R"({"action":1,"targetID":9,"soldiers":{"3":50},"HeroIDs":[7],"time":30,"isCampAfterHunt":true})",
     "18 01 28 09 3A 84 80 80 80 00 08 03 10 32 42 81 80 80 80 00 07 48 1E 50 01"},
    {"TroopInfo", R"({"gather":{}})", "52 80 80 80 80 00"},
    {"NewMarchReq", R"({"startID":1,"action":"MarchActAttack","targetID":2,"endCoord":{"X":3,"Z":4}})",
     "08 01 18 01 20 02 2A 84 80 80 80 00 08 03 10 04"},
    {"NewScoutReq", R"({"targetID":1})", "20 01"},
    {"ScoutTroopInfo", R"({"startTime":1,"radiusInfos":[{"type":"RadiusTypeBlock","radius":2}]})",
     "08 01 22 84 80 80 80 00 08 01 10 02"},
    {"GatherInfoAck", R"({"gatherID":1,"troopID":2,"got":[{"ID":2,"val":3}],"endTs":100,"fullTs":200})",
     "10 01 18 02 2A 84 80 80 80 00 10 02 18 03 40 64 48 C8 01"},
    {"GatherSpeed", R"({"typ":"a","ID":1,"val":0.5})", "0A 01 61 10 01 19 00 00 00 00 00 00 E0 3F"},
    {"BattleResultNtf", R"({"atkID":1,"defID":2,"atkResult":"BattleResultWin","defResult":"BattleResultDead"})",
     "08 01 10 02 18 01 20 02"},
    {"BattleFrameNtf", R"({"border":{"point":{"X":1,"Z":2},"width":3,"height":4}})",
     "12 8E 80 80 80 00 0A 84 80 80 80 00 08 01 10 02 10 03 18 04"},
    {"BattleInfo", R"({"inBattle":true})", "18 01"},
    {"ReinforceRecord", R"({"avatarCfgID":1,"name":"x","troopNum":3,"TS":4})", "08 01 12 01 78 18 03 20 04"},
    {"Rally", R"({"DefenderDetail":{}})", "82 01 80 80 80 80 00"},
    {"Rally", R"({"playerCity":{},"convoy":{},"bonusTank":{}})",
     "42 80 80 80 80 00 62 80 80 80 80 00 7A 80 80 80 80 00"},
    {"RallyDelNtf", R"({"rallyTroopID":7,"type":"RallyDelTypeFinish"})", "08 07 10 04"},
    {"RallyTroopDetail", R"({"soldiers":{"0":5}})", "2A 82 80 80 80 00 10 05"},
    {"TrainInfo", R"({"speed":1.5})", "21 00 00 00 00 00 00 F8 3F"},
    {"UraniumConvoyInfo", R"({"VM":{"3":1.5}})", "12 8B 80 80 80 00 08 03 11 00 00 00 00 00 00 F8 3F"},
    {"PhaseStateNtf", R"({"state":"RelayPhaseActive","relayIndex":3})", "08 02 18 03"},
    {"ChangeHordeAck", R"({"horde":2,"errCode":"ErrCodeHordeNotFound"})", "08 02 10 B4 54"},
    {"ChallengeEliteAck", R"({"success":"HordeEliteChallengeSuccess","nextChallengeTs":100})", "10 01 18 64"},
    {"HordeStoreItem", R"({"cfgID":1,"costs":[{}]})", "08 01 1A 80 80 80 80 00"},
    {"EntityInfo", R"({"ID":5,"owner":{"ID":7,"type":1,"name":"A"},"property":{"mapCity":{"level":3}}})",
     "08 05 1A 87 80 80 80 00 08 07 10 01 1A 01 41 2A 88 80 80 80 00 12 82 80 80 80 00 20 03"},
    {"RallyTroopInfo", R"({"troops":[{"ID":7}]})", "0A 82 80 80 80 00 08 07"},
    {"CityAck", R"({"city":{}})", "0A 86 80 80 80 00 1A 80 80 80 80 00"},
    {"Building", R"({"ID":1,"configID":2,"level":3,"position":{"x":4}})", "08 01 10 02 18 03 32 82 80 80 80 00 08 04"},
    {"BuildingUpgradeReq", R"({"ID":7,"immed":true})", "08 07 10 01"},
    {"PlayerQueue", R"({"ID":1,"type":2,"userEndTS":3})", "08 01 18 02 28 03"},
    {"QueueAccelReq", R"({"ID":5,"Cost":[{"ID":7}]})", "08 05 12 82 80 80 80 00 10 07"},
    {"CityWallSlotState", R"({"SlotID":1,"OldCfgID":2,"CfgID":3,"FlagState":"CityWallFlagStateLocked"})",
     "08 01 20 02 28 03 38 02"},
    {"CityDefenseAck", R"({"cityDefense":100,"isCombustion":true})", "08 64 20 01"},
    {"DefenseTowerInfoAck", R"({"CurrentHp":1.5,"CfgHp":100})", "15 00 00 C0 3F 1D 00 00 C8 42"},
    {"TeleportCityOutNtf", R"({"type":"TeleportTypeRandom"})", "0A 80 80 80 80 00 18 02"},
    {"ProduceSoldierReq", R"({"ID":1,"soldierCfgID":2,"number":3})", "08 01 10 02 18 03"},
    {"HealingSoldierGetAck", R"({"get":{"3":4}})", "12 84 80 80 80 00 08 03 10 04"},
    {"StartResearchReq", R"({"researchID":300,"immed":true})", "08 AC 02 10 01"},
    {"Hero", R"({"ID":5,"cfgID":7,"status":"HeroStatusGarrison"})", "08 05 10 07 50 02"},
    {"ChangeGarrisonHeroReq", R"({"rank":"HeroRankDeputy","heroCfgID":1001,"buildingID":9})", "08 02 10 E9 07 18 09"},
    {"Quest", R"({"cfgID":12,"curCnt":3,"state":"QuestStateNotReward"})", "08 0C 10 03 18 03"},
    {"AchieveUpdateReq", R"({"category":1,"cfgID":2,"value":4294967296,"hordeID":7})",
     "08 01 10 02 18 80 80 80 80 10 20 07"},
    {"RanklistReq", R"({"key":{"typ":"RankTypeUnionPower","ID":42}})", "0A 84 80 80 80 00 08 65 10 2A"},
    {"RankSelfItem", R"({"typ":"RankTypeHordePower","selfRank":{}})", "08 C9 01 12 80 80 80 80 00"},
    {"RankMetaUnion", R"({"UnionFlag":2147483648})", "20 80 80 80 80 08"},
    {"ActvModuleUnion", R"({"moduleID":3,"rank":{}})", "08 03 32 80 80 80 80 00"},
    {"MetaGameNtf", R"({"square2bonus":{"5":{"ID":7}}})", "12 8A 80 80 80 00 08 05 12 82 80 80 80 00 10 07"},
    {"MetaGameNtf", R"({"square2bonus":{"5":null}})", "12 82 80 80 80 00 08 05"},
    {"FinishMiniGameReq", R"({"Score":1200})", "08 B0 09"},
    {"GetProfileReq", R"({"getPlayer":1001})", "08 E9 07"},
    {"DelFeedAgentAck", R"({"playerID":3,"errorCode":10600})", "08 03 18 E8 52"},
    {"Post", R"({"lastComment":{}})", "2A 80 80 80 80 00"},
    {"LikeReq", R"({"postID":5,"mainPostID":5})", "08 05 10 05"},
    {"NtfLike", R"({"players":[7]})", "12 81 80 80 80 00 07"},
    {"MailContentReq", R"({"mailID":1000000000000})", "08 80 A0 94 A5 8D 1D"},
    {"MailContentDefenseTower", R"({"level":3,"currentHp":1200})", "08 03 10 B0 09"},
    {"MailContentBattleButton", R"({"bReportID":300})", "40 AC 02"},
    {"MailContentPlunder", R"({"AttackerState":1,"DefenderState":2})", "08 01 10 02"},
    {"MailContentBattleFbRewardShow", R"({"AttackerState":1,"DefenderState":2})", "08 01 18 02"},
    {"MailContentBattleLossInfo", R"({"battleLossBrief":{"atk":{"dead":5}}})",
     "0A 88 80 80 80 00 0A 82 80 80 80 00 28 05"},
    {"ScoutBuff", R"({"pct":0.25,"calType":"BuffCalTypePct"})", "1D 00 00 80 3E 20 02"},
    {"MailContentScoutTroopOnlySoldier", R"({"Soldiers":[{"cfgID":1,"count":2}],"intllLvl":3})",
     "0A 84 80 80 80 00 08 01 10 02 10 03"},
    {"MailContentScoutPlayer", R"({"playerID":1000000000000,"horde":3})", "08 80 A0 94 A5 8D 1D 38 03"},
    {"UnionMemberCityAck", R"({"errCode":"ErrCodeUnionNotExist"})", "08 BB 46"},
    {"UnionInfo", R"({"flag":4294967295,"powerRank":1})", "50 FF FF FF FF 0F 88 01 01"},
    {"UpdateUnionJoinConditionReq", R"({"needApply":true})", "08 01"},
    {"CheckUnionCreateStrAck", R"({"typ":2})", "10 02"},
    {"JoinUnionNtf", R"({"ID":7,"name":"a"})", "08 07 82 02 01 61"},
    {"JoinUnionAck", R"({"unionID":3})", "10 03"},
    {"UnionInviteRecommendPlayerAck", "{}", "12 80 80 80 80 00"},
    {"UnionMemberClassAdjustReq", R"({"targetPlayerID":10,"targetClassID":2})", "08 0A 10 02"},
    {"HelpUnionAllMemberAck", R"({"contribution":5})", "08 05"},
    {"UnionGift", R"({"State":7})", "18 07"},
    {"UnionTreasureBoxNtf", "{}", "22 80 80 80 80 00"},
    {"UnionResearchNtf", R"({"researchingEndTS":4294967296})", "10 80 80 80 80 10"},
    {"UnionTech", R"({"isLocked":true})", "28 01"},
    {"ChatRoom", R"({"authority":{"1":3,"5":0}})", "3A 84 80 80 80 00 08 01 10 03 3A 82 80 80 80 00 08 05"},
};

// Writing and reading are both measured against the table, not against each other. A mistake made
// the same way in both directions would survive a plain round trip, but not this test.
TEST(KnownBytes, AreWrittenAndReadBack) {
    for (const Example& example : kExamples) {
        // Names the row in every failure below. The type alone would not do, since several rows
        // share one.
        SCOPED_TRACE(example.name + " " + std::string(example.fields));
        const TypeInfo& type = PType::FindType("cspb." + example.name);
        IMessage written(type);
        // The reader fills the message's memory through its address, guided by the type, so this
        // must be the type that the message was created with. The dereference requires that the
        // row holds valid JSON. A reported error ends the whole test, and later rows do not run.
        ASSERT_EQ(ReadMessageJson(type, written.Address(), *Json::Parse(example.fields)).Error(), "");
        // Compares bytes and not meaning. A record length of 13 written as 0D would be readable
        // too, but it would fail here. A mismatch does not stop the row, so reading is still
        // checked.
        EXPECT_EQ(written.ToBytes(), Wire(example.bytes));

        IMessage read(type);
        // Decodes the table's bytes and not those just written, so that a fault in writing cannot
        // hide or cause one in reading.
        read.Decode(Wire(example.bytes));
        // The types are known only at run time, so the messages are compared through their JSON.
        // Both sides are printed by the same function, because the row's own text leaves out
        // defaults and may be formatted differently. A row must also survive reading: a map pair
        // whose key and value are both defaults, such as {"0":0} for ChatRoom, is written but not
        // read back, and would fail here.
        EXPECT_EQ(MessageToJson(read).ToString(), MessageToJson(written).ToString());
    }
}

}  // namespace
}  // namespace ProtoBuf
