/*
 * Checks how received messages reach their registered handlers. The server's side of a real
 * connection sends them, and `Settle` waits until they have been dispatched. Handlers append their
 * names to one shared string, so a single comparison shows who was called and in which order. The
 * recorded log shows what happened to messages that could not be delivered.
 */
#include "net/link/MessageMgr.h"

#include "protocol/messages/Player.h"
#include "tests/support/game_server/LinkTest.h"

namespace {

using cspb::AvatarNtf;
using testing::ElementsAre;
using testing::IsEmpty;

class MessageMgrTest : public LinkTest {
protected:
    std::string calls;

    void SetUp() override {
        // The connection's own records are cleared once it has settled, because tests count the
        // records exactly.
        ASSERT_TRUE(Connect() && Settle());
        log.Clear();
    }

    void Listen(
        const char* listener, std::function<void()> then = [] {}) {
        // The name is appended before `then` runs, so a handler that throws still leaves its
        // trace. Only the pointer to the name is captured, so the name has to outlive the
        // registration, as a literal does.
        MessageMgr::RegisterMsg<AvatarNtf>(listener, [=, this](const AvatarNtf&) { calls += listener, then(); });
    }

    std::string Deliver() {
        server.Client().Send(AvatarNtf{});
        EXPECT_TRUE(Settle());
        // Emptying the trace lets each delivery be compared on its own.
        return std::exchange(calls, "");
    }
};

TEST_F(MessageMgrTest, AThousandMessagesArriveInOrderOnTheMainThread) {
    int32_t next = 0;
    MessageMgr::RegisterMsg<AvatarNtf>(this, [&](const AvatarNtf& msg) {
        EXPECT_TRUE(OnMainThread());
        EXPECT_EQ(msg.avatarID, next++);
    });
    for (int32_t id = 0; id < 1000; ++id) server.Client().Send(AvatarNtf{.avatarID = id});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(next, 1000);
}

TEST_F(MessageMgrTest, AnInvalidMessageIsLoggedAndTheNextOneIsDispatched) {
    // Each bad message must leave exactly one record and must not stop the valid one sent after
    // it. A body of 3 bytes is too short for the four-byte id. The empty text matches any record,
    // so that case checks only the level.
    const std::tuple<std::function<void(GameSession&)>, LogLevel, const char*> cases[] = {
        {[](auto& client) { client.SendUnknownId(); }, LogLevel::Error, "hook = HotMsgListener"},
        {[](auto& client) { client.SendBroken(AvatarNtf::kType); }, LogLevel::Exception, ""},
        {[](auto& client) { client.SendBody(Bytes(3)); }, LogLevel::Warning, "3 bytes"},
        {[](auto& client) { client.SendBody({}); }, LogLevel::Warning, "0 bytes"},
        {[](auto& client) { client.Send(cspb::PowerNtf{}); }, LogLevel::Warning, "Msg no hook cspb.PowerNtf"},
    };
    Listen("a");
    for (const auto& [send, level, text] : cases) {
        log.Clear();
        send(server.Client());
        EXPECT_EQ(Deliver(), "a") << text;
        EXPECT_EQ(log.Messages().size(), 1u) << text;
        EXPECT_THAT(log.Texts(level), ElementsAre(testing::HasSubstr(text)));
    }
}

TEST_F(MessageMgrTest, HandlersMayRegisterAndUnregisterForTheirOwnClass) {
    // Changes made during a dispatch must not disturb it: "b" is still called although "a" has
    // just left, and "c" waits for the next message.
    Listen("a", [&] {
        MessageMgr::UnregisterMsg<AvatarNtf>("a");
        Listen("c");
    });
    Listen("b");
    EXPECT_EQ(Deliver(), "ab");
    EXPECT_EQ(Deliver(), "bc");

    MessageMgr::UnregisterMsg("b");
    MessageMgr::UnregisterMsg("c");
    EXPECT_EQ(Deliver(), "");
    // A message whose handlers have all been removed is dropped silently, unlike the `PowerNtf`
    // above, which never had one.
    EXPECT_THAT(log.Messages(), IsEmpty());
}

TEST_F(MessageMgrTest, AnExceptionInAHandlerSkipsOnlyTheRestOfItsMessage) {
    MessageMgr::OnBeforeNotify().Add([&](ProtoBuf::MessageView msg) { calls += msg.TryAs<AvatarNtf>() ? ">" : ""; });
    Listen("a", [] { throw std::runtime_error("no"); });
    Listen("b");
    EXPECT_EQ(Deliver(), ">a");
    EXPECT_EQ(log.Texts(LogLevel::Exception).size(), 1u);

    // Registering the same name again replaces the throwing handler and keeps its place before
    // "b".
    Listen("a");
    EXPECT_EQ(Deliver(), ">ab");
}

}  // namespace
