/*
 * Checks a TCP server from outside, over real loopback sockets. The fixture builds an unstarted
 * echo server, which a test adjusts or replaces before calling Start; the port is read afterwards.
 * Complete clients pass the key exchange and record their handler calls, while raw peers write
 * hand-made bytes to reach the stages before it. Sockets work on another thread, so tests wait for
 * a call, a message or the end of a connection before they compare results.
 */
#include "net/tcp/TCPServer.h"

#include <gmock/gmock.h>

#include "core/BuildConfig.h"
#include "net/tcp/TCPClient.h"
#include "net/transport/CPack.h"
#include "net/transport/NetHelper.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/RawPeer.h"
#include "tests/support/RecordingHandler.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"

namespace {

using Helper::NetHelper;
using Net::IPAddress;
using namespace Net::Tcp::Client;
using namespace Net::Tcp::Server;
using testing::AnyOf;
using testing::ElementsAre;

constexpr const char* kWholeLifeOnTheServer = "Initialize Connected Disconnected Close";

struct Echo : RecordingHandler {
    Echo() {
        whenMessage = [](auto& connection, const Bytes& message) { connection.Send(message); };
    }
};

// The handler comes first because the client is created from it, and it outlives the client on
// destruction.
struct Visitor {
    std::shared_ptr<RecordingHandler> handler = std::make_shared<RecordingHandler>();
    std::unique_ptr<TCPClient> client = TCPClient::Create(handler);
};

// Builds what a client sends first: the RSA-encrypted key behind its length. The server expects 16
// key bytes; value() throws if the encryption fails.
Bytes KeyMessage(ByteView key, const std::string& publicKey = TestKeys().xmlPublicKey) {
    return NetHelper::WithLengthPrefix(Crypto::Rsa::Encrypt(publicKey, key).value());
}

class TCPServerTest : public testing::Test {
protected:
    LogRecorder log;
    // Port 0 lets the system pick a free port, so Port() is useful only after Start.
    std::unique_ptr<TCPServer> server = TCPServer::Create<Echo>(IPAddress::Loopback(), 0, TestKeys().xmlKeys);

    int Port() const { return server->EndPoint().port; }

    Visitor Visit() const {
        Visitor visitor;
        visitor.client->Connect("127.0.0.1", Port(), TestKeys().xmlPublicKey);
        visitor.handler->WaitForCall("Connected");
        return visitor;
    }
};

TEST_F(TCPServerTest, KeepsTheOrderOfEachThreadsFrames) {
    constexpr uint8_t kSenders = 4, kMessagesEach = 200;
    const auto messageOf = [](uint8_t sender, uint8_t number) {
        // Numbers 0, 50, 100 and 150 give 2,000,000 bytes, the others 3 to 201, so small frames
        // follow large ones.
        Bytes message(number % 50 == 0 ? 2'000'000 : 2 + number, number);
        message[0] = sender;
        return message;
    };
    server->Start();
    const Visitor visitor = Visit();
    std::vector<std::jthread> senders;
    for (uint8_t sender = 0; sender < kSenders; ++sender) {
        // The sender is copied since the loop changes it. The threads join before the visitor and
        // messageOf go away, even if an assertion returns early.
        senders.emplace_back([&, sender, connection = visitor.handler->Connection()] {
            for (uint8_t number = 0; number < kMessagesEach; ++number) connection->Send(messageOf(sender, number));
        });
    }

    std::vector<uint8_t> counts(kSenders);
    for (const Bytes& echo : visitor.handler->WaitForMessages(kSenders * kMessagesEach)) {
        // counts holds the next number due from each sender: an echo from sender 2 while counts[2]
        // is 5 must equal messageOf(2, 5). Threads may interleave freely. at() throws for an empty
        // echo.
        ASSERT_TRUE(echo == messageOf(echo.at(0), counts.at(echo.at(0))++));
    }
    EXPECT_THAT(counts, testing::Each(kMessagesEach));
}

TEST_F(TCPServerTest, ClosesAClientThatSendsNoKeyAndKeepsTheOthers) {
    server->keyTimeOut = std::chrono::seconds(2);
    server->Start();
    const Visitor visitor = Visit();
    RawPeer silent = RawPeer::ConnectTo(Port());
    // One byte is less than the four-byte length, so only the time-out can end this connection.
    silent.Write(Bytes{1});

    silent.WaitForEnd();
    visitor.handler->Connection()->Send(Bytes{7});
    EXPECT_THAT(visitor.handler->WaitForMessages(1), ElementsAre(Bytes{7}));
}

TEST_F(TCPServerTest, UsesTheDefaultKeyAndRefusesAPublicKey) {
    EXPECT_THAT([] { TCPServer::Create<Echo>(IPAddress::Loopback(), 0, TestKeys().xmlPublicKey); },
                testing::ThrowsMessage<std::invalid_argument>(testing::StrEq("RasKey error")));

    ASSERT_TRUE(BuildConfig::Set(
        Json::Members{{"default_rsa_key", TestKeys().xmlKeys}, {"default_rsa_pub", TestKeys().xmlPublicKey}}));
    server = TCPServer::Create<Echo>(IPAddress::Loopback(), 0, "");
    server->Start(16);
    const auto client = TCPClient::Create<RecordingHandler>();
    client->Connect("127.0.0.1", Port(), "", ConnectMode::Blocking);
    EXPECT_TRUE(WaitUntil([&] { return client->Connected(); }));
    EXPECT_TRUE(log.Contains("NetServer Start 127.0.0.1:" + std::to_string(Port()) + ",backlog:16"));
}

TEST_F(TCPServerTest, ClosesOnlyClientsWithAnInvalidKeyMessage) {
    server->Start();
    // The first two are refused by their length alone, without a body. The next two have an
    // acceptable length but do not decrypt, the fourth because it was encrypted for a different
    // key pair. The last decrypts to 32 bytes instead of 16.
    const std::pair<Bytes, const char*> errorsByMessage[] = {
        {ToBytes(NetHelper::ToBytes(0)), "key message length 0"},
        {ToBytes(NetHelper::ToBytes(INT32_MAX)), "key message length 2147483647"},
        {NetHelper::WithLengthPrefix(Bytes(4096, 1)), "Rsa Decrypt Error"},
        {KeyMessage(Bytes(16), Crypto::Rsa::Key().xmlPublicKey), "Rsa Decrypt Error"},
        {KeyMessage(Bytes(32)), "Aes Key IV len error 32"},
    };
    for (const auto& [message, error] : errorsByMessage) {
        // Two entries share an error text, so without this the second would count 2.
        log.Clear();
        RawPeer peer = RawPeer::ConnectTo(Port());
        peer.Write(message);
        EXPECT_EQ(peer.Read(1), Bytes()) << error;
        EXPECT_EQ(log.Count(error), 1) << error;
    }
    EXPECT_TRUE(Visit().client->Connected());
}

TEST_F(TCPServerTest, IsRunningOnlyWhileItListens) {
    RawListener squatter;
    server = TCPServer::Create<Echo>(IPAddress::Loopback(), squatter.Port(), TestKeys().xmlKeys);
    EXPECT_THROW(server->Start(), std::system_error);
    EXPECT_FALSE(server->Running());

    squatter.Close();
    server->Start();
    // A second Start does nothing, and the failed one logged no start, hence the single entry
    // below.
    server->Start();
    server->SetPack(std::make_shared<Net::Common::CPack>());
    EXPECT_TRUE(Visit().client->Connected());
    EXPECT_EQ(log.Count("NetServer Start"), 1);
    EXPECT_EQ(log.Count("Please set before start."), 1);
}

TEST_F(TCPServerTest, StoppingClosesAllConnectionsAndRefusesNewOnes) {
    const auto peers = std::make_shared<std::array<Echo, 3>>();
    // Each shared pointer refers to one element but owns the whole array. at() throws for a fourth
    // connection.
    const auto registry = std::make_shared<TCPServerHandler>()->H([peers, next = 0](const auto& factory) mutable {
        return factory(std::shared_ptr<Echo>(peers, &peers->at(next++)));
    });
    server = TCPServer::Create(registry, IPAddress::Loopback(), 0, TestKeys().xmlKeys);
    server->Start();
    RawPeer late = RawPeer::ConnectTo(Port());
    const Visitor visitors[] = {Visit(), Visit()};

    server->Stop();
    // A handler is assigned only after the key, so this peer, though first to connect, has none;
    // its late key must not claim the third.
    late.Write(KeyMessage(Bytes(16)));
    late.WaitForEnd();
    for (const Visitor& visitor : visitors) EXPECT_EQ(visitor.handler->WaitForCall("Close"), kWholeLifeOnTheServer);
    EXPECT_THAT((std::array{(*peers)[0].Calls(), (*peers)[1].Calls(), (*peers)[2].Calls()}),
                ElementsAre(kWholeLifeOnTheServer, kWholeLifeOnTheServer, ""));
    EXPECT_ANY_THROW(RawPeer::ConnectTo(Port()));
    EXPECT_ANY_THROW(server->Start());
}

TEST_F(TCPServerTest, ClosingAtAnyTimeCallsAllHandlerFunctionsOrNone) {
    server->Start();
    std::vector<std::shared_ptr<RecordingHandler>> handlers;
    for (int round = 0; round < 300; ++round) {
        const Visitor visitor;
        handlers.push_back(visitor.handler);
        visitor.client->Connect("127.0.0.1", Port(), TestKeys().xmlPublicKey);
        // Pauses from 0 to 2990 microseconds make the visitor's destruction hit different stages
        // of connecting.
        std::this_thread::sleep_for(std::chrono::microseconds(round * 10));
    }
    // All connections share one socket thread, so the earlier ones are finished when this client is connected.
    ASSERT_TRUE(Visit().client->Connected());
    for (const auto& handler : handlers) EXPECT_THAT(handler->Calls(), AnyOf("", kWholeLifeOnTheServer));
}

}  // namespace
