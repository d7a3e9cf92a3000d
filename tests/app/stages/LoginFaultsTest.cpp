/*
 * Breaks the login at many points and checks that the player gets a message box whose button leads
 * on to the game. A test usually scripts the fault first, on the game server, in the entrance
 * information, the settings or the content, then starts the program and watches its log, its
 * stages or its box. Where the retry should succeed, the fault is removed before AnswerBox presses
 * the button, since the press starts the retry.
 */
#include "app/boot/Main.h"
#include "app/loading/LogoLoading.h"
#include "app/login/LoginMgr.h"
#include "app/stages/GSDemoAuth.h"
#include "app/stages/GSDemoFTE.h"
#include "app/stages/GSDemoGateway.h"
#include "app/stages/GSDemoOfflinePlay.h"
#include "base/Strings.h"
#include "core/BuildConfig.h"
#include "core/MainConfig.h"
#include "core/entrance/Entrance.h"
#include "engine/content/Content.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Settings.h"
#include "net/events/EventMgr.h"
#include "net/link/MessageMgr.h"
#include "tests/support/RawPeer.h"
#include "tests/support/game_server/LoginScripts.h"
#include "tests/support/game_server/LoginTest.h"
#include "tests/support/web/TestWebServer.h"

using namespace cspb;
using Qelt::Entrance;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

namespace {

template <class Request>
void Cut(TestGameServer& server) {
    server.On<Request>([](GameSession& client, const Request&) { client.Cut(); });
}

template <class Request>
void Ignore(TestGameServer& server) {
    server.Ignore<Request>();
}

// Sends a message that has the type of the right answer but cannot be parsed. It does not count as
// an answer, so the request still times out.
template <class Request, class Answer>
void Garble(TestGameServer& server) {
    server.On<Request>([](GameSession& client, const Request&) { client.SendBroken(Answer::kType); });
}

template <class Request>
std::function<void(TestGameServer&)> Answer(auto answer) {
    // The answer is copied into the script, because kFaults keeps the scripts until the
    // parameterized tests run, long after this call.
    return [answer](TestGameServer& server) { server.Answer<Request>(answer); };
}

// One row of the table below. With both pointers null, the connection is cut and the disconnect
// box has to come without waiting for a time-out.
struct Fault {
    const char* name;
    std::function<void(TestGameServer&)> script;
    /// The error code in the message box of the failure. Null for the disconnect box.
    const char* code = nullptr;
    /// The request that gets no answer. Null if the fault does not end in a time-out.
    const ProtoBuf::TypeInfo* unanswered = nullptr;
};

const PlayerInfo kHeadless{.unifyInfo = UnifyPlayerInfo{.ID = 1}};

// The names become part of the test names, so they have to be unique and free of spaces and
// punctuation.
const Fault kFaults[] = {
    {"AuthRefused", Answer<AuthReq>(AuthAck{.errCode = ErrCodePfAuthFailed}), "ErrCodePfAuthFailed"},
    {"AuthWithoutServers", Answer<AuthReq>(AuthAck{}), "ErrCodeServerNotFound"},
    {"AuthWithCharacterButNoServers", Answer<AuthReq>(AuthAck{.characters = {{.serverID = 3, .playerID = 9}}}),
     "ErrCodeServerNotFound"},
    {"CreationRefused", Answer<CharacterCreateReq>(LoginAck{.errCode = ErrCodeFramework}), "ErrCodeFramework"},
    {"LoginWithoutPlayer", Answer<CharacterCreateReq>(LoginAck{.playerID = 1}), "ErrCodeServerData"},
    {"LoginWithoutUnifyInfo", Answer<CharacterCreateReq>(LoginAck{.playerInfo = PlayerInfo{}}), "ErrCodeServerData"},
    {"LoginWithoutHead", Answer<CharacterCreateReq>(LoginAck{.playerInfo = kHeadless}), "ErrCodeServerData"},
    {"PlayerWithoutInfo", Answer<PlayerInfoReq>(PlayerInfoAck{}), "ErrCodeServerData"},
    {"PlayerWithoutHead", Answer<PlayerInfoReq>(PlayerInfoAck{kHeadless}), "ErrCodeServerData"},
    {"CutAtAuth", Cut<AuthReq>},
    {"CutAtCreation", Cut<CharacterCreateReq>},
    {"CutAtPlayer", Cut<PlayerInfoReq>},
    {"SilentAtAuth", Ignore<AuthReq>, nullptr, &AuthReq::kType},
    {"SilentAtCreation", Ignore<CharacterCreateReq>, nullptr, &CharacterCreateReq::kType},
    {"SilentAtPlayer", Ignore<PlayerInfoReq>, nullptr, &PlayerInfoReq::kType},
    {"GarbledAuth", Garble<AuthReq, AuthAck>, nullptr, &AuthReq::kType},
};

class ServerFaultTest : public LoginTest, public testing::WithParamInterface<Fault> {
protected:
    // Checks that the time-out lies between 9.5 and 9.5 + 1.5 = 11 seconds after the request.
    // Types are compared by address, which requires one shared description per message type. If
    // the request never comes, the assertion leaves only this method, and the caller goes on to
    // its own checks.
    void WaitOut(const ProtoBuf::TypeInfo& request) {
        const auto isRequest = [&](const ProtoBuf::IMessage& message) { return &message.Type() == &request; };
        ASSERT_TRUE(RunUntil([&] { return std::ranges::any_of(server->Requests(), isRequest); }));
        Pass(9.5);
        EXPECT_FALSE(log.Contains("No answer"));
        Pass(1.5);
    }
};

TEST_P(ServerFaultTest, ShowsAMessageBoxWhoseButtonReachesTheGameWithOneCharacter) {
    const Fault& fault = GetParam();
    fault.script(*server);
    Start();
    if (fault.unanswered) WaitOut(*fault.unanswered);
    ASSERT_TRUE(BoxOpens());
    EXPECT_FALSE(log.Contains("GSDemoFTE"));

    AddLoginScripts(*server);
    EXPECT_THAT(AnswerBox(), HasSubstr(fault.code ? fault.code : DisconnectText()));
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    // Longer than the time-out, so a timer left over from the failed attempt would open a second
    // box here.
    Pass(15);
    EXPECT_FALSE(OpenBox());
    EXPECT_EQ(LoginMgr::I().loginData.playerid, kFirstPlayer);
    // Each also accepts an empty list, so a fault that logs no exception passes.
    EXPECT_THAT(log.Texts(LogLevel::Exception), testing::Each(HasSubstr("While parsing a protocol message")));
}

INSTANTIATE_TEST_SUITE_P(LoginFaultsTest, ServerFaultTest, testing::ValuesIn(kFaults),
                         [](const auto& info) { return info.param.name; });

using LoginFaultsTest = LoginTest;

TEST_F(LoginFaultsTest, ARefusedAuthenticationIsRetriedUnchanged) {
    server->Answer<AuthReq>(AuthAck{.errCode = ErrCodePfAuthFailed});
    Start();
    AnswerBox();
    ASSERT_TRUE(ServerGets<AuthReq>(2));
    EXPECT_EQ(server->Received<AuthReq>()[0], server->Received<AuthReq>()[1]);
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway", "GSDemoAuth", "GSDemoAuth"));
}

TEST_F(LoginFaultsTest, RepeatedAnswersQueueEachStageOnce) {
    // The answer is built once and sent twice, so the book creates one character although the
    // client hears of it two times.
    const auto twice = [](GameSession& client, const auto& answer) {
        client.Send(answer);
        client.Send(answer);
    };
    AccountBook& book = AccountBook::I();
    server->On<AuthReq>([&](GameSession& client, auto& request) { twice(client, book.Authenticate(request)); });
    server->On<CharacterCreateReq>([&](GameSession& client, auto& request) {
        client.playerID = kFirstPlayer;
        twice(client, book.Create(request));
    });
    server->On<PlayerInfoReq>(
        [&](GameSession& client, auto&) { twice(client, PlayerInfoAck{book.InfoOf(kFirstPlayer)}); });
    ASSERT_TRUE(StartAndPlay());
    Pass(1);
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway", "GSDemoAuth", "GSDemoLogin", "GSDemoFTE", "GSDemoGamePlay"));
    EXPECT_THAT(server->Received<PlayerInfoReq>(), SizeIs(1));
}

TEST_F(LoginFaultsTest, AnAuthenticationAfterTheTimeoutIsIgnored) {
    server->Ignore<AuthReq>();
    Start();
    ASSERT_TRUE(ServerGets<AuthReq>());
    Pass(11);
    // Hands the late answer to the client directly. The stage has given up by now and must not go
    // on to the login.
    MessageMgr::Notify(AccountBook::I().Authenticate({}));
    RunFrames(10);
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway", "GSDemoAuth"));
}

TEST_F(LoginFaultsTest, ASuspendedDeviceCausesNoTimeout) {
    server->Ignore<AuthReq>();
    Start();
    ASSERT_TRUE(ServerGets<AuthReq>());
    // One jump of an hour, far beyond the time-out, as when a device wakes up. It must not count
    // as waiting, so the answer sent afterwards is still accepted.
    clock.Advance(3600);
    RunFrames(5);
    server->Client().Send(AccountBook::I().Authenticate(server->Received<AuthReq>()[0]));
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(LoginFaultsTest, PlayerInformationAfterTheTimeoutIsIgnored) {
    server->Ignore<PlayerInfoReq>();
    Start();
    ASSERT_TRUE(ServerGets<PlayerInfoReq>());
    Pass(11);
    MessageMgr::Notify(PlayerInfoAck{AccountBook::I().InfoOf(kFirstPlayer)});
    RunFrames(10);
    EXPECT_EQ(StagesRun().back(), "GSDemoLogin");
}

TEST_F(LoginFaultsTest, AnAccountAnswerWithoutDataIsIgnored) {
    server->On<CharacterCreateReq>([](GameSession& client, auto& request) {
        client.Send(AccountAck{.accountInfo = AccountInfo{.accounts = {{.userType = "qq"}, {.userType = "weibo"}}}});
        // The second, empty answer must not clear the two types that the first one stored.
        client.Send(AccountAck{});
        client.playerID = kFirstPlayer;
        client.Send(AccountBook::I().Create(request));
    });
    ASSERT_TRUE(StartAndPlay());
    EXPECT_THAT(LoginMgr::Account_BindingTypes, ElementsAre("qq", "weibo"));
}

TEST_F(LoginFaultsTest, AnUnreachableServerShowsAMessageBoxAtOnceAndTheRetryWorks) {
    SwitchServerOff();
    Start();
    EXPECT_THAT(AnswerBox(), HasSubstr("NotConnected"));
    // The first retry has to fail before the server returns, otherwise it could succeed and the
    // second box would never open.
    ASSERT_TRUE(RunUntil([&] { return log.Count("On Connect gateway back! NotConnected") == 2; }));
    SwitchServerOn();
    AnswerBox();
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(LoginFaultsTest, ASilentGatewayTimesOutAndALateResultIsIgnored) {
    // Listens on a port but never speaks, so neither a success nor a refusal comes back before the
    // time-out.
    const RawListener mute;
    Entrance::SetEntranceInfo("gate_addr", Format("127.0.0.1:{0}", mute.Port()));
    Start();
    Pass(9.5);
    EXPECT_FALSE(log.Contains("On Connect gateway back!"));
    Pass(1.5);
    Current<GSDemoGateway>()->ConnectGateCallBack(SocketError::Success);
    RunFrames(10);
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway"));
    EXPECT_THAT(AnswerBox(), HasSubstr("NotConnected"));
}

TEST_F(LoginFaultsTest, EveryBadAddressIsRefused) {
    // The highest port is 65535. In ::1:80 the port cannot be told from the host without brackets,
    // and [::1] has brackets but no port.
    for (const char* address :
         {"", "host", "host:", ":80", "host:port", "host:0", "host:-1", "host:65536", "::1:80", "[::1]", "[]:80"}) {
        Entrance::SetEntranceInfo("gate_addr", address);
        EXPECT_FALSE(GSStateUtil::FindGateAddress()) << address;
    }
    EXPECT_EQ(log.Count("Bad gate addr: "), 11);
}

class GatewayAddressTest : public LoginTest, public testing::WithParamInterface<const char*> {};

TEST_P(GatewayAddressTest, TheRetryAfterAnUnusableAddressRequestsTheEntranceAgain) {
    TestWebServer entrance;
    entrance.Answer("/entrance", {.body = Format(R"({{"gate_addr": "127.0.0.1:{0}"}})", port)});
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"server_public_key", TestGameServer::PublicKey()},
                                               {"entrance_url", entrance.Url("/entrance")}}));
    // The first attempt uses this address and fails; only a retry that asks the entrance again can
    // learn the working one.
    Entrance::SetEntranceInfo("gate_addr", GetParam());
    Start();
    EXPECT_THAT(AnswerBox(), HasSubstr("NotConnected"));
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

// The first value has no port and is refused as an address; the second is well formed, but the
// connection to it fails.
INSTANTIATE_TEST_SUITE_P(LoginFaultsTest, GatewayAddressTest, testing::Values("nowhere", "127.0.0.1:1"));

class HopelessRequestTest : public LoginTest, public testing::WithParamInterface<LoginAck> {};

TEST_P(HopelessRequestTest, IsNotRetriedButTheLoginIsRestarted) {
    server->On<CharacterCreateReq>([answer = GetParam()](GameSession& client, auto& request) {
        // The character is created although the answer that follows is unusable. Sending the
        // request again would ask for a second one, so the login starts over and finds the first.
        AccountBook::I().Create(request);
        client.Send(answer);
    });
    Start();
    AnswerBox();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_THAT(server->Received<CharacterCreateReq>(), SizeIs(1));
    EXPECT_EQ(LoginMgr::I().loginData.playerid, kFirstPlayer);
}

INSTANTIATE_TEST_SUITE_P(LoginFaultsTest, HopelessRequestTest,
                         testing::Values(LoginAck{.errCode = ErrCodePfAuthFailed},
                                         LoginAck{.errCode = ErrCodeDuplicateCreatePlayer}, LoginAck{.playerID = 1}));

TEST_F(LoginFaultsTest, AMessageBoxOfAFinishedStageDoesNothing) {
    server->Answer<AuthReq>(AuthAck{.errCode = ErrCodePfAuthFailed});
    Start();
    ASSERT_TRUE(BoxOpens());
    AddLoginScripts(*server);
    // A new run of the stages overtakes the open box, whose button then belongs to a stage that is
    // over.
    GSSwitchMgr::AddStage(std::make_shared<GSDemoGateway>());
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    const size_t stages = StagesRun().size();
    AnswerBox();
    RunFrames(10);
    EXPECT_THAT(StagesRun(), SizeIs(stages));
}

TEST_F(LoginFaultsTest, AFailedLoginReplacesAnEarlierMessageBox) {
    server->Answer<AuthReq>(AuthAck{.errCode = ErrCodePfAuthFailed});
    Start();
    ASSERT_TRUE(BoxOpens());
    server->Answer<AuthReq>(AuthAck{.errCode = ErrCodeFramework});
    Main::ReStart();
    // Waits for the second failure, because the scripts are repaired next and the box must show
    // the newer code.
    ASSERT_TRUE(RunUntil([&] { return log.Contains("error code: ErrCodeFramework"); }));

    AddLoginScripts(*server);
    EXPECT_THAT(AnswerBox(), HasSubstr("ErrCodeFramework"));
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(LoginFaultsTest, TheDeveloperSwitchRequiresOnlyASelectedServer) {
    // Three rounds follow: no server selected, one that cannot be reached, then the real one. The
    // setting is changed before each box is answered, as the retry reads it again.
    MainConfig::I->isConnectOtherServer = true;
    Start();
    ASSERT_TRUE(BoxOpens());
    EXPECT_TRUE(log.Contains("no developer server is selected"));

    MainConfig::I->ConnectServerSetting = {{"mine", "::1", 1, true}};
    AnswerBox();
    ASSERT_TRUE(BoxOpens());
    EXPECT_TRUE(log.Contains("发起服务器链接, addr = ::1, port = 1"));

    MainConfig::I->ConnectServerSetting = {{"mine", "127.0.0.1", port, true}};
    AnswerBox();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    Pass(1);
    SwitchServerOff();
    ASSERT_TRUE(Reaches<GSDemoOfflinePlay>());
    SwitchServerOn();
    // The resume event leads from offline play back to the online stage once the server can be
    // reached again.
    EventMgr::FireEvent(TEventType::ApplicationResume);
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(LoginFaultsTest, ACachedLoginWithoutAProviderFailsAndItsRetryIsAnonymous) {
    // No SDKLoginType is found for this cached type, so the login fails in the gateway stage. The
    // retry does not use the entry again and logs in anonymously.
    Settings::SetString("CacheAccount", R"({"Account_List":[{"logintype":"gamecenter"}]})");
    Start();
    ASSERT_TRUE(BoxOpens());
    EXPECT_TRUE(log.Contains("Failed to find SDKLoginType, error code: Unknown"));
    EXPECT_THAT(StagesRun(), ElementsAre("GSDemoGateway"));

    AnswerBox();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    EXPECT_EQ(server->Received<AuthReq>().at(0).userType, "anonymous");
}

TEST_F(LoginFaultsTest, ALoginRefusedForAnExpiredTokenIsRestarted) {
    // A negative lifetime makes a token expired when it is issued. Repeating the refused request
    // with it could not help, so the retry has to authenticate again.
    AccountBook::I().SetTokenLifetime(-5);
    Start();
    ASSERT_TRUE(BoxOpens());

    AccountBook::I().SetTokenLifetime(3600);
    EXPECT_THAT(AnswerBox(), HasSubstr("ErrCodePfAuthFailed"));
    EXPECT_TRUE(Reaches<GSDemoGamePlay>());
}

TEST_F(LoginFaultsTest, TheLoadingScreenNamesASlowStepOnlyWhileItLasts) {
    LogoLoading::UpdateLoading(0, "Welcome");
    server->Ignore<AuthReq>();
    Start();
    ASSERT_TRUE(ServerGets<AuthReq>());
    EXPECT_EQ(LogoLoading::Label(), "Welcome");
    Pass(2);
    EXPECT_EQ(LogoLoading::Label(), "Logging in...");
    // 2 + 9 = 11 seconds are past the time-out, and the label returns to the text set before the
    // step.
    Pass(9);
    EXPECT_EQ(LogoLoading::Label(), "Welcome");
}

// Claims to hold the battle scene and nothing else, then fails to read it. The comparison relies
// on paths being asked for in lower case.
class BrokenBattleScene final : public ContentSource {
    bool Has(const std::string& path) const override {
        return path == Strings::ToLower(Scenes::PathOf(GSDemoFTE::kBattleScene));
    }
    Result<Bytes> Read(const std::string&) const override { return Failure{"the disk is failing"}; }
};

TEST_F(LoginFaultsTest, ABattleSceneThatFailsToLoadCanBeRetried) {
    const auto broken = std::make_shared<BrokenBattleScene>();
    Content::Mount(broken);
    Start();
    EXPECT_THAT(AnswerBox(), HasSubstr("could not load the battlefield"));
    // This retry fails as well, since the broken source is still mounted. Unmounting it before the
    // second failure is logged could let the retry succeed.
    ASSERT_TRUE(RunUntil([&] { return log.Count("could not be loaded") == 2; }));
    EXPECT_FALSE(log.Contains("GSDemoGamePlay"));

    Content::Unmount(broken, Content::LoadedAssets::Keep);
    AnswerBox();
    ASSERT_TRUE(Reaches<GSDemoGamePlay>());
    Pass(1);
    EXPECT_FALSE(OpenBox() || LoadingScreenShows());
}

}  // namespace
