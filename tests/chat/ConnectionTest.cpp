#include <thread>

#include "base/Format.h"
#include "chat/connection/MyLoggingHandler.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "tests/support/chat/ChatTest.h"

namespace {

using testing::HasSubstr;
using testing::Not;

constexpr std::string_view kLoginFailed = R"([false,"连接至聊天服失败!!!"])";

class ChatConnection : public ChatTest {
protected:
    using ChatTest::ChatTest;

    void BeginLogin() { chat.Login("one@chat.test", "test", "127.0.0.1", server.Port()); }
    std::string LoginOutcome() { return Json(Await("OnLogin")).ToString(); }
    int Reconnections() const { return log.Count("正在重新连接......"); }
    void PassTwoChecks() {
        Pass(30);
        Pass(30);
    }
};

class ChatWithoutReconnection : public ChatConnection {
protected:
    ChatWithoutReconnection() : ChatConnection(/*autoReconnect=*/false) {}
};

TEST_F(ChatConnection, BadLoginDataIsOnlyLogged) {
    Do(R"(["Login",null,null,"127.0.0.1",1])");
    Do(R"(["Login","one@chat.test",null,null,1])");
    Do(R"(["Login","one@chat.test","test",null,1])");
    Do(R"(["Login","one","test","127.0.0.1",1])");
    Do(R"(["Login","one@two@chat.test","test","127.0.0.1",1])");

    const char* badFormat = "userID格式错误! userID必须为'username@domain'格式";
    EXPECT_THAT(log.Errors(), testing::ElementsAre("参数不能为空! userID", "参数不能为空! password",
                                                   "参数不能为空! serverUrl", badFormat, badFormat));
    EXPECT_EQ(TakeCallbacks(), "");
    EXPECT_EQ(chat.GetSessionList(), nullptr);
}

TEST_F(ChatConnection, AResourceInTheUsersIdDoesNotCount) {
    chat.Login("one@chat.test/phone", "test", "127.0.0.1", server.Port());
    server.AcceptLogin();
    server.Hear();
    EXPECT_EQ(LoginOutcome(), R"([true,""])");
    SendText("two@chat.test", "Hi");
    EXPECT_EQ(server.Hear().Attribute("from"), "one@chat.test");
}

TEST_F(ChatConnection, AnOperationBeforeTheLoginCostsOnlyItself) {
    for (const char* call : {R"(["EnterMucRoom","r",null])", R"(["LeaveMucRoom","r"])", R"(["GetMucRoomMember","r"])",
                             R"(["ChangeMucRoomTitle","r","t"])", R"(["ChangeRoleOfMucRoomMember","r","n","none"])",
                             R"(["GetHistoryMessage","r","",true,1])", R"(["UpdateMetaInSessionInfo",{"r":"m"}])",
                             R"(["ClearLatestMessageInSession",["r"]])", R"(["DeleteSession",["r",null]])"}) {
        Do(call);
    }
    EXPECT_EQ(TakeCallbacks(), "");
    const std::string id = SendText("two@chat.test", "Too early");
    EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);

    LogIn();
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
}

TEST_F(ChatConnection, AServerWithoutTlsGetsNoPassword) {
    ASSERT_TRUE(BuildConfig::Set(Json::Members{}));
    BeginLogin();
    server.Accept();
    server.Offer(ScriptedChatServer::kPlainLogin);

    EXPECT_THAT(server.HearTheRest(), Not(HasSubstr("auth")));
    EXPECT_EQ(LoginOutcome(), kLoginFailed);
}

TEST_F(ChatWithoutReconnection, AConnectFailsAfterThirtySecondsWhereverTheServerFallsSilent) {
    const std::function<void()> beginnings[] = {[&] { server.Accept(); },
                                                [&] {
                                                    server.Accept();
                                                    server.Offer("<starttls xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
                                                    server.Hear();
                                                    server.Say("<proceed xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
                                                },
                                                [&] { server.AcceptUpToRoster(); }};
    for (const auto& begin : beginnings) {
        BeginLogin();
        begin();
        const std::string id = SendText("two@chat.test", "Waits for the outcome");
        Pass(29.9);
        EXPECT_THAT(TakeCallbacks(), Not(HasSubstr("OnLogin")));

        Pass(0.1);
        EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);
        EXPECT_EQ(LoginOutcome(), kLoginFailed);
        EXPECT_THAT(server.HearTheRest(), Not(HasSubstr("Waits")));
    }
}

TEST_F(ChatConnection, AFailedConnectIsRepeatedEveryFiveSeconds) {
    BeginLogin();
    for (int retries = 0; retries < 3; ++retries) {
        server.Accept();
        server.HangUp();
        EXPECT_EQ(LoginOutcome(), kLoginFailed);
        Pass(4.9);
        EXPECT_EQ(Reconnections(), retries);
        Pass(0.1);
    }
    EXPECT_FALSE(chat.IsOnline());
}

TEST_F(ChatConnection, AnsweredPingsKeepTheLinkAndSilenceLosesIt) {
    LogIn();
    for (int beat = 0; beat < 6; ++beat) {
        Pass(15);
        std::string id;
        EXPECT_EQ(HearRequest(id), R"(<iq type="get" to="chat.test"><ping xmlns="urn:xmpp:ping"/></iq>)");
        EXPECT_EQ(Deliver(Format("<iq type='result' id='{0}'/>", id)), "");
    }
    Pass(30);
    Pass(29);
    EXPECT_TRUE(chat.IsOnline());

    Pass(1);
    EXPECT_FALSE(chat.IsOnline());
    EXPECT_EQ(TakeCallbacks(), R"(["OnDisconnect"])");
    server.AcceptLogin();
    EXPECT_EQ(LoginOutcome(), R"([true,""])");
    EXPECT_TRUE(chat.IsOnline());
}

TEST_F(ChatConnection, ALongMessageOverASlowLinkIsNotSilence) {
    LogIn();
    server.Say("<message type='chat' from='two@chat.test/a'><body>");
    for (int piece = 0; piece < 4; ++piece) {
        server.Say("x");
        // The link writes, then reads: its second message after a piece shows that it has read the piece.
        for (const char* text : {"Still there?", "Really?"}) {
            SendText("two@chat.test", text);
            while (server.Hear().name != "message") continue;
        }
        Pass(30);
    }
    EXPECT_TRUE(chat.IsOnline());
}

TEST_F(ChatConnection, TheTimersRunWhileTheHostIsBusy) {
    LogIn();
    clock.Advance(15);
    EXPECT_NE(server.Hear().Child("ping"), nullptr);
}

TEST_F(ChatWithoutReconnection, AClosedLinkFailsMessagesAtOnceButCountsAsLostOnlyAtTheCheck) {
    LogIn();
    server.Say("</stream:stream>");
    server.HearTheRest();
    const std::string id = SendText("two@chat.test", "Into the void");
    EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);
    EXPECT_TRUE(chat.IsOnline());

    PassTwoChecks();
    Await("OnDisconnect");
    server.Accept();
    server.HangUp();
    EXPECT_EQ(LoginOutcome(), kLoginFailed);
    PassTwoChecks();
    EXPECT_EQ(Reconnections(), 1);
}

TEST_F(ChatConnection, AConnectAsReLoginAnnouncesNothingAndHasItsOwnReport) {
    LogIn();
    Qelt::Chat::ChatImplement::Connect(/*autoReconnect=*/true);
    server.AcceptLogin();
    EXPECT_TRUE(Await("OnReLogin")[0].AsBool());

    Qelt::Chat::ChatImplement::DiscoverItem(std::nullopt, "halls");
    std::string id;
    EXPECT_EQ(
        HearRequest(id),
        R"(<iq type="get" to="chat.test"><query xmlns="http://jabber.org/protocol/disco#items" node="halls"/></iq>)");
}

TEST_F(ChatConnection, ARequestOfAnotherClientIsRefusedAndAnAnswerIsNot) {
    LogIn();
    Deliver(
        "<iq type='result' id='1' from='two@chat.test/a'/><iq type='error' id='2' from='two@chat.test/a'/>"
        "<iq type='get' id='3' from='two@chat.test/a'><query xmlns='jabber:iq:version'/></iq>");
    EXPECT_EQ(server.Hear().ToString(),
              R"(<iq type="error" id="3" to="two@chat.test/a"><error type="cancel">)"
              R"(<service-unavailable xmlns="urn:ietf:params:xml:ns:xmpp-stanzas"/></error></iq>)");
}

TEST_F(ChatConnection, ASecondLoginEndsTheFirstWithAllThatItAwaited) {
    LogIn();
    chat.EnterMucRoom("hall@rooms.chat.test", "sesame");
    const std::string request = server.Hear().Attribute("id").value();
    Pass(14);
    Arrive("<message type='chat' from='three@chat.test/a'>" + Body("For the first user") + "</message>");

    chat.Login("two@chat.test", "test", "127.0.0.1", server.Port());
    EXPECT_FALSE(chat.IsOnline());
    EXPECT_EQ(server.HearTheRest(), "</stream:stream>");
    server.Say("<message type='chat' from='three@chat.test/a'>" + Body("Late") + "</message>");

    server.AcceptLogin();
    server.Hear();
    Await("OnLogin");
    Pass(14);
    EXPECT_EQ(Deliver(Format("<presence id='{0}' from='hall@rooms.chat.test/one'/>", request)), "");
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
    Deliver(
        "<message type='groupchat' from='hall@rooms.chat.test'/><presence type='unavailable' "
        "from='hall@rooms.chat.test/x'/>");
    EXPECT_THAT(server.Hear().ToString(), HasSubstr("<password/>"));
}

TEST_F(ChatConnection, AStanzaWithoutEndCostsTheLinkAndNothingElse) {
    // Ever deeper, and ever longer.
    for (std::string piece : {std::string("<a>"), "<a>" + std::string(1000, 'x') + "</a>"}) {
        LogIn();
        server.Say("<message>");
        while (piece.size() < (1 << 20)) piece += piece;
        const auto flood = [&] {
            for (int megabytes = 0; megabytes < 100; ++megabytes) server.Say(piece);
        };
        EXPECT_THROW(flood(), std::system_error);
    }
    LogIn();
    EXPECT_THAT(Deliver("<message type='chat'>" + Body(std::string(200'000, 'x')) + "</message>"),
                HasSubstr("OnReceiveMessage"));
}

TEST_F(ChatConnection, TheQuitWritesTheLastMessagesAndSaysGoodbye) {
    LogIn();
    SendText("two@chat.test", "Farewell");
    std::jthread farEnd([&] {
        EXPECT_THAT(server.HearTheRest(), testing::EndsWith("</message></stream:stream>"));
        server.HangUp();
    });
    Application::Quitting().Invoke();
    EXPECT_THAT(saveFolder.Read("sessionList_one"), HasSubstr("Farewell"));
}

TEST_F(ChatConnection, TheTraceWithholdsPasswordsAndTheSwitchSilencesAll) {
    const std::pair<const char*, const char*> cases[] = {
        {R"(<auth xmlns="urn:ietf:params:xml:ns:xmpp-sasl">AG9uZQ==</auth>)", ""},
        {R"(<x><password>a</password><password xmlns="m">b</password></x>)",
         R"(<x><password>***</password><password xmlns="m">***</password></x>)"},
        {R"(<x password="a" jid="r"/>)", R"(<x password="***" jid="r"/>)"},
        {"<x><password/><history/></x>", "<x><password/><history/></x>"}};
    for (const auto& [xml, shown] : cases)
        EXPECT_EQ(ConsoleClient::MyLoggingHandler::Format({}, "SEND", AsBytes(xml)), Format("SEND: {0}", shown));

    chat.SetInternalLogEnable(false);
    LogIn();
    EXPECT_EQ(log.Messages().back().text, "disable chat internal log");
}

}  // namespace
