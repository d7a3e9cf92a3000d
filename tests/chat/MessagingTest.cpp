/*
 * Checks the path of a message in both directions between a logged-in client and the test server.
 * Sent messages are compared as the XML that the server receives, and received ones as the
 * callbacks that the client makes when it is updated. Several tests act inside a callback through
 * duringCallback, to advance the clock, throw, or log in as another user. The rest covers the
 * limits of one update and of the inbox.
 */
#include <thread>

#include "base/Format.h"
#include "chat/ChatMsgMgr.h"
#include "chat/utils/ThreadMgr.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/chat/ChatTest.h"

namespace {

using Qelt::Chat::MsgType;
using testing::HasSubstr;
using testing::Not;

class ChatMessaging : public ChatTest {
protected:
    ChatMessaging() { LogIn(); }

    // The messages have no sender and so belong to no conversation. Each causes exactly one
    // callback, which lets the tests count stanzas by callbacks.
    void ArriveMany(int count) {
        std::string stanzas;
        for (int index = 0; index < count; ++index) stanzas += "<message type='chat'>" + Body("Hi") + "</message>";
        Arrive(stanzas);
    }
    size_t CallbacksOfOneUpdate() {
        callbacks.clear();
        chat.Update();
        return callbacks.size();
    }
};

TEST_F(ChatMessaging, AMessageIsSentAsJsonAndReportedInsideUpdate) {
    const std::string id = chat.SendMessage(
        "two@chat.test/desk", MsgType::PeerToPeer,
        chat.CreateImagePayloadValue("a.png", {}, std::map<std::string, OptionalText>{{"zh", "旗"}}), "m");
    const XmlElement sent = server.Receive();

    const std::string payload =
        R"({"payloadTypeInString":"image","payloadTypeInEnum":1,"meta":"m","textPayloadValue":null,)"
        R"("imagePayloadValue":{"payloadTypeInString":"image","payloadTypeInEnum":1,"mediaUrl":"a.png","title":null,)"
        R"("titleTranslated":{"zh":"旗"}},"audioPayloadValue":null,"videoPayloadValue":null,)"
        R"("userDefinedPayloadValue":null,"source":"player"})";
    EXPECT_EQ(id.size(), 22u);
    EXPECT_EQ(
        sent.ToString(),
        Format(
            R"(<message type="chat" id="{0}" to="two@chat.test/desk" from="one@chat.test"><body>{1}</body></message>)",
            id, payload));
    EXPECT_EQ(callbacks.size(), 1u);
    // The conversation is listed under the bare address, although the message itself keeps the
    // resource /desk.
    EXPECT_TRUE(chat.GetSessionList()->Contains("two@chat.test"));
    // The time stamp is 2026-01-01T00:00:00Z, in units of 100 nanoseconds since the start of year
    // 1.
    EXPECT_EQ(Await("OnSendMessageComplete")[0].ToString(),
              Format(R"({{"id":"{0}","from":"one@chat.test","to":"two@chat.test/desk","payload":{1},"messageType":1,)"
                     R"("timeStamp":639028224000000000,"historyId":null,"isSystem":false}})",
                     id, payload));
}

TEST_F(ChatMessaging, MissingPayloadsAreNotSentAndWrongOnesThrow) {
    EXPECT_EQ(Do(R"(["SendMessage","two@chat.test",1,null,null])").AsString().size(), 22u);
    const auto mislabelled = chat.CreateVideoPayloadValue("a.ogv");
    mislabelled->payloadTypeInEnum = Qelt::Chat::PayloadType::TextType;
    EXPECT_THROW(chat.SendMessage("two@chat.test", MsgType::PeerToPeer, mislabelled, {}), std::bad_cast);
    EXPECT_EQ(TakeCallbacks(), "");

    // An empty type name is sent as the body null. This is the first stanza the server receives
    // after the login, which proves that the two calls above sent nothing.
    Do(R"(["SendMessage","two@chat.test",0,{"payloadTypeInString":""},null])");
    std::string id;
    EXPECT_EQ(ReceiveRequest(id),
              R"(<message type="groupchat" to="two@chat.test" from="one@chat.test"><body>null</body></message>)");
}

TEST_F(ChatMessaging, IncompleteBodiesAreAcceptedAndInvalidOnesDropped) {
    // Names match in any case, but an exact match wins over the others, whatever the order.
    // Unknown members are skipped, and a missing source becomes player.
    const std::pair<const char*, const char*> cases[] = {
        {R"({"META":"a","unknown":[1],"payloadTypeInEnum":9})", R"("payloadTypeInEnum":9,"meta":"a")"},
        {R"({"Source":"b","source":"a","SOURCE":"c"})", R"("source":"a")"},
        {"{}", R"("source":"player")"},
        {"null", R"("payload":null)"}};
    for (const auto& [body, part] : cases) {
        EXPECT_THAT(Deliver(Format("<message type='chat'><body>{0}</body></message>", body)), HasSubstr(part));
    }
    // These messages have a sender, so accepting one would also add a conversation, which the last
    // check would notice.
    for (const char* body :
         {"Hello", "[]", "7", "", R"({"meta":{}})", R"({"payloadTypeInEnum":1e99})", R"({"textPayloadValue":3})"}) {
        EXPECT_EQ(Deliver(Format("<message type='chat' from='two@chat.test'><body>{0}</body></message>", body)), "")
            << body;
    }
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
}

TEST_F(ChatMessaging, AReceivedMessageHasNoResourcesAndRecognisesTheSystemSender) {
    Arrive(
        "<message type='headline' id='7' from='herald@chat.test/horn' "
        "to='one@chat.test/phone'><body>null</body></message>");
    EXPECT_EQ(
        TakeCallbacks(),
        R"(["OnReceiveMessage",{"id":"7","from":"herald@chat.test","to":"one@chat.test","payload":null,)"
        R"("messageType":0,"timeStamp":639028224000000000,"historyId":null,"isSystem":true}]["OnSessionListUpdate"])");
    // A headline has no message type of its own. It is logged and reported with type 0.
    EXPECT_TRUE(log.Contains("未定义此消息类型的转换类型!Headline"));
}

TEST_F(ChatMessaging, AReturnedMessageIsReportedAsFailedUnlessItChangedATitle) {
    const auto returned = [](const std::string& id) {
        return Format(
            "<message type='error' id='{0}' from='hall@rooms.chat.test'><error>"
            "<text xmlns='urn:ietf:params:xml:ns:xmpp-stanzas'>No</text></error></message>",
            id);
    };
    Do(R"(["ChangeMucRoomTitle","hall@rooms.chat.test","Peace"])");
    std::string id;
    EXPECT_EQ(ReceiveRequest(id),
              R"(<message type="groupchat" to="hall@rooms.chat.test"><subject>Peace</subject></message>)");
    // The two returned stanzas differ only in their id. The id of the title change is recognised,
    // so no failed message is reported for it.
    EXPECT_EQ(Deliver(returned(id)), "");

    EXPECT_EQ(Deliver(returned("7")),
              R"(["OnSendMessageFailed",{"id":"7","from":"hall@rooms.chat.test","to":null,"payload":null,)"
              R"("messageType":3,"timeStamp":639028224000000000,"historyId":null,"isSystem":false},"No"])");
}

TEST_F(ChatMessaging, AnUpdateStopsAfterFiftyStanzasOrTwentyFiveMilliseconds) {
    Deliver("");
    ArriveMany(120);
    for (const size_t expected : {50, 50, 20, 0}) EXPECT_EQ(CallbacksOfOneUpdate(), expected);

    // Each callback takes 13 ms. After two of them 26 ms have passed, which is over the limit, so
    // the third message waits for the next update.
    duringCallback = [&](const std::string&) { clock.Advance(0.013); };
    ArriveMany(3);
    for (const size_t expected : {2, 1}) EXPECT_EQ(CallbacksOfOneUpdate(), expected);
}

TEST_F(ChatMessaging, AFullInboxPausesReadingAndLosesNothing) {
    using Qelt::Chat::ChatMsgMgr;
    constexpr size_t kPadding = 1 << 18;
    constexpr int kFitting = ChatMsgMgr::kMaxWaitingBytes / kPadding;
    constexpr int kSent = kFitting + 3;
    // Sending needs its own thread, because it can block once the client stops reading. The
    // messages awaited at the end make room again, so the thread can finish and be joined.
    const std::jthread flood([&] {
        for (int number = 1; number <= kSent; ++number) {
            server.Send(Format("<message type='chat' id='{0}'>{1}<padding>{2}</padding></message>", number, Body("Hi"),
                              std::string(kPadding, 'x')));
        }
    });
    ASSERT_TRUE(WaitUntil(ChatMsgMgr::IsFull));
    // Give the link time to read more, which it must not do.
    std::this_thread::sleep_for(std::chrono::milliseconds(500));
    // While reading is paused, no sign of life from the server is read either. The client must not
    // take this for a dead link.
    for (int check = 0; check < 3; ++check) Pass(30);
    EXPECT_TRUE(chat.IsOnline());
    EXPECT_EQ(log.Count("<padding>"), kFitting);

    for (int number = 1; number <= kSent; ++number)
        EXPECT_EQ(Await("OnReceiveMessage")[0]["id"].AsString(), std::to_string(number));
}

TEST_F(ChatMessaging, AnExceptionInAHandlerLosesOnlyItsStanza) {
    ArriveMany(3);
    duringCallback = [](const std::string&) { throw std::logic_error("the host's fault"); };
    EXPECT_THROW(chat.Update(), std::logic_error);

    // The stanza whose callback threw is gone, and the other two are still waiting.
    duringCallback = nullptr;
    EXPECT_EQ(CallbacksOfOneUpdate(), 2u);
}

TEST_F(ChatMessaging, ASlowCallbackDoesNotStopTheLink) {
    // The function runs inside the update below and keeps the main thread busy. The server must
    // still receive each text before the function returns, so sending cannot depend on a later
    // update.
    Qelt::Chat::Utils::ThreadMgr::RunInMainThread([&] {
        for (const char* text : {"First", "Second"}) {
            SendText("two@chat.test", text);
            EXPECT_THAT(server.Receive().ToString(), HasSubstr(text));
        }
    });
    chat.Update();
}

TEST_F(ChatMessaging, AMessageIsNotAddedToTheListOfAUserWhoLoggedInDuringItsCallback) {
    duringCallback = [&](const std::string&) { chat.Login("two@chat.test", "test", "127.0.0.1", server.Port()); };
    // The sender belongs to the conversations of the first user. Once the callback has changed the
    // user, adding it would put it into the wrong list.
    EXPECT_THAT(Deliver("<message type='chat' from='three@chat.test'>" + Body("Hi") + "</message>"),
                Not(HasSubstr("OnSession")));
    EXPECT_TRUE(chat.GetSessionList()->IsEmpty());
}

}  // namespace
