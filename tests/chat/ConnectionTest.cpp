/*
 * Drives the chat client against a scripted server on the local machine and checks what reaches
 * the host as callbacks, log entries or sessions. The client connects by itself while the test
 * plays the server's part step by step, so a login needs both BeginLogin and the server's answers
 * before it can succeed. The clock is moved by hand, which makes timeouts exact. The tests of
 * XmppLogin and Scram leave out the network and feed the protocol steps directly.
 */
#include <sys/mman.h>
#include <sys/stat.h>
#include <unistd.h>

#include <thread>

#include "base/Base64.h"
#include "base/Format.h"
#include "base/Strings.h"
#include "chat/ChatMsgMgr.h"
#include "chat/connection/MyLoggingHandler.h"
#include "chat/connection/Scram.h"
#include "chat/connection/XmppLogin.h"
#include "core/BuildConfig.h"
#include "engine/loop/Application.h"
#include "tests/support/WaitUntil.h"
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
    // A check passes if something has arrived since the one before. The first step may still see
    // the traffic of the login, so the loss shows at the second.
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
    // The fields are checked in order and the first bad one ends the call, so a row with two nulls
    // logs one error. The last four rows have no @, two of them, or no domain after it.
    Do(R"(["Login",null,null,"127.0.0.1",1])");
    Do(R"(["Login","one@chat.test",null,null,1])");
    Do(R"(["Login","one@chat.test","test",null,1])");
    Do(R"(["Login","one","test","127.0.0.1",1])");
    Do(R"(["Login","one@two@chat.test","test","127.0.0.1",1])");
    Do(R"(["Login","one@","test","127.0.0.1",1])");
    Do(R"(["Login","one@/phone","test","127.0.0.1",1])");

    const char* badFormat = "userID格式错误! userID必须为'username@domain'格式";
    EXPECT_THAT(log.Errors(),
                testing::ElementsAre("参数不能为空! userID", "参数不能为空! password", "参数不能为空! serverUrl",
                                     badFormat, badFormat, badFormat, badFormat));
    EXPECT_EQ(TakeCallbacks(), "");
    EXPECT_EQ(chat.GetSessionList(), nullptr);
}

TEST_F(ChatConnection, TheResourceInTheUserIdIsIgnored) {
    chat.Login("one@chat.test/phone", "test", "127.0.0.1", server.Port());
    server.AcceptLogin();
    // A first login is followed by a presence, which has to be taken off before the message can be
    // read.
    server.Receive();
    EXPECT_EQ(LoginOutcome(), R"([true,""])");
    SendText("two@chat.test", "Hi");
    EXPECT_EQ(server.Receive().Attribute("from"), "one@chat.test");
}

TEST_F(ChatConnection, OperationsBeforeTheLoginHaveNoEffect) {
    for (const char* call : {R"(["EnterMucRoom","r",null])", R"(["LeaveMucRoom","r"])", R"(["GetMucRoomMember","r"])",
                             R"(["ChangeMucRoomTitle","r","t"])", R"(["ChangeRoleOfMucRoomMember","r","n","none"])",
                             R"(["GetHistoryMessage","r","",true,1])", R"(["UpdateMetaInSessionInfo",{"r":"m"}])",
                             R"(["ClearLatestMessageInSession",["r"]])", R"(["DeleteSession",["r",null]])"}) {
        Do(call);
    }
    EXPECT_EQ(TakeCallbacks(), "");
    // A message fails with a callback where the other operations are silent, and it is not kept:
    // the session list is empty after the login.
    const std::string id = SendText("two@chat.test", "Too early");
    EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);

    LogIn();
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
}

/// Opens and closes empty files on another thread, so that the number of a closed descriptor is soon reused.
class FileOpener {
public:
    ~FileOpener() { EXPECT_EQ(spoiltFiles_, 0); }

private:
    void OpenFiles(const std::stop_token& stop) {
        while (!stop.stop_requested()) {
            const int file = memfd_create("", MFD_CLOEXEC);
            std::this_thread::sleep_for(std::chrono::microseconds(200));
            struct stat facts {};
            const bool isEmpty = fstat(file, &facts) == 0 && facts.st_size == 0;
            // A failed call means that the descriptor was closed elsewhere, and a size above zero
            // that foreign data was written to it.
            if (close(file) != 0 || !isEmpty) ++spoiltFiles_;
        }
    }

    std::atomic<int> spoiltFiles_ = 0;
    // Declared last, so it starts after the counter exists and is joined before the counter goes.
    std::jthread thread_{[this](const std::stop_token& stop) { OpenFiles(stop); }};
};

TEST_F(ChatWithoutReconnection, AnEarlyEndOfTheStreamDoesNotTouchOtherFiles) {
    const FileOpener otherFiles;
    for (int connect = 0; connect < 50; ++connect) {
        BeginLogin();
        server.Accept();
        server.Offer("<starttls xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
        server.Receive();
        // The go-ahead for TLS and the end of the stream arrive in one piece, so the link has to
        // give up the connection just as it is about to encrypt it.
        server.Send("<proceed xmlns='urn:ietf:params:xml:ns:xmpp-tls'/></stream:stream>");
        EXPECT_EQ(LoginOutcome(), kLoginFailed);

        BeginLogin();
        server.Accept();
        server.Send("<foo></foo>");
        EXPECT_EQ(LoginOutcome(), kLoginFailed);
    }
}

TEST_F(ChatWithoutReconnection, TheEndOfTheEncryptedTextClosesTheConnection) {
    const TestCertificate certificate;
    ASSERT_TRUE(BuildConfig::Set(Json::Members{{"ca_file", certificate.File().string()}}));
    chat.Login("one@127.0.0.1", "test", "127.0.0.1", server.Port());
    server.Accept();
    server.Offer("<starttls xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
    server.Receive();
    server.Send("<proceed xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
    server.BeginAndEndTls(certificate);
    EXPECT_EQ(LoginOutcome(), kLoginFailed);
    EXPECT_TRUE(log.Contains("the server ended the stream"));
}

TEST_F(ChatConnection, AFullInboxPausesALinkThatAwaitsTheRoster) {
    using Qelt::Chat::ChatMsgMgr;
    constexpr size_t kPadding = 1 << 18;
    constexpr int kFitting = ChatMsgMgr::kMaxWaitingBytes / kPadding;
    BeginLogin();
    const std::string rosterId = server.AcceptUpToRoster();
    // Send may block once the link stops reading, so the flood has its own thread while this one
    // waits.
    const std::jthread flood([&] {
        for (int sent = 0; sent < kFitting + 3; ++sent) {
            server.Send(Format("<message><padding>{0}</padding></message>", std::string(kPadding, 'x')));
        }
        // Behind three messages more than fit, the answer is out of reach until the inbox is
        // emptied.
        server.Send(Format("<iq type='result' id='{0}'/>", rosterId));
    });
    ASSERT_TRUE(WaitUntil(ChatMsgMgr::IsFull));
    // Give the link time to read more, which it must not do.
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    EXPECT_EQ(log.Count("<padding>"), kFitting);
    // Awaiting the outcome empties the inbox, after which the link reads on and finds the roster's
    // answer.
    EXPECT_EQ(LoginOutcome(), R"([true,""])");
}

TEST_F(ChatConnection, ThePasswordIsNotSentWithoutTls) {
    ASSERT_TRUE(BuildConfig::Set(Json::Members{}));
    BeginLogin();
    server.Accept();
    server.Offer(ScriptedChatServer::kPlainLogin);

    EXPECT_THAT(server.ReceiveRest(), Not(HasSubstr("auth")));
    EXPECT_EQ(LoginOutcome(), kLoginFailed);
}

TEST(XmppLoginTest, ElementsInTheWrongOrderAreIgnored) {
    using Qelt::Chat::XmppLogin;
    XmppLogin login({.userName = "one", .domain = "chat.test", .password = "test"}, /*mayDoWithoutTls=*/false);
    const std::string success = "<success xmlns='urn:ietf:params:xml:ns:xmpp-sasl'/>";
    const std::string proceed = "<proceed xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>";
    const std::string offer = Format(
        "<features xmlns='http://etherx.jabber.org/streams'>"
        "<starttls xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>{0}</features>",
        ScriptedChatServer::kPlainLogin);
    // Before an offer, success and proceed are ignored. The first offer leads to starttls although
    // PLAIN is offered too, and only proceed then starts TLS. The same offer, heard again after
    // that, leads to auth, and only now does success count and reopen the stream.
    const std::tuple<std::string, std::string, XmppLogin::Then> words[] = {
        {success, "", XmppLogin::Then::Listen},
        {proceed, "", XmppLogin::Then::Listen},
        {"<iq type='result' id=''/>", "", XmppLogin::Then::Listen},
        {offer, "starttls", XmppLogin::Then::Listen},
        {success, "", XmppLogin::Then::Listen},
        {proceed, "", XmppLogin::Then::StartTls},
        {success, "", XmppLogin::Then::Listen},
        {offer, "auth", XmppLogin::Then::Listen},
        {success, "", XmppLogin::Then::OpenAgain}};
    for (const auto& [word, answer, then] : words) {
        const Result<XmppLogin::Answer> heard = login.OnElement(*XmlElement::Parse(word));
        EXPECT_EQ(heard->xml.empty() ? "" : XmlElement::Parse(heard->xml)->name, answer) << word;
        EXPECT_EQ(heard->then, then) << word;
    }
}

TEST(ScramTest, ComputesTheAnswersInTheExamplesOfTheStandard) {
    struct Example {
        const char *mechanism, *nonce, *challenge, *answer, *serverFinal;
    };
    // RFC 5802 and RFC 7677
    const Example examples[] = {
        {"SCRAM-SHA-1", "fyko+d2lbbFgONRv9qkxdawL",
         "r=fyko+d2lbbFgONRv9qkxdawL3rfcNHYJY1ZVvWVs7j,s=QSXCR+Q6sek8bf92,i=4096",
         "c=biws,r=fyko+d2lbbFgONRv9qkxdawL3rfcNHYJY1ZVvWVs7j,p=v0X8v3Bz2T0CJGbJQyF0X+HI4Ts=",
         "v=rmF9pqV8S7suAoZWja4dJRkFsKQ="},
        {"SCRAM-SHA-256", "rOprNGfwEbeRWgbNEkqO",
         "r=rOprNGfwEbeRWgbNEkqO%hvYDpWUa2RaTCAfuxFIlj)hNlF$k0,s=W22ZaJ0SNY7soEsUEjb6gQ==,i=4096",
         "c=biws,r=rOprNGfwEbeRWgbNEkqO%hvYDpWUa2RaTCAfuxFIlj)hNlF$k0,p=dHzbZapWIk4jUhN+Ute9ytag9zjfMHgsqmmiz7AndVQ=",
         "v=6rriTRBi23WpRR/wtup+mMhUZUn/dB5nLTJRsjl95G4="}};
    for (const auto& [mechanism, nonce, challenge, answer, serverFinal] : examples) {
        Qelt::Chat::Scram scram(mechanism, "user", "pencil", nonce);
        EXPECT_EQ(scram.FirstMessage(), Format("n,,n=user,r={0}", nonce));
        // The signature cannot be accepted before the challenge has been answered, since the keys
        // depend on the challenge's salt and iteration count.
        EXPECT_FALSE(scram.IsServerAuthentic(serverFinal));
        // An extension that starts with m= must be refused, and the refusal does not spoil the
        // exchange: the proper challenge still works next.
        EXPECT_EQ(scram.FinalMessage("m=unknown," + std::string(challenge)), std::nullopt);
        EXPECT_EQ(scram.FinalMessage(challenge), answer);
        EXPECT_TRUE(scram.IsServerAuthentic(serverFinal));
        EXPECT_FALSE(scram.IsServerAuthentic(std::string(serverFinal) + ",m="));
        // An empty signature, an error and a second challenge are refused even after the exchange
        // has succeeded.
        EXPECT_FALSE(scram.IsServerAuthentic("v=") || scram.IsServerAuthentic("e=other-error") ||
                     scram.FinalMessage(challenge));
    }
}

TEST_F(ChatWithoutReconnection, AnyInvalidAnswerOfTheServerFailsTheLogin) {
    const std::string success = "<success xmlns='urn:ietf:params:xml:ns:xmpp-sasl'/>";
    const auto challenge = [](std::string_view text) {
        return Format("<challenge xmlns='urn:ietf:params:xml:ns:xmpp-sasl'>{0}</challenge>", text);
    };
    const auto mechanism = [](std::string_view name) {
        return Strings::ReplaceAll(ScriptedChatServer::kPlainLogin, "PLAIN", name);
    };
    struct Login {
        // This text is placed inside the stream's features, so a row can close them early and add
        // an error behind them.
        std::string offer;
        std::string answer;
        std::string nextOffer = {};
    };
    // In order: broken or empty offers, an unknown mechanism, challenges that are empty, not
    // Base64 or without values, a success that skips the SCRAM exchange, wrong answers to PLAIN,
    // and streams that go wrong after a valid success.
    const Login logins[] = {
        {"</stream:features><stream:error/>", ""},
        {"</stream:features><stream:error>text</stream:error>", ""},
        {"", ""},
        {"<mechanisms xmlns='urn:ietf:params:xml:ns:xmpp-sasl'>text<mechanism/></mechanisms>", ""},
        {mechanism("DIGEST-MD5"), ""},
        {mechanism("SCRAM-SHA-1"), challenge("")},
        {mechanism("SCRAM-SHA-1"), challenge("=")},
        {mechanism("SCRAM-SHA-256"), challenge(Base64::Encode(AsBytes("r=,s=,i=")))},
        {mechanism("SCRAM-SHA-256"), success},
        {mechanism("PLAIN"), challenge("")},
        {mechanism("PLAIN"), "<failure xmlns='urn:ietf:params:xml:ns:xmpp-sasl'/>"},
        {mechanism("PLAIN"), success, "</stream:features><stream:error/>"},
        {mechanism("PLAIN"), success, "<session xmlns='urn:ietf:params:xml:ns:xmpp-session'/>"},
    };
    for (const Login& login : logins) {
        BeginLogin();
        server.Accept();
        server.Offer(login.offer);
        // The client speaks only if it can use the offer; on the rows without an answer, Receive
        // would wait for nothing.
        if (!login.answer.empty()) {
            server.Receive();
            server.Send(login.answer);
        }
        if (!login.nextOffer.empty()) server.Offer(login.nextOffer);
        EXPECT_EQ(LoginOutcome(), kLoginFailed) << login.offer << login.answer << login.nextOffer;
    }
    LogIn();
}

TEST_F(ChatWithoutReconnection, AConnectFailsIfTheServerDoesNotAnswerForThirtySeconds) {
    // The server falls silent right after the connection, in the middle of the change to TLS, and
    // while the client waits for its roster.
    const std::function<void()> beginnings[] = {[&] { server.Accept(); },
                                                [&] {
                                                    server.Accept();
                                                    server.Offer("<starttls xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
                                                    server.Receive();
                                                    server.Send("<proceed xmlns='urn:ietf:params:xml:ns:xmpp-tls'/>");
                                                },
                                                [&] { server.AcceptUpToRoster(); }};
    for (const auto& begin : beginnings) {
        BeginLogin();
        begin();
        // Sent while the login is open, the message has to wait. It is reported as failed at the
        // timeout, and its text does not reach the server.
        const std::string id = SendText("two@chat.test", "Waits for the outcome");
        Pass(29.9);
        EXPECT_THAT(TakeCallbacks(), Not(HasSubstr("OnLogin")));

        Pass(0.1);
        EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);
        EXPECT_EQ(LoginOutcome(), kLoginFailed);
        EXPECT_THAT(server.ReceiveRest(), Not(HasSubstr("Waits")));
    }
}

TEST_F(ChatConnection, AFailedConnectIsRepeatedEveryFiveSeconds) {
    BeginLogin();
    for (int retries = 0; retries < 3; ++retries) {
        server.Accept();
        server.HangUp();
        EXPECT_EQ(LoginOutcome(), kLoginFailed);
        Pass(4.9);
        // At 4.9 seconds there is no further attempt yet; the next 0.1 starts it, and the Accept
        // of the next round receives it.
        EXPECT_EQ(Reconnections(), retries);
        Pass(0.1);
    }
    EXPECT_FALSE(chat.IsOnline());
}

TEST_F(ChatConnection, TheConnectionIsLostWhenNothingArrivesForThirtySeconds) {
    LogIn();
    for (int beat = 0; beat < 6; ++beat) {
        Pass(15);
        std::string id;
        EXPECT_EQ(ReceiveRequest(id), R"(<iq type="get" to="chat.test"><ping xmlns="urn:xmpp:ping"/></iq>)");
        EXPECT_EQ(Deliver(Format("<iq type='result' id='{0}'/>", id)), "");
    }
    // The last answer arrives at second 90, just after that second's check. The check at 120
    // therefore still finds traffic since the one before, and the one at 150 is the first that
    // finds none.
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

TEST_F(ChatConnection, ASlowlyArrivingMessageKeepsTheConnectionAlive) {
    LogIn();
    // This message stays open to the end; its pieces have to count as signs of life for 120
    // seconds.
    server.Send("<message type='chat' from='two@chat.test/a'><body>");
    for (int piece = 0; piece < 4; ++piece) {
        server.Send("x");
        // The link writes and reads alternately. When the second message arrives, the link has read the piece.
        for (const char* text : {"Still there?", "Really?"}) {
            SendText("two@chat.test", text);
            while (server.Receive().name != "message") continue;
        }
        Pass(30);
    }
    EXPECT_TRUE(chat.IsOnline());
}

TEST_F(ChatConnection, TheTimersRunWhileTheHostIsBusy) {
    LogIn();
    // Only the clock moves and the host runs nothing, yet the ping is sent.
    clock.Advance(15);
    EXPECT_NE(server.Receive().Child("ping"), nullptr);
}

TEST_F(ChatWithoutReconnection, AClosedConnectionFailsMessagesAtOnceAndIsReportedAtTheNextCheck) {
    LogIn();
    server.Send("</stream:stream>");
    // Returns when the client has closed its side, so the message below meets a closed connection.
    server.ReceiveRest();
    const std::string id = SendText("two@chat.test", "Into the void");
    EXPECT_EQ(Await("OnSendMessageFailed")[0]["id"].AsString(), id);
    EXPECT_TRUE(chat.IsOnline());

    PassTwoChecks();
    Await("OnDisconnect");
    server.Accept();
    server.HangUp();
    EXPECT_EQ(LoginOutcome(), kLoginFailed);
    PassTwoChecks();
    // The loss itself causes one attempt. Its failure is not repeated, since this fixture turns
    // that off, and 60 more seconds leave the count at 1.
    EXPECT_EQ(Reconnections(), 1);
}

TEST_F(ChatConnection, AReLoginSendsNoPresenceAndCallsOnReLogin) {
    LogIn();
    Qelt::Chat::ChatImplement::Connect(/*autoReconnect=*/true);
    server.AcceptLogin();
    EXPECT_TRUE(Await("OnReLogin")[0].AsBool());

    // Had the new login sent a presence, the server would receive it before this request.
    Qelt::Chat::ChatImplement::DiscoverItem(std::nullopt, "halls");
    std::string id;
    EXPECT_EQ(
        ReceiveRequest(id),
        R"(<iq type="get" to="chat.test"><query xmlns="http://jabber.org/protocol/disco#items" node="halls"/></iq>)");
}

TEST_F(ChatConnection, RequestsOfOtherClientsAreRefusedAndAnswersAreNot) {
    LogIn();
    Deliver(
        "<iq type='result' id='1' from='two@chat.test/a'/><iq type='error' id='2' from='two@chat.test/a'/>"
        "<iq type='get' id='3' from='two@chat.test/a'><query xmlns='jabber:iq:version'/></iq>");
    // The next thing the server receives answers id 3, so the stray result and error have drawn no
    // reply.
    EXPECT_EQ(server.Receive().ToString(),
              R"(<iq type="error" id="3" to="two@chat.test/a"><error type="cancel">)"
              R"(<service-unavailable xmlns="urn:ietf:params:xml:ns:xmpp-stanzas"/></error></iq>)");
}

TEST_F(ChatConnection, ASecondLoginDropsThePendingRequestsOfTheFirst) {
    LogIn();
    chat.EnterMucRoom("hall@rooms.chat.test", "sesame");
    const std::string request = server.Receive().Attribute("id").value();
    // Both waits of 14 seconds stay below the 15 after which a ping would get in between.
    Pass(14);
    Arrive("<message type='chat' from='three@chat.test/a'>" + Body("For the first user") + "</message>");

    chat.Login("two@chat.test", "test", "127.0.0.1", server.Port());
    EXPECT_FALSE(chat.IsOnline());
    EXPECT_EQ(server.ReceiveRest(), "</stream:stream>");
    server.Send("<message type='chat' from='three@chat.test/a'>" + Body("Late") + "</message>");

    server.AcceptLogin();
    server.Receive();
    Await("OnLogin");
    Pass(14);
    // The room's answer to the first login's request meets no request any more and causes no
    // callback.
    EXPECT_EQ(Deliver(Format("<presence id='{0}' from='hall@rooms.chat.test/one'/>", request)), "");
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
    Deliver(
        "<message type='groupchat' from='hall@rooms.chat.test'/><presence type='unavailable' "
        "from='hall@rooms.chat.test/x'/>");
    // The client's next request carries an empty password, so sesame from the first login has been
    // forgotten.
    EXPECT_THAT(server.Receive().ToString(), HasSubstr("<password/>"));
}

TEST_F(ChatConnection, AnEndlessStanzaClosesTheConnectionAndTheNextLoginWorks) {
    // The first stanza is nested deeper and deeper, the second has more and more children.
    for (std::string piece : {std::string("<a>"), "<a>" + std::string(1000, 'x') + "</a>"}) {
        LogIn();
        server.Send("<message>");
        while (piece.size() < (1 << 20)) piece += piece;
        // Doubling makes the first piece 3 times 2 to the power of 19, about 1.5 million bytes, so
        // the loop offers some 157 million. Send throws once the client has closed the connection.
        const auto flood = [&] {
            for (int megabytes = 0; megabytes < 100; ++megabytes) server.Send(piece);
        };
        EXPECT_THROW(flood(), std::system_error);
    }
    LogIn();
    EXPECT_THAT(Deliver("<message type='chat'>" + Body(std::string(200'000, 'x')) + "</message>"),
                HasSubstr("OnReceiveMessage"));
}

TEST_F(ChatConnection, QuittingWritesTheLastMessagesAndEndsTheStream) {
    LogIn();
    SendText("two@chat.test", "Farewell");
    // Runs beside the test because quitting has to be met by a server that reads to the end and
    // hangs up.
    std::jthread farEnd([&] {
        EXPECT_THAT(server.ReceiveRest(), testing::EndsWith("</message></stream:stream>"));
        server.HangUp();
    });
    Application::Quitting().Invoke();
    EXPECT_THAT(saveFolder.Read("sessionList_one"), HasSubstr("Farewell"));
}

TEST_F(ChatConnection, TheLogHidesPasswordsAndCanBeDisabled) {
    // An auth element is not shown at all, a password's text or attribute becomes three asterisks,
    // and an empty password element stays as it is.
    const std::pair<const char*, const char*> cases[] = {
        {R"(<auth xmlns="urn:ietf:params:xml:ns:xmpp-sasl">AG9uZQ==</auth>)", ""},
        {R"(<x><password>a</password><password xmlns="m">b</password></x>)",
         R"(<x><password>***</password><password xmlns="m">***</password></x>)"},
        {R"(<x password="a" jid="r"/>)", R"(<x password="***" jid="r"/>)"},
        {"<x><password/><history/></x>", "<x><password/><history/></x>"}};
    for (const auto& [xml, shown] : cases)
        EXPECT_EQ(ConsoleClient::MyLoggingHandler::Format({}, "SEND", AsBytes(xml)), Format("SEND: {0}", shown));

    LogIn();
    Arrive("<message><x xmlns='jabber:x:conference' password='sesame'/></message>");
    EXPECT_FALSE(log.Contains("sesame"));

    chat.SetInternalLogEnable(false);
    LogIn();
    // The notice is still the last entry after a further login, so nothing has been logged since.
    EXPECT_EQ(log.Messages().back().text, "disable chat internal log");
}

}  // namespace
