/*
 * Feeds authentication and profile answers into the login singletons and reads the result back
 * through getters, stored settings or an event counter. Some tests call SetAuthData or Init
 * directly, while others send the same answers through MessageMgr::Notify, as the network would.
 * The character cache is seeded by hand first, so that an answer has older entries to replace,
 * reorder or keep.
 */
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "engine/loop/Time.h"
#include "engine/storage/Settings.h"
#include "net/events/EventMgr.h"
#include "net/link/MessageMgr.h"
#include "tests/support/game_server/LinkTest.h"

using namespace cspb;
using Logic::LPlayer;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class LoginDataTest : public LinkTest {
protected:
    // Bypasses SetAuthData and the stored settings, so a test can begin from entries that no
    // answer has sorted or checked.
    void Cache(const CharacterData& character) {
        login.CacheAccounts.Account_List.push_back(std::make_shared<CharacterData>(character));
    }

    std::vector<int64_t> CachedPlayers() const {
        std::vector<int64_t> ids;
        for (const CharacterPtr& character : login.GetCacheAccounts()) ids.push_back(character->playerid);
        return ids;
    }

    LoginMgr& login = LoginMgr::I();
    PlatformInfo& platform = PlatformInfo::I();
    // The numbers are the server, the player and the time of the last login, so by time the
    // players rank 8 (2000), 9 (1500), 7 (1000). That order differs from the order given here,
    // which makes sorting visible.
    const AuthAck threeCharacters{.characters = {{1, 7, 1000}, {2, 8, 2000}, {3, 9, 1500}}, .type = "anonymous"};
};

TEST_F(LoginDataTest, AnAnswerReplacesTheCachedCharactersLatestFirst) {
    Cache({.playerid = 4});
    login.SetAuthData(threeCharacters);
    EXPECT_THAT(CachedPlayers(), ElementsAre(8, 9, 7));
}

TEST_F(LoginDataTest, TheChosenCharacterIsFirstAndAPendingCreationIsKept) {
    // A creation has no playerid yet, so it appears as 0 in the lists below.
    Cache({.serverid = 4, .action = CharacterAction::CreatRole});
    Cache({.playerid = 7, .action = CharacterAction::LoginRole});
    login.SetAuthData(threeCharacters);
    // Player 7 leads despite the oldest time because of its LoginRole mark, then comes the pending
    // creation, then 8 and 9 by time.
    EXPECT_THAT(CachedPlayers(), ElementsAre(7, 0, 8, 9));
    EXPECT_EQ(login.GetLastCharacter()->action, CharacterAction::None);

    // Saving the role of server 3, player 9, puts it first. The reload shows that this order was
    // stored and that the creation without a player was not.
    login.SaveCacheCharacter(login.FindRoleBySeverId(3));
    login.LoadCacheAccounts();
    EXPECT_THAT(CachedPlayers(), ElementsAre(9, 8, 7));
}

TEST_F(LoginDataTest, TheLastDuplicateIsKeptAndAnUnknownKindOfLoginIsNot) {
    // Player 7 and server 1 both occur twice. The later entries win, which pairs the character of
    // server 1 with the name "new".
    login.SetAuthData({.characters = {{2, 7, 2000}, {1, 7, 1000}},
                       .servers = {{1, "old"}, {2, "free"}, {1, "new"}},
                       .type = "nonsense"});
    ASSERT_THAT(login.GetCacheAccounts(), SizeIs(1));
    EXPECT_EQ(login.GetLastCharacter()->servername, "new");
    EXPECT_EQ(login.GetLastCharacter()->logintype, "anonymous");
    EXPECT_THAT(login.GetSeverList(true), SizeIs(2));
    // With false, the list leaves out server 1, where a character already exists.
    EXPECT_THAT(login.GetSeverList(false), ElementsAre(Server{2, "free"}));
}

TEST_F(LoginDataTest, TheCacheKeepsItsStoredFormatAndAnUnreadableOneIsEmpty) {
    // The playerid is 2^53 + 1, which a double cannot hold: a JSON writer that went through double
    // would store a number ending in 992.
    Cache({.username = "兵\"", .serverid = 1, .playerid = 9'007'199'254'740'993, .action = CharacterAction::CreatRole});
    login.SaveLoginTypeRole(9'007'199'254'740'993, "qq");
    EXPECT_EQ(Settings::GetString("CacheAccount"),
              R"({"Account_List":[{"username":"兵\"","level":0,"AvatarCfgID":0,"headFrameID":0,"headurl":"",)"
              R"("logintype":"qq","passport":"","password":"","power":0,"serverid":1,"servername":"",)"
              R"("playerid":9007199254740993,"lastlogintime":0,"action":2}]})");

    // Besides broken JSON, the cases cover a wrong root type, a null entry and an unaccepted
    // action number. The entry cached above also has to disappear on the first Init.
    for (const char* stored : {"", "{", "[]", R"({"Account_List":[null]})", R"({"Account_List":[{"action":9}]})"}) {
        Settings::SetString("CacheAccount", stored);
        login.Init();
        EXPECT_THAT(login.GetCacheAccounts(), IsEmpty()) << stored;
    }
}

TEST_F(LoginDataTest, ATokenExpiresByTheDeviceClockBeforeTheServerTimeIsKnown) {
    EXPECT_TRUE(login.IsAccessTokenExpired());
    const int64_t now = Time::UtcMilliseconds() / 1000;
    // The extremes check the arithmetic: INT64_MAX seconds turned into milliseconds would
    // overflow, and the token would look expired.
    const std::pair<int64_t, bool> cases[] = {{now - 1, true}, {now + 1, false}, {INT64_MAX, false}, {INT64_MIN, true}};
    for (const auto& [expireTs, expired] : cases) {
        login.SetAuthData({.expireTs = expireTs});
        EXPECT_EQ(login.IsAccessTokenExpired(), expired) << expireTs;
    }
}

TEST_F(LoginDataTest, TheDeviceIdentifierIsKeptUntilANewOneIsCreated) {
    Settings::SetString("player_android_id", "A");
    Settings::SetString("player_guid", "G");
    EXPECT_EQ(platform.GetUDID(), "A$G@0077");
    // A new player_adid must not alter an identifier already in use. It counts only once
    // CreatNewUDID builds another, with its argument placed before the last part.
    Settings::SetString("player_adid", "D");
    EXPECT_EQ(platform.GetUDID(), "A$G@0077");
    platform.CreatNewUDID("-2");
    EXPECT_EQ(platform.GetUDID(), "A@D-2@0077");
}

TEST_F(LoginDataTest, TwoAuthenticationsScheduleOneRefreshAndAFailedRefreshIsNotRepeated) {
    // The scripted answer has to be in place before the connection can ask for it.
    server.Answer<UpdateTokenReq>(UpdateTokenAck{.errCode = ErrCodeFramework, .accessToken = "no"});
    ASSERT_TRUE(Connect());
    platform.Init();
    // Only this answer sets an expiry, two seconds ahead, so the refresh falls within the three
    // seconds run below. The further 100 seconds would reveal a repeated request.
    MessageMgr::Notify(AuthAck{.accessToken = "first", .expireTs = Time::UtcMilliseconds() / 1000 + 2});
    MessageMgr::Notify(AuthAck{.accessToken = "second"});
    MessageMgr::Notify(AuthAck{.errCode = ErrCodeFramework, .accessToken = "third"});
    EXPECT_EQ(platform.updateTokenInterval, 0);
    RunSeconds(3);
    ASSERT_TRUE(Settle());
    RunSeconds(100);
    ASSERT_TRUE(Settle());
    EXPECT_THAT(server.Received<UpdateTokenReq>(), SizeIs(1));
    // Neither "third" nor the refused refresh's "no" may replace the token, since both came with
    // an error code.
    EXPECT_EQ(platform.accessToken, "second");
    EXPECT_THAT(log.Errors(), ElementsAre("PlatformInfo : Update accessToken fail!!!errorCode is : ErrCodeFramework"));
}

TEST_F(LoginDataTest, TheProfileCountsEachPowerOnceAndStartsEmptyAtEachLogin) {
    int received = 0;
    EventMgr::RegisterEvent(TEventType::PlayerInfoReceived, Callback<>([&] { ++received; }), this);
    // Power 1 is listed twice and the later value counts: 7 + 10 = 17, not 22.
    const PlayerInfo info{
        UnifyPlayerInfo{.ID = 7, .head = UnifyPlayerHead{"Ann"}, .powers = {{1, 5}, {2, 10}, {1, 7}}}};
    LPlayer& player = LPlayer::I();
    player.Init({.playerInfo = info, .city = CityBrief{.cityID = 3}});
    MessageMgr::Notify(PlayerInfoAck{info});
    MessageMgr::Notify(PlayerInfoAck{});
    player.OnPlayerCounterNtf({{{12182005, 4}}});
    EXPECT_EQ(std::tuple(player.PlayerName, player.TotalPower(), player.KillNum(), player.MainCityID()),
              std::tuple("Ann", 17, 4, 3));

    // The same info again, but without a city: the powers and kills of the earlier login must not
    // carry over.
    player.Init({.playerInfo = info});
    EXPECT_EQ(std::tuple(player.TotalPower(), player.KillNum(), player.MainCityID()), std::tuple(0, 0, 0));
    MessageMgr::Notify(PlayerInfoAck{info});
    // Three answers were notified, one of them empty, and that one must not raise the event.
    EXPECT_EQ(received, 2);
}

}  // namespace
