/*
 * Runs a UDP server and clients over loopback sockets, with a clock that moves only when a test
 * advances it. A connection starts with a message holding an RSA-encrypted key; the answer holds
 * the connection's key, and codec frames travel as one byte stream across the following segments.
 * Plain datagram peers play either side to send segments that a proper partner would not. Two
 * datagrams stand outside this protocol: four zero bytes reset a connection, and an empty one
 * tells a client that it has ended. Tests wait for effects, as sockets have their own thread.
 */
#include <gmock/gmock.h>

#include <future>

#include "core/BuildConfig.h"
#include "net/crypto/Rsa.h"
#include "net/udp/UDPClient.h"
#include "net/udp/UDPServer.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/RecordingHandler.h"
#include "tests/support/TestClock.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"
#include "tests/support/udp/DatagramPeer.h"
#include "tests/support/udp/KcpSegment.h"

namespace {

using Net::IPAddress;
using Net::Udp::Client::UDPClient;
using Net::Udp::Server::UDPServer;
using Net::Udp::Server::UDPServerHandler;
using testing::ElementsAre;
using testing::HasSubstr;

constexpr const char* kWholeUdpLife = "Initialize Connected Disconnected Close";

/// Returns the next data segment with this number that reaches `peer`.
KcpSegment AwaitData(DatagramPeer& peer, uint32_t number) {
    // Ends through value(), which throws when nothing arrives in time. Resets, other commands and
    // other numbers are passed over, and so is whatever shares the datagram with the result.
    for (;;) {
        const Bytes datagram = peer.Receive(kTestTimeout).value();
        if (datagram == Bytes(4)) continue;
        for (const KcpSegment& segment : KcpSegment::AllIn(datagram)) {
            if (segment.command == KcpSegment::kData && segment.number == number) return segment;
        }
    }
}

/// Returns a frame of the default codec without encryption and checksum.
Bytes PlainFrame(uint8_t index, uint8_t content) { return {6, 0, 0, 0, index, 0, 0, 0, 0, content}; }

// Needs no length prefix as over TCP, since segments mark where the message ends.
Bytes UdpKeyMessage(size_t keySize = 16, const std::string& publicKey = TestKeys().xmlPublicKey) {
    return Crypto::Rsa::Encrypt(publicKey, Bytes(keySize)).value();
}

struct UdpVisitor {
    explicit UdpVisitor(int port) { client->Connect("127.0.0.1", port, TestKeys().xmlPublicKey); }

    // Compares with the count before sending, so it can be called repeatedly on one visitor.
    bool IsEchoed() const {
        handler->WaitForCall("Connected");
        const size_t before = handler->Messages().size();
        handler->Connection()->Send(Bytes{7});
        return handler->WaitForMessages(before + 1).size() > before;
    }

    std::shared_ptr<RecordingHandler> handler = std::make_shared<RecordingHandler>();
    std::unique_ptr<UDPClient> client = UDPClient::Create(handler);
};

/// An echo server whose first handlers the test can access. The clock only runs when the test advances it, so there are
/// no unexpected retransmissions and time-outs.
class UDPTest : public testing::Test {
protected:
    // Runs after all members are initialised, so the clock, the log and the registry are in place
    // before the server works.
    UDPTest() { server->Start(); }

    int Port() const { return server->EndPoint().port; }
    void SendSegment(DatagramPeer& peer, const KcpSegment& segment) {
        peer.Send(segment.Datagram(), server->EndPoint());
    }
    // Numbers count the connections that have sent a valid key, from 0; at() throws beyond 3.
    RecordingHandler& Served(size_t number) { return served->at(number); }

    /// Advances the clock until the condition holds.
    [[nodiscard]] bool PassTimeUntil(const std::function<bool()>& condition, double secondsAStep) {
        return WaitUntil([&] {
            clock.Advance(secondsAStep);
            return condition();
        });
    }

    TestClock& clock = TestClock::Install();
    LogRecorder log;
    std::shared_ptr<std::array<RecordingHandler, 4>> served = std::make_shared<std::array<RecordingHandler, 4>>();
    std::shared_ptr<UDPServerHandler> registry =
        std::make_shared<UDPServerHandler>()->H([served = served, next = 0](const auto& factory) mutable {
            RecordingHandler& handler = served->at(next++);
            handler.whenMessage = [](auto& connection, const Bytes& message) { connection.Send(message); };
            // The returned pointer refers to one handler but keeps the whole array alive, even
            // after the test has let go of it.
            return factory(std::shared_ptr<RecordingHandler>(served, &handler));
        });
    std::unique_ptr<UDPServer> server = UDPServer::Create(registry, IPAddress::Loopback(), 0, TestKeys().xmlKeys);
};

TEST_F(UDPTest, EchoesFramesOfAnySizeAndNotifiesBothHandlersOfTheClose) {
    const UdpVisitor visitor(Port());
    EXPECT_TRUE(visitor.client->Connected());
    visitor.handler->WaitForCall("Connected");
    const auto connection = visitor.handler->Connection();
    // The first message is empty, and 100,000 bytes exceed the 44,032 of one Kcp message, so that
    // frame is spread over several. With 42 messages the five-bit index also wraps.
    std::vector<Bytes> messages{{}, Bytes(100'000, 1)};
    for (uint8_t number = 0; number < 40; ++number) messages.emplace_back(number, number);
    for (const Bytes& message : messages) connection->Send(message);
    ASSERT_TRUE(PassTimeUntil([&] { return visitor.handler->Messages().size() == messages.size(); }, 0.001));
    EXPECT_TRUE(visitor.handler->Messages() == messages);

    server->Stop();
    EXPECT_EQ(Served(0).WaitForCall("Close"), kWholeUdpLife);
    EXPECT_EQ(registry->Count(), 0u);
    EXPECT_ANY_THROW(server->Start());
    // Send two datagrams: the second detects that the first was refused.
    connection->Send(Bytes(2000));
    EXPECT_EQ(visitor.handler->WaitForCall("Close"), kWholeUdpLife);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("Connection refused")));
    EXPECT_FALSE(visitor.client->Running());
    EXPECT_TRUE(connection->Running());
}

TEST_F(UDPTest, TheServerReadsOnlyTheFirstMessageAsTheKey) {
    // Block the socket thread, so that all datagrams are processed in one tick.
    std::promise<void> allSent;
    // The task holds the thread until set_value; meanwhile the datagrams queue in the socket.
    Net::SocketThread::Post([sent = allSent.get_future().share()] { sent.wait(); });
    DatagramPeer peer;
    const Bytes key = KcpSegment{.data = UdpKeyMessage()}.Datagram();
    // The length 6 in this frame counts the index byte, four checksum bytes and one content byte.
    const Bytes frame = PlainFrame(0, 'a');
    // This cut copy is malformed and must be ignored, not read as a short key.
    peer.Send(ByteView(key).first(40), server->EndPoint());
    peer.Send(key, server->EndPoint());
    // Segment 2 overtakes segment 1, and the frame is split inside its four-byte length. Both
    // frames are sent without waiting for the server's answer, yet none of their bytes may count
    // as part of the key.
    SendSegment(peer, {.number = 2, .data = {frame.begin() + 3, frame.end()}});
    SendSegment(peer, {.number = 1, .data = {frame.begin(), frame.begin() + 3}});
    SendSegment(peer, {.number = 3, .data = PlainFrame(1, 'b')});
    allSent.set_value();

    EXPECT_THAT(Served(0).WaitForMessages(2), ElementsAre(Bytes{'a'}, Bytes{'b'}));
    EXPECT_EQ(AwaitData(peer, 0).data.size(), 16u);
}

TEST_F(UDPTest, TheClientSendsAResetAndItsKeyAndReadsFramesBehindTheAnswer) {
    DatagramPeer peer;
    const UdpVisitor visitor(peer.EndPoint().port);
    EXPECT_EQ(peer.Receive(kTestTimeout), Bytes(4));
    const Bytes clientKey = Crypto::Rsa::Decrypt(TestKeys().xmlKeys, AwaitData(peer, 0).data).value();

    const Bytes connectionKey(16, 9);
    // 0x40 marks the content as encrypted; only the last byte is, the header stays readable.
    Bytes secretFrame = PlainFrame(0x40, 'a');
    Crypto::AesEncryptor(connectionKey, connectionKey).EncryptInPlace(std::span(secretFrame).last(1));
    // Number 1 is sent before number 0, so the client must hold the frame until it has the key to
    // decrypt it.
    peer.Send(KcpSegment{.number = 1, .expected = 1, .data = secretFrame}.Datagram(), peer.lastSender);
    const Bytes answer = Crypto::AesEncryptor(clientKey, clientKey).Encrypt(connectionKey);
    peer.Send(KcpSegment{.expected = 1, .data = answer}.Datagram(), peer.lastSender);
    EXPECT_THAT(visitor.handler->WaitForMessages(1), ElementsAre(Bytes{'a'}));

    visitor.handler->Connection()->Send(Bytes(100'000));
    // Number 0 was the client's key, so 1 starts the large frame; 31 more fragments make the full
    // 32 of one message.
    EXPECT_EQ(AwaitData(peer, 1).remainingFragments, 31);
    peer.Send({}, peer.lastSender);
    EXPECT_EQ(visitor.handler->WaitForCall("Close"), kWholeUdpLife);
}

TEST_F(UDPTest, TheClientReportsAFailedKeyExchangeButNotACancelledOne) {
    DatagramPeer unsound, silent, other;
    const UdpVisitor misled(unsound.EndPoint().port), ignored(silent.EndPoint().port), givenUp(other.EndPoint().port);
    // The temporary peer frees its port at the end of this statement, so nobody is bound there any
    // more.
    const UdpVisitor refused(DatagramPeer().EndPoint().port);
    givenUp.client->Close();
    AwaitData(unsound, 0);
    unsound.Send(KcpSegment{.expected = 1, .data = Bytes(17)}.Datagram(), unsound.lastSender);
    EXPECT_EQ(misled.handler->WaitForCall("Close"), "Failed Close");
    EXPECT_EQ(log.Count("Aes Key IV len error 17"), 1);

    // The client has sent its key before the clock moves, so the ten seconds count against the
    // missing answer.
    AwaitData(silent, 0);
    EXPECT_EQ(ignored.handler->Calls(), "");
    clock.Advance(10);
    EXPECT_EQ(ignored.handler->WaitForCall("Close"), "Failed Close");
    EXPECT_EQ(refused.handler->WaitForCall("Close"), "Failed Close");
    EXPECT_FALSE(ignored.client->Connected());
    // A client closed by its owner while connecting calls nothing, not even Close.
    EXPECT_EQ(givenUp.handler->Calls(), "");
}

TEST_F(UDPTest, UsesTheDefaultKeysAndNeverLogsAWrongOne) {
    const auto client = UDPClient::Create<RecordingHandler>();
    EXPECT_THAT([&] { client->Connect("127.0.0.1", Port(), TestKeys().xmlKeys); },
                testing::ThrowsMessage<std::invalid_argument>(testing::StrEq("RsaPub error (not a public key)")));

    ASSERT_TRUE(BuildConfig::Set(
        Json::Members{{"default_rsa_key", TestKeys().xmlKeys}, {"default_rsa_pub", TestKeys().xmlPublicKey}}));
    server = UDPServer::Create<RecordingHandler>(IPAddress::Loopback(), 0, "");
    server->Start();
    client->Connect("127.0.0.1", Port());
    EXPECT_EQ(static_cast<RecordingHandler&>(*client->Handler()).WaitForCall("Connected"), "Initialize Connected");
}

TEST_F(UDPTest, IsRunningOnlyWhileItIsBound) {
    std::optional<DatagramPeer> squatter(std::in_place);
    const auto second =
        UDPServer::Create<RecordingHandler>(IPAddress::Loopback(), squatter->EndPoint().port, TestKeys().xmlKeys);
    EXPECT_THROW(second->Start(), std::system_error);
    EXPECT_FALSE(second->Running());
    squatter.reset();
    second->Start();
    EXPECT_EQ(UdpVisitor(second->EndPoint().port).handler->WaitForCall("Connected"), "Initialize Connected");
}

TEST_F(UDPTest, InvalidDatagramsAffectOnlyTheirSender) {
    const UdpVisitor visitor(Port());
    ASSERT_TRUE(visitor.IsEchoed());
    // The first three never deliver a valid key and get no handler. The third fails at 6000 bytes
    // although eight fragments are still to come. The fourth sends index 5 where 0 is due, and the
    // last announces a frame of 0x7F7F7F7F bytes.
    const std::pair<std::vector<KcpSegment>, const char*> errorsBySegments[] = {
        {{{.data = UdpKeyMessage(16, Crypto::Rsa::Key().xmlPublicKey)}}, "Rsa Decrypt Error"},
        {{{.data = UdpKeyMessage(32)}}, "Aes Key IV len error 32"},
        {{{.remainingFragments = 9, .data = Bytes(3000)}, {.remainingFragments = 8, .number = 1, .data = Bytes(3000)}},
         "key message length 6000"},
        {{{.data = UdpKeyMessage()}, {.number = 1, .data = PlainFrame(5, 'a')}}, "Recv error idx 5"},
        {{{.data = UdpKeyMessage()}, {.number = 1, .data = Bytes(4, 0x7F)}}, "Recv error frame length"},
    };
    for (const auto& [segments, error] : errorsBySegments) {
        DatagramPeer peer;
        peer.Send({}, server->EndPoint());
        for (const KcpSegment& segment : segments) SendSegment(peer, segment);
        // The log is not cleared, but the texts differ, so each must be new. A count of 1 means
        // that only the visitor is left.
        EXPECT_TRUE(WaitUntil([&] { return log.Contains(error) && registry->Count() == 1; })) << error;
    }
    EXPECT_EQ(Served(1).WaitForCall("Close"), kWholeUdpLife);
    EXPECT_TRUE(visitor.IsEchoed());
}

TEST_F(UDPTest, AResetClosesOnlyItsSendersConnectionAndAllowsANewOne) {
    DatagramPeer peer, another;
    SendSegment(peer, {.data = UdpKeyMessage()});
    Served(0).WaitForCall("Connected");
    // Comes from a different port, so the first peer's connection must survive it.
    another.Send(Bytes(4), server->EndPoint());
    SendSegment(peer, {.number = 1, .data = PlainFrame(0, 'a')});
    EXPECT_THAT(Served(0).WaitForMessages(1), ElementsAre(Bytes{'a'}));

    // Without the reset, another segment 0 would be taken as a stale one of the old connection.
    peer.Send(Bytes(4), server->EndPoint());
    SendSegment(peer, {.data = UdpKeyMessage()});
    EXPECT_EQ(Served(1).WaitForCall("Connected"), "Initialize Connected");
    EXPECT_EQ(Served(0).Calls(), kWholeUdpLife);
    EXPECT_EQ(registry->Count(), 1u);
}

TEST_F(UDPTest, ConnectionsWithoutAKeyAreLimitedAndClosedAfterTenSeconds) {
    std::vector<DatagramPeer> strangers(UDPServerHandler::kMaxUnkeyedSessions + 20);
    for (size_t number = 0; number < strangers.size(); ++number) {
        SendSegment(strangers[number], {.command = KcpSegment::kWindowProbe});
        // Sometimes wait for the answer, so that the server's receive buffer does not overflow.
        const bool waits = (strangers.size() - number) % 32 == 1;
        // The last stranger always waits, as its difference is 1, so all datagrams have been
        // processed before the count is checked.
        ASSERT_TRUE(!waits || strangers[number].Receive(kTestTimeout));
    }
    EXPECT_EQ(registry->Count(), UDPServerHandler::kMaxUnkeyedSessions);

    clock.Advance(9.9);
    const UdpVisitor visitor(Port());
    ASSERT_TRUE(visitor.IsEchoed());
    // The visitor has joined and the count is still the same, so a stranger has made room for it.
    EXPECT_EQ(registry->Count(), UDPServerHandler::kMaxUnkeyedSessions);
    clock.Advance(0.1);
    EXPECT_TRUE(WaitUntil([&] { return registry->Count() == 1; }));
    EXPECT_TRUE(visitor.IsEchoed());
}

TEST_F(UDPTest, AClientDetectsThatTheServerHasClosedItsConnection) {
    const UdpVisitor visitor(Port());
    ASSERT_TRUE(visitor.IsEchoed());
    Served(0).Connection()->Close();
    // The client notices the closed connection only through traffic: the error expected below is
    // the reaction to this message.
    visitor.handler->Connection()->Send(Bytes{1});
    ASSERT_TRUE(PassTimeUntil([&] { return !visitor.client->Connected(); }, 0.01));
    EXPECT_EQ(visitor.handler->WaitForCall("Close"), kWholeUdpLife);
    EXPECT_THAT(log.Errors(), ElementsAre("The server does not know this connection"));
}

TEST_F(UDPTest, AnIdleClientDetectsAClosedConnectionByProbingAndReconnectsFromItsPort) {
    const UdpVisitor visitor(Port());
    ASSERT_TRUE(visitor.IsEchoed());
    const Net::IPEndPoint from = Served(0).Connection()->EndPoint();
    Served(0).Connection()->Close();
    ASSERT_TRUE(PassTimeUntil(
        [&] {
            // Nothing is waiting to be sent, so without a probe no datagram would reveal the
            // closed connection.
            visitor.client->Probe();
            return !visitor.client->Connected();
        },
        0.01));

    visitor.client->Reconnect();
    ASSERT_TRUE(PassTimeUntil([&] { return Served(1).Calls() == "Initialize Connected"; }, 0.001));
    EXPECT_EQ(Served(1).Connection()->EndPoint(), from);
}

TEST_F(UDPTest, AfterTwoAnswersToOneKeyTheServerWaitsForTheSecondAcknowledgement) {
    DatagramPeer peer;
    const KcpSegment key{.data = UdpKeyMessage()};
    const auto acknowledge = [&](const KcpSegment& answer) {
        // Returns the answer's time stamp, which tells the two answers apart; expected is 1 for
        // both.
        SendSegment(peer, {.command = KcpSegment::kAcknowledgement, .timeStamp = answer.timeStamp, .expected = 1});
    };
    SendSegment(peer, key);
    const KcpSegment first = AwaitData(peer, 0);
    // Gives the second answer a different time stamp.
    clock.Advance(0.01);
    peer.Send(Bytes(4), server->EndPoint());
    SendSegment(peer, key);
    const KcpSegment second = AwaitData(peer, 0);

    // Confirms the old answer, so the client may still be using the old key. The frame with 'a'
    // must be dropped until the second answer is confirmed; then number 1 is still free for 'b'.
    acknowledge(first);
    SendSegment(peer, {.number = 1, .expected = 1, .data = PlainFrame(0, 'a')});
    acknowledge(second);
    SendSegment(peer, {.number = 1, .expected = 1, .data = PlainFrame(0, 'b')});
    EXPECT_THAT(Served(1).WaitForMessages(1), ElementsAre(Bytes{'b'}));
}

TEST_F(UDPTest, AClientThatGetsTwoDifferentAnswersClosesTheConnection) {
    DatagramPeer peer;
    const UdpVisitor visitor(peer.EndPoint().port);
    AwaitData(peer, 0);
    peer.Send(KcpSegment{.expected = 1, .data = Bytes(16, 1)}.Datagram(), peer.lastSender);
    visitor.handler->WaitForCall("Connected");
    // Repeats segment 0 with different contents, so the client cannot tell which key the server
    // uses.
    peer.Send(KcpSegment{.expected = 1, .data = Bytes(16, 2)}.Datagram(), peer.lastSender);
    EXPECT_EQ(visitor.handler->WaitForCall("Close"), kWholeUdpLife);
    EXPECT_THAT(log.Errors(), ElementsAre("The peer has sent two different keys"));
}

TEST_F(UDPTest, AConnectionWithoutAcknowledgementsIsClosedByItsBacklogOrATimeOut) {
    DatagramPeer peers[2];
    for (size_t number = 0; number < 2; ++number) {
        SendSegment(peers[number], {.data = UdpKeyMessage()});
        Served(number).WaitForCall("Connected");
    }
    const Bytes large(Net::AsyncSocket::kMaxUnsentBytes / 16);
    // Sixteen parts plus their frame headers exceed the limit, without any time passing.
    for (int sent = 0; sent < 16; ++sent) Served(0).Connection()->Send(large);
    EXPECT_EQ(Served(0).WaitForCall("Close"), kWholeUdpLife);
    // The second peer has never confirmed the server's answer, so retransmissions go on until the
    // connection counts as dead.
    ASSERT_TRUE(PassTimeUntil([&] { return registry->Count() == 0; }, 60));
    EXPECT_THAT(log.Errors(),
                ElementsAre("Sending: the peer has stopped reading", "Sending: the peer does not answer"));
}

}  // namespace
