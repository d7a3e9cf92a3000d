/*
 * Checks the client's connection against the server of LinkTest, a separate server process or a
 * listener that does not answer. Connecting goes on between frames, but results and disconnects
 * are delivered when a frame runs, so RunUntil and RunFrames drive the callbacks while WaitUntil
 * just waits. The tests lose, replace or cancel connections and use disconnects and the log to
 * check what is reported and how often.
 */
#include "net/link/GameServer.h"

#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "net/link/MessageMgr.h"
#include "net/link/NetConnector.h"
#include "net/link/NetMgr.h"
#include "protocol/messages/Login.h"
#include "tests/support/ChildProcess.h"
#include "tests/support/RawPeer.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/game_server/LinkTest.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class GameServerTest : public LinkTest {
protected:
    const std::shared_ptr<Qelt::NetConnector> connector = Qelt::NetMgr::GetConnector("GSConnector");

    // Sends a request and runs frames until the answer is there. The handler is registered before
    // sending and removed before returning, because it writes to a local variable. Without an
    // answer the expectation fails and value() throws, which ends the test.
    template <class Answer>
    Answer Ask(ProtoBuf::MessageView request) {
        std::optional<Answer> answer;
        MessageMgr::RegisterMsg<Answer>("Ask", [&](const Answer& arrived) { answer = arrived; });
        MessageMgr::Send(request, CheckConn::Yes);
        EXPECT_TRUE(RunUntil([&] { return answer.has_value(); }));
        MessageMgr::UnregisterMsg<Answer>("Ask");
        return answer.value();
    }

    // The server program is expected in the folder of the running test, which is found through
    // /proc and so needs Linux.
    static std::string ServerProgram() {
        return std::filesystem::read_symlink("/proc/self/exe").replace_filename("muster-game-server");
    }
};

TEST_F(GameServerTest, TheServerProgramStoresKeyAndAccountsInItsStateFolder) {
    const TemporaryFolder state;
    const std::vector<std::string> command = {ServerProgram(), "--state", state.Path(), "--token-seconds", "900"};
    const cspb::AuthReq request{.userType = "anonymous", .userName = "a device"};
    ChildProcess first(command);
    // The program prints its port on the first line and its public key on the second, so the reads
    // must keep this order.
    const int firstPort = std::stoi(first.ReadLine());
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"server_public_key", first.ReadLine()}}));
    ASSERT_TRUE(ConnectTo(firstPort));
    const auto auth = Ask<cspb::AuthAck>(request);
    const auto created = Ask<cspb::LoginAck>(
        cspb::CharacterCreateReq{.accessToken = auth.accessToken, .accountID = auth.accountID, .serverID = 1});
    // The process gets no chance to save anything now, so the key and the account must already be
    // in the folder.
    first.Kill();

    ChildProcess second(command);
    // The key printed by this process is not read. The client still uses that of the first one, so
    // the folder must have supplied the same key.
    ASSERT_TRUE(ConnectTo(std::stoi(second.ReadLine())));
    const auto login =
        Ask<cspb::LoginAck>(cspb::CharacterLoginReq{.accessToken = auth.accessToken, .playerID = created.playerID});
    EXPECT_EQ(login.errCode, cspb::ErrCodeSuccess);
    // The same anonymous user gets the account that already has a character, not a new one.
    EXPECT_THAT(Ask<cspb::AuthAck>(request).characters, testing::SizeIs(1));
}

TEST_F(GameServerTest, LogsInToAServerInAnotherProcessAndDetectsItsExit) {
    ChildProcess other({ServerProgram()});
    const int port = std::stoi(other.ReadLine());
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"server_public_key", other.ReadLine()}}));
    ASSERT_TRUE(ConnectTo(port));

    const auto auth = Ask<cspb::AuthAck>(cspb::AuthReq{.userType = "anonymous", .password = "a password"});
    const auto login = Ask<cspb::LoginAck>(cspb::CharacterCreateReq{
        .accessToken = auth.accessToken, .name = "兵", .accountID = auth.accountID, .serverID = auth.recommandServer});
    const auto player = Ask<cspb::PlayerInfoAck>(cspb::PlayerInfoReq{}).info->unifyInfo;
    EXPECT_EQ(player->ID, login.playerID);
    EXPECT_EQ(player->head->name, "兵");
    EXPECT_FALSE(log.Contains("a password") || log.Contains(auth.accessToken));

    other.Kill();
    EXPECT_TRUE(RunUntil([&] { return !disconnects.empty(); }));
}

TEST_F(GameServerTest, EveryKindOfDisconnectIsReportedOnceAndTheNextConnectWorks) {
    // The link is lost by a closed socket, a negative length, an oversized length, a call of the
    // client and the end of the application.
    const std::function<void()> ways[] = {
        [&] { server.Client().Cut(); },
        [&] { server.Client().SendLength(-4); },
        [&] { server.Client().SendLength(INT32_MAX); },
        [] { GameServer::Disconnect(); },
        [] { Application::Quitting().Invoke(); },
    };
    for (const auto& loseLink : ways) {
        ASSERT_TRUE(Connect() && Settle());
        disconnects.clear();
        loseLink();
        ASSERT_TRUE(RunUntil([&] { return !disconnects.empty() && server.OpenLinks() == 0; }));
        EXPECT_FALSE(GameServer::IsConnected() || GameServer::CheckConnect());
        // Two more frames would deliver a second report if there were one.
        RunFrames(2);
        EXPECT_THAT(disconnects, ElementsAre(SocketError::Disconnecting));
    }
    EXPECT_EQ(log.Count("服务器断开连接, err = Disconnecting"), std::ssize(ways));
}

TEST_F(GameServerTest, ConnectingAgainClosesThePreviousConnection) {
    ASSERT_TRUE(Connect() && Connect() && Settle());
    EXPECT_EQ(disconnects.size(), 1u);
    EXPECT_TRUE(GameServer::CheckConnect());
    // The server notices the closed link in its own time, so the count has to be waited for.
    EXPECT_TRUE(WaitUntil([&] { return server.OpenLinks() == 1; }));
}

TEST_F(GameServerTest, TheResultOfAPreviousConnectIsNotReported) {
    ASSERT_TRUE(GameServer::DoConnect("127.0.0.1", server.Port(), {}));
    // RunUntil would run frames and deliver the result that has to stay pending here.
    ASSERT_TRUE(WaitUntil([] { return GameServer::IsConnected(); }));
    ASSERT_TRUE(WaitUntil([&] { return server.OpenLinks() == 1; }));

    // No frame has run since the connection was established, so its success is not reported yet.
    RawListener silent;
    ASSERT_TRUE(GameServer::DoConnect("127.0.0.1", silent.Port(), [](SocketError) { ADD_FAILURE(); }));
    EXPECT_TRUE(RunUntil([&] { return !disconnects.empty(); }));
    RunFrames(2);
    EXPECT_THAT(disconnects, ElementsAre(SocketError::Disconnecting));
    EXPECT_FALSE(GameServer::HasConnectFailed());
    // The connection is closed before it is complete, which sets HasConnectFailed but must not
    // call the callback.
    silent.Accept().Close();
    EXPECT_TRUE(RunUntil([] { return GameServer::HasConnectFailed(); }));
}

TEST_F(GameServerTest, TwoConnectsWithinAFrameReportOneSuccess) {
    std::vector<SocketError> results;
    const auto keep = [&](SocketError error) { results.push_back(error); };
    for (int connect = 0; connect < 2; ++connect) {
        ASSERT_TRUE(GameServer::DoConnect("127.0.0.1", server.Port(), keep));
        // The first success is still waiting for a frame when the second connect starts, and is
        // then discarded.
        ASSERT_TRUE(WaitUntil([] { return GameServer::IsConnected(); }));
    }
    RunFrames(2);
    EXPECT_THAT(results, ElementsAre(SocketError::Success));
}

TEST_F(GameServerTest, AConnectThatCannotStartReportsItImmediately) {
    std::vector<SocketError> results;
    EXPECT_FALSE(GameServer::DoConnect("", 1, [&](SocketError error) { results.push_back(error); }));
    // No frame has run, so the callback was called before DoConnect returned.
    EXPECT_THAT(results, ElementsAre(SocketError::NotConnected));
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("服务器连接失败, err = NotConnected",
                                                          testing::StartsWith("发起服务器连接失败, Exception: ")));
    // The message about the attempt comes last, after both warnings.
    EXPECT_EQ(log.Messages().back().text, "发起服务器链接, addr = , port = 1");
}

TEST_F(GameServerTest, ResolvesTheGatewaysNameInTheBackground) {
    std::vector<SocketError> results;
    const auto keep = [&](SocketError error) { results.push_back(error); };
    for (const auto& [name, result] :
         {std::pair("", SocketError::NotConnected), std::pair("localhost", SocketError::Success)}) {
        results.clear();
        MessageMgr::ConnectGate(name, server.Port(), keep);
        // Even the empty name, which fails at once in DoConnect, reports its failure in a later
        // frame.
        EXPECT_THAT(results, IsEmpty()) << name;
        EXPECT_FALSE(GameServer::HasConnectFailed());
        ASSERT_TRUE(RunUntil([&] { return !results.empty(); }));
        EXPECT_THAT(results, ElementsAre(result));
    }

    results.clear();
    MessageMgr::ConnectGate("localhost", server.Port(), keep);
    EXPECT_FALSE(GameServer::CheckConnect());
    ASSERT_TRUE(RunUntil([&] { return !results.empty(); })) << "CheckConnect must not cancel a pending look-up";

    // Disconnect cancels this look-up, so the one result counted below is that of the look-up
    // before.
    MessageMgr::ConnectGate("", server.Port(), keep);
    GameServer::Disconnect();
    ASSERT_TRUE(Connect() && Settle());
    EXPECT_EQ(results.size(), 1u) << "a cancelled look-up must not report a result";
}

TEST_F(GameServerTest, AConnectThatFailsLaterReportsNothingAndUnsentMessagesAreDropped) {
    RawListener listener;
    ASSERT_TRUE(GameServer::DoConnect("127.0.0.1", listener.Port(), [](SocketError) { ADD_FAILURE(); }));
    // The listener sends nothing, so the connector stays in this state until the link is closed.
    EXPECT_TRUE(connector->IsConnecting());
    MessageMgr::Send(cspb::ServersReq{});
    EXPECT_FALSE(connector->SendToServerRaw(7));
    listener.Accept().Close();
    ASSERT_TRUE(RunUntil([&] { return !connector->IsConnecting(); }));
    MessageMgr::Send(cspb::ServersReq{}, CheckConn::Yes);
    RunFrames(2);
    // The link was never complete, so its end does not count as a disconnect.
    EXPECT_THAT(disconnects, IsEmpty());
    EXPECT_THAT(log.Texts(LogLevel::Warning),
                ElementsAre("Socket.Send 失败，没有连接服务器.", "Socket.Send 失败，没有连接服务器. msgNo = 7",
                            "检查到连接已经断开，消息发送失败, msgTypeName=ServersReq"));

    ASSERT_TRUE(Connect() && Settle());
    // The message sent while connecting was dropped, not kept for this connection.
    EXPECT_THAT(server.Received<cspb::ServersReq>(), IsEmpty());
}

}  // namespace
