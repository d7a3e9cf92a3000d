/*
 * Plays whole logins of the client against a scripted game server and compares the stages that
 * ran, the requests the server received and the state left behind. A test prepares the client's
 * settings or the server's AccountBook first, then starts the client, lets time pass and reads the
 * results from server->Received, StagesRun and the log. The two sides meet in the account: the
 * client finds a character either through its CacheAccount setting or through the account that the
 * server knows for this device. Received keeps its requests over a second start, while clearing
 * the log makes StagesRun begin anew.
 */
#include "app/boot/Main.h"
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "app/login/PlatformInfo.h"
#include "app/login/UILoginDeveloper.h"
#include "app/services/SDK.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "app/utilities/PlatformUtils.h"
#include "core/MainConfig.h"
#include "core/entrance/AppInfo.h"
#include "core/entrance/Entrance.h"
#include "core/localization/LocalizationMgr.h"
#include "core/scenes/GameSceneMgr.h"
#include "engine/device/Device.h"
#include "engine/storage/Settings.h"
#include "foundation/audio/AudioMgr.h"
#include "foundation/utilities/PlatformUtility.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/utilities/NetUtils.h"
#include "protocol/messages/HeartBeat.h"
#include "sdk/device/Foundation.h"
#include "sdk/login/SDKAuth.h"
#include "tests/support/TestFacebook.h"
#include "tests/support/game_server/LoginScripts.h"
#include "tests/support/game_server/LoginTest.h"
#include "ui/panels/WndMgr.h"
#include "ui/root/UIMgr.h"
#include "ui/widgets/text/QeltinputField.h"

using namespace cspb;
using testing::ElementsAre;
using testing::EndsWith;
using testing::IsEmpty;
using testing::MatchesRegex;
using testing::SizeIs;

namespace {

class LoginJourneyTest : public LoginTest {
protected:
    // Replaces the stored list by one that holds just this character, so it has to run before the
    // client starts and reads the setting. Fields that the caller doesn't name keep their
    // defaults, which is how a test describes a character without a player ID.
    static void StoreCache(const CharacterData& character) {
        const AccountSaveData cache{{std::make_shared<CharacterData>(character)}};
        Settings::SetString("CacheAccount", cache.ToString());
    }

    // Parses the setting anew at each call, so the result shows what the client has stored up to
    // that moment. The setting must hold a list that can be parsed, because the result is
    // dereferenced directly.
    static std::vector<CharacterPtr> StoredCache() {
        return AccountSaveData::Parse(Settings::GetString("CacheAccount"))->Account_List;
    }

    /// Creates a character for this device's account, without the client.
    static int64_t CreateOnServer(int32_t serverID) {
        // The anonymous user name is the device's UDID, the same name that the client sends in its
        // own AuthReq. The server therefore puts the new character into the account that the
        // client will log in to.
        AccountBook& book = AccountBook::I();
        const AuthAck auth = book.Authenticate({.userType = "anonymous", .userName = PlatformInfo::I().GetUDID()});
        return book.Create({auth.accessToken, "Veteran", auth.accountID, serverID}).playerID;
    }
};

TEST_F(LoginJourneyTest, ASecondInitRestartsTheLogin) {
    const auto startAnew = [] { Main::Init([] { GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>()); }); };
    // Leaves the first login waiting for its answer, so that the second Init comes in the middle
    // of it.
    server->Ignore<AuthReq>();
    Start();
    ASSERT_TRUE(ServerGets<AuthReq>());
    startAnew();
    // The login that starts anew needs an answer to AuthReq, which the server has ignored up to
    // here.
    AddLoginScripts(*server);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    Pass(1);
    // This Init comes during play, with the login complete. It must lead through a second full
    // login as well.
    startAnew();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    // Fifteen seconds give remains of the two abandoned runs time to show up as a message box, a
    // loading screen or a second copy of the music.
    Pass(15);
    EXPECT_FALSE(OpenBox() || LoadingScreenShows());
    EXPECT_EQ(AudioMgr::Instance()->GetPlayingSourceInsCount(GameAudioID::music_bg_main), 1);
    EXPECT_EQ(AudioMgr::Instance()->GetPlayingSourceInsCount(GameAudioID::music_bg_loading), 0);
    EXPECT_EQ(StagesRun().back(), "GSDemoGamePlay");
    // The single error belongs to the first restart, which dropped the link while AuthReq was
    // open. The restart during play had no open request and adds none.
    EXPECT_THAT(log.Errors(), ElementsAre("No answer to AuthReq: the link is lost"));
}

TEST_F(LoginJourneyTest, TheFirstStartCreatesACharacter) {
    int successes = 0;
    EventMgr::RegisterEvent(TEventType::LoginSucceed, Callback<>([&] { ++successes; }), "test");
    ASSERT_TRUE(StartAndPlay());
    Pass(1);
    EXPECT_EQ(successes, 1);
    EXPECT_EQ(AudioMgr::Instance()->GetPlayingSourceInsCount(GameAudioID::music_bg_main), 1);
    // GSSelectRole is absent because the new account has no character to choose from. Compare the
    // second start below, where two characters exist.
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway", "GSDemoAuth", "GSDemoLogin", "GSDemoFTE", "GSDemoGamePlay"));
    EXPECT_FALSE(LoadingScreenShows());
    EXPECT_THAT(log.Errors(), IsEmpty());

    const AuthReq auth = server->Received<AuthReq>().at(0);
    EXPECT_EQ(auth.userType, "anonymous");
    EXPECT_THAT(auth.userName, EndsWith("@0077"));
    EXPECT_THAT(auth.password, MatchesRegex("[0-9]{6}"));
    // Tying the fields compares them in one check, and a failure prints both.
    EXPECT_EQ(std::tie(auth.signature, auth.clientState), std::tuple("TODO", 1));
    EXPECT_EQ(auth.cInfo->openUDID, auth.userName);
    EXPECT_EQ(auth.cInfo->platform, "ANDROID");

    const CharacterCreateReq creation = server->Received<CharacterCreateReq>().at(0);
    // The number has one to eight digits and no leading zero, so it lies between 1 and 99999999.
    EXPECT_THAT(creation.name, MatchesRegex("monkey_[1-9][0-9]{0,7}"));
    EXPECT_EQ(Logic::LPlayer::I().PlayerName, creation.name);
    // Neither the identity of the device nor the access token may appear in the log.
    EXPECT_FALSE(log.Contains(auth.userName) || log.Contains(creation.accessToken));

    ASSERT_THAT(StoredCache(), SizeIs(1));
    EXPECT_EQ(StoredCache()[0]->playerid, kFirstPlayer);
    // A creation that is still open is marked with CreatRole in the cache. The mark must be gone
    // after the answer, or the next start would take the creation for an interrupted one.
    EXPECT_EQ(StoredCache()[0]->action, CharacterAction::None);
    EXPECT_NEAR(StoredCache()[0]->lastlogintime, Time::UtcMilliseconds(), 2000);
    EXPECT_EQ(Settings::GetInt("login_server_temp"), 1);
}

TEST_F(LoginJourneyTest, LoginAndReconnectionRequestsAreCorrectInEveryField) {
    // With server 4 as the only one, a request that carried the usual server 1 would be noticed.
    AccountBook::I().SetServers({{.serverID = 4}});
    Qelt::Entrance::SetEntranceInfo("client_ip", "10.1.2.3");
    Settings::SetString("google_aid", "advertising id");
    ASSERT_TRUE(StartAndPlay());
    // Copied before the link is cut, because the creation is compared with the token of the first
    // login and the later login request with the token that loginData holds at the end.
    const CurrentLoginData first = LoginMgr::I().loginData;
    server->Client().Cut();
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    EventMgr::FireEvent(TEventType::TryReconnect);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());

    const std::string identity = PlatformInfo::I().GetUDID();
    const std::string language = Qelt::Localization::LocalizationMgr::Language();
    const ClientInfo device{.payType = "gplay",
                            .openUDID = identity,
                            .platform = "ANDROID",
                            .bundleID = Qelt::AppInfo::BundleID().value(),
                            .version = Qelt::AppInfo::Version().value(),
                            .osVersion = PlatformUtils::GetOSVersion(),
                            .deviceName = Zorv::Foundation::DeviceInfo(),
                            .publisherChannel = "2",
                            .localCountry = language,
                            .localLanguage = language,
                            .IP = "10.1.2.3",
                            .idfa = Qelt::PlatformUtility::GetIDFA(),
                            .idfv = Qelt::PlatformUtility::GetIDFV(),
                            .googleAid = "advertising id",
                            .androidID = PlatformInfo::I().GetAndroidID(),
                            .deviceID = Device::UniqueId(),
                            .macAddr = Qelt::NetUtils::GetMacAddress(),
                            .networkType = Qelt::PlatformUtility::GetNetworkType()};
    const AuthReq auth{.userType = "anonymous",
                       .userName = identity,
                       .password = Qelt::SDKAuth::AnonymousPassword(),
                       .cInfo = device,
                       .signature = "TODO",
                       .clientState = 1};
    // Authenticating with the same request again leads to the same account, which gives the test
    // the account ID that the client must have sent.
    const int64_t account = AccountBook::I().Authenticate(auth).accountID;
    const std::string name = Logic::LPlayer::I().PlayerName;
    // ElementsAre also checks the number: the reconnection reuses its valid token and sends no
    // second AuthReq.
    EXPECT_THAT(server->Received<AuthReq>(), ElementsAre(auth));
    EXPECT_EQ(LoginMgr::I().GetCachedAuthReq(), auth) << "sent by a reconnection after the token has expired";
    EXPECT_THAT(server->Received<CharacterCreateReq>(),
                ElementsAre(CharacterCreateReq{first.accessToken, name, account, 4, device}));
    // The first start entered the game through the creation alone, so the one login request comes
    // from the reconnection. That is why its last field, isReconnect, is true.
    EXPECT_THAT(server->Received<CharacterLoginReq>(),
                ElementsAre(CharacterLoginReq{LoginMgr::I().loginData.accessToken, name, account, 4, device,
                                              kFirstPlayer, true}));
}

TEST_F(LoginJourneyTest, TheSecondStartSelectsTheCharacterOnTheDefaultServer) {
    AccountBook::I().SetServers({{.serverID = 1}, {.serverID = 2}});
    ASSERT_TRUE(StartAndPlay());
    Pass(1);
    // Gives the account a second character, on server 2, so that the next start has a choice to
    // make.
    CreateOnServer(2);
    // StagesRun must list the second start alone.
    log.Clear();

    ASSERT_TRUE(StartAndPlay());
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway", "GSDemoAuth", "GSSelectRole", "GSDemoLogin", "GSDemoFTE",
                                         "GSDemoGamePlay"));
    // This one creation is from the first start. The second start adds none.
    EXPECT_THAT(server->Received<CharacterCreateReq>(), SizeIs(1));
    const CharacterLoginReq login = server->Received<CharacterLoginReq>().at(0);
    EXPECT_EQ(std::tie(login.playerID, login.serverID, login.isReconnect), std::tuple(kFirstPlayer, 1, false));
    EXPECT_EQ(StoredCache().at(0)->playerid, kFirstPlayer);
}

TEST_F(LoginJourneyTest, ARestartLogsOutAndInWithoutRoleSelection) {
    ASSERT_TRUE(StartAndPlay());
    Pass(1);
    log.Clear();

    Main::ReStart();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    // The game stage is reached while the loading screen still covers it. One second later the
    // screen must be gone.
    EXPECT_TRUE(LoadingScreenShows());
    Pass(1);
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoLogout", "GSDemoGateway", "GSDemoAuth", "GSDemoLogin", "GSDemoFTE",
                                         "GSDemoGamePlay"));
    EXPECT_FALSE(LoadingScreenShows());
}

TEST_F(LoginJourneyTest, ARestartDuringALoginCausesOneLogin) {
    server->Ignore<AuthReq>();
    Start();
    ASSERT_TRUE(ServerGets<AuthReq>());
    // From here on AuthReq is answered, but the request of the first login has already been
    // swallowed. Only a login begun by the restarts can succeed.
    server->On<AuthReq>(
        [](GameSession& client, auto& request) { client.Send(AccountBook::I().Authenticate(request)); });

    Main::ReStart();
    // The second call comes before a frame has run, so both requests to restart must end in one
    // login, as the count of GSDemoLogin shows.
    Main::ReStart();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    Pass(15);
    EXPECT_EQ(log.Count("GSStage-Prepare:GSDemoLogin"), 1);
    EXPECT_FALSE(OpenBox());
}

TEST_F(LoginJourneyTest, AnInterruptedCreationLogsInTheCreatedCharacter) {
    const int64_t made = CreateOnServer(1);
    // An entry with CreatRole and no player ID describes a client that stopped before it stored
    // the answer to its creation. The server does have the character, so the client must log in
    // with it instead of creating another.
    StoreCache({.serverid = 1, .action = CharacterAction::CreatRole});
    ASSERT_TRUE(StartAndPlay());
    EXPECT_THAT(server->Received<CharacterCreateReq>(), IsEmpty());
    ASSERT_THAT(StoredCache(), SizeIs(1));
    EXPECT_EQ(StoredCache()[0]->playerid, made);
}

TEST_F(LoginJourneyTest, ACreationThatWasNotReceivedIsRepeated) {
    // The same cache entry as in the test above, but here the server has no character. The client
    // must create it again and then plays without a separate login request.
    StoreCache({.serverid = 1, .action = CharacterAction::CreatRole});
    ASSERT_TRUE(StartAndPlay());
    EXPECT_THAT(server->Received<CharacterLoginReq>(), IsEmpty());
    EXPECT_EQ(Logic::LPlayer::I().PlayerID, kFirstPlayer);
}

TEST_F(LoginJourneyTest, APendingCreationOnAMissingServerDoesNotBlockTheLogin) {
    // The cached creation points to server 1, which the list no longer contains.
    AccountBook::I().SetServers({{.serverID = 5}});
    StoreCache({.serverid = 1, .action = CharacterAction::CreatRole});
    Start();
    // The client names the missing server in a box, and the login continues once the box has been
    // answered.
    EXPECT_THAT(AnswerBox(), EndsWith(": serverID:1."));
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_EQ(LoginMgr::I().loginData.serverid, 5);
}

TEST_F(LoginJourneyTest, WithoutTheDefaultServerEachStartFindsTheSameCharacter) {
    AccountBook::I().SetServers({{.serverID = 5}});
    const int64_t made = CreateOnServer(5);
    ASSERT_TRUE(StartAndPlay());
    EXPECT_EQ(Logic::LPlayer::I().PlayerID, made);
}

TEST_F(LoginJourneyTest, AnAccountWithoutItsProviderFallsBackToAnAnonymousLogin) {
    // No provider is installed in this test, so the cached facebook login can't be repeated. The
    // client logs the failure and sends an anonymous AuthReq instead.
    StoreCache({.logintype = "facebook", .serverid = 1, .playerid = 77});
    ASSERT_TRUE(StartAndPlay());
    EXPECT_TRUE(log.Contains("[GSSDK] Failed to login , error code: Facebook"));
    EXPECT_EQ(server->Received<AuthReq>().at(0).userType, "anonymous");
}

TEST_F(LoginJourneyTest, ReconnectionAndRefreshRepeatALoginWithAProvider) {
    AccountBook::I().SetTokenLifetime(20);
    // The provider has to be installed before the SDK is initialised, and both have to happen
    // before the start that reads the cached login type.
    TestFacebook::Install();
    SDK::I().Init();
    StoreCache({.logintype = "facebook"});
    ASSERT_TRUE(StartAndPlay());
    EXPECT_EQ(StoredCache().at(0)->logintype, "facebook");
    // Twenty-five seconds exceed the token's lifetime of 20. The client has therefore sent one
    // refresh, and the reconnection below has to authenticate again, which gives the second
    // AuthReq.
    Pass(25);
    server->Client().Cut();
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    EventMgr::FireEvent(TEventType::TryReconnect);
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());

    // The refresh and the second AuthReq must both carry the provider's credentials and not fall
    // back to the anonymous identity.
    const auto expected = std::tuple("facebook", TestFacebook::kUserId, TestFacebook::kToken);
    const UpdateTokenReq refresh = server->Received<UpdateTokenReq>().at(0);
    const AuthReq again = server->Received<AuthReq>().at(1);
    EXPECT_EQ(std::tie(refresh.userType, refresh.userName, refresh.password), expected);
    EXPECT_EQ(std::tie(again.userType, again.userName, again.password), expected);
    EXPECT_FALSE(log.Contains(TestFacebook::kToken));
}

TEST_F(LoginJourneyTest, ADeveloperLogsInWithTheTypedIdentityAlsoAfterARestart) {
    MainConfig::I->developerModel = true;
    Start();
    ASSERT_TRUE(Reaches<GSDemoGateway>());
    // Restarts before an identity has been typed, so the panel must also appear in the login that
    // follows.
    Main::ReStart();
    ASSERT_TRUE(Reaches<GSDemoGateway>());
    const auto panel = UI::WndMgr::Get<UI::UILoginDeveloper>();
    ASSERT_TRUE(RunUntil([&] { return panel->IsShow(); }));
    Pass(20);
    // The login waits for the developer: twenty seconds with the open panel send nothing to the
    // server.
    EXPECT_THAT(server->Requests(), IsEmpty());

    panel->gameObject()->GetComponentBelow<Qelt::UI::QeltinputField>(Among::All)->SetText("tester");
    Tap(Qelt::UIMgr::GetChildByPath(panel->gameObject(), "BtnGreenM1", /*fuzzy=*/true));
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_EQ(server->Received<AuthReq>().at(0).userName, "tester");
    EXPECT_EQ(LoginMgr::I().GetCachedAuthReq().userName, "tester");

    // The first of these restarts opens the panel again. The second logs out while the panel is open.
    for (int restart = 0; restart < 2; ++restart) {
        Main::ReStart();
        // In the first round the game stage remains current for a while after ReStart, so the test
        // waits until it has gone. In the second round the condition holds at once.
        ASSERT_TRUE(RunUntil([] { return !GSSwitchMgr::IsCurrentStageGamePlay(); }));
        ASSERT_TRUE(Reaches<GSDemoGateway>());
        Pass(1);
        EXPECT_TRUE(panel->IsShow() && UI::WndMgr::IsShowCommonBluredBackground()) << restart;
    }
}

TEST_F(LoginJourneyTest, TheHeartbeatKeepsTheLinkForFiveMinutes) {
    ASSERT_TRUE(StartAndPlay());
    Pass(305);
    EXPECT_TRUE(GSSwitchMgr::IsCurrentStageGamePlay());
    // One heartbeat goes out at the start and ten follow. This fits an interval of 30 seconds: the
    // tenth falls at 300, and the next would come at 330, after the 305 seconds of the test.
    EXPECT_THAT(server->Received<HeartBeatReq>(), SizeIs(1 + 10));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(LoginJourneyTest, TheTokenIsRefreshedAtEachExpiry) {
    AccountBook::I().SetTokenLifetime(20);
    ASSERT_TRUE(StartAndPlay());
    const std::string firstToken = PlatformInfo::I().accessToken;
    Pass(19);
    EXPECT_THAT(server->Received<UpdateTokenReq>(), IsEmpty());
    // The token lives 20 seconds: nothing is sent after 19, and one refresh has been sent after
    // 21. The new token lasts 20 seconds too, so the second refresh has been sent by 43.
    Pass(2);
    EXPECT_THAT(server->Received<UpdateTokenReq>(), SizeIs(1));
    EXPECT_NE(PlatformInfo::I().accessToken, firstToken);
    // A refresh changes the token in PlatformInfo alone. The login data keeps the one it got at
    // the login.
    EXPECT_EQ(LoginMgr::I().loginData.accessToken, firstToken);
    Pass(22);
    EXPECT_THAT(server->Received<UpdateTokenReq>(), SizeIs(2));
}

TEST_F(LoginJourneyTest, ExpiredTokensAreNotRefreshedWithoutAPause) {
    AccountBook::I().SetTokenLifetime(2);
    // The expiry time of 1 lies far in the past, so the new token has expired on arrival. If
    // expiry alone led to a refresh, each answer would cause the next request at once.
    server->Answer<UpdateTokenReq>(UpdateTokenAck{.accessToken = "stale", .expireTs = 1});
    ASSERT_TRUE(StartAndPlay());
    Pass(50);
    EXPECT_THAT(server->Received<UpdateTokenReq>(), SizeIs(1));
}

TEST_F(LoginJourneyTest, ALinkLostDuringTheSceneLoadStartsOfflinePlay) {
    Start();
    // Stops in the stage that loads the battle scene, before play begins.
    ASSERT_TRUE(RunUntil([] { return Current<GSDemoFTE>(); }));
    GameServer::Disconnect();
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    Pass(1);
    EXPECT_FALSE(LoadingScreenShows());
    // The lost link must lead to offline play once, not a second time when the scene load ends.
    EXPECT_EQ(log.Count("GSStage-Prepare:GSDemoOfflinePlay"), 1);
}

TEST_F(LoginJourneyTest, TheDemoWaitsForItsSceneAndNeedsNoLink) {
    MainConfig::I->isNoNet = true;
    // No login takes place here, so the test has to set up the saved data itself.
    Game::Data::GameData::I().ServerData().Init();
    // Another load is requested just before the demo's own. The stage must wait for its battle
    // scene and not take the end of this load for it.
    Qelt::GameSceneMgr::LoadScene("No such scene", Qelt::SceneLoading::InBackground, "", SceneMode::Additive);
    GSSwitchMgr::AddStage(std::make_shared<GSDemoFTE>());
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_EQ(Qelt::GameSceneMgr::CurrentLevelScene(), GSDemoFTE::kBattleScene);
}

}  // namespace
