/*
 * Checks the client against a server that the test plays by hand on a raw socket. A connection
 * begins with the client's encrypted key, which the test reads but doesn't decrypt, and the
 * handler is told "Connected" only after the server's answer. The handler records its calls and
 * messages on the client's side, and the tests wait for a named call before they compare. The
 * order of these calls is the main result: a connection that never came up must report "Failed
 * Close" and nothing else.
 */
#include "net/tcp/TCPClient.h"

#include <gmock/gmock.h>

#include "net/socket/AsyncSocket.h"
#include "net/transport/CPack.h"
#include "net/transport/NetHelper.h"
#include "tests/support/LogRecorder.h"
#include "tests/support/RawPeer.h"
#include "tests/support/RecordingHandler.h"
#include "tests/support/TestKeys.h"
#include "tests/support/WaitUntil.h"

namespace {

using Helper::NetHelper;
using namespace Net::Tcp::Client;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

constexpr const char* kWholeLife = "Initialize Connected Disconnected Close";
// The length prefix and one block encrypted with a 1024-bit key.
constexpr size_t kKeyMessageSize = 4 + 128;

/// The test acts as the server. Any 16 bytes are a valid answer to the client's key.
class TCPClientTest : public testing::Test {
protected:
    LogRecorder log;
    RawListener listener;
    std::shared_ptr<RecordingHandler> handler = std::make_shared<RecordingHandler>();
    std::unique_ptr<TCPClient> client = TCPClient::Create(handler);
    TCPClient::Semaphore semaphore;
    const Bytes keyAnswer = NetHelper::WithLengthPrefix(Bytes(16));

    // Handlers collect calls and messages over their whole life, so each round needs a new one.
    // The log is cleared last, which also removes anything recorded while the old client was
    // destroyed.
    void StartOver() {
        handler = std::make_shared<RecordingHandler>();
        client = TCPClient::Create(handler);
        log.Clear();
    }

    // Stops in the middle of the key exchange: the client has sent its key and waits for an
    // answer.
    RawPeer ReachServer() {
        semaphore = client->Connect("127.0.0.1", listener.Port(), TestKeys().xmlPublicKey);
        RawPeer server = listener.Accept();
        EXPECT_EQ(server.Read(kKeyMessageSize).size(), kKeyMessageSize);
        return server;
    }

    // Waits for the handler as well, so that tests can use its connection at once.
    RawPeer ExchangeKeys() {
        RawPeer server = ReachServer();
        server.Write(keyAnswer);
        handler->WaitForCall("Connected");
        return server;
    }

    // The length 6 covers a four-byte index, a zero byte and the payload. The index has to count
    // up from 0 within a connection, or the client refuses the frame.
    static Bytes PlainFrame(uint8_t index, uint8_t payload) { return {6, 0, 0, 0, index, 0, 0, 0, 0, payload}; }

    static Bytes Joined(std::initializer_list<Bytes> pieces) {
        Bytes all;
        for (const Bytes& piece : pieces) std::ranges::copy(piece, std::back_inserter(all));
        return all;
    }
};

TEST_F(TCPClientTest, KeepsFramesThatFollowTheKeyInTheSamePacket) {
    const Bytes stream = Joined({keyAnswer, PlainFrame(0, 'a'), PlainFrame(1, 'b')});
    // Sends the stream byte by byte and then in a single write. In the second case the frames
    // arrive together with the key and must not be lost when the client changes from key exchange
    // to frames.
    for (const size_t piece : {size_t{1}, stream.size()}) {
        StartOver();
        RawPeer server = ReachServer();
        for (size_t sent = 0; sent < stream.size(); sent += piece) server.Write(ByteView(stream).subspan(sent, piece));
        EXPECT_THAT(handler->WaitForMessages(2), ElementsAre(Bytes{'a'}, Bytes{'b'}));
        EXPECT_TRUE(client->Connected());

        server.Close();
        EXPECT_EQ(handler->WaitForCall("Close"), kWholeLife);
        EXPECT_FALSE(client->Running());
        // A complete connection releases the semaphore exactly twice. A failed key exchange,
        // tested below, releases it once.
        EXPECT_TRUE(semaphore->try_acquire() && semaphore->try_acquire() && !semaphore->try_acquire());
    }
}

TEST_F(TCPClientTest, ReportsAFailedKeyExchangeAndClosesTheSocket) {
    // The first three lengths are refused before any body arrives. 4096 is still accepted as a
    // length, but the key itself must have 16 bytes, so this answer fails at the next check, like
    // the one with 15.
    const std::pair<Bytes, const char*> errorsByAnswer[] = {
        {ToBytes(NetHelper::ToBytes(0)), "key message length 0"},
        {ToBytes(NetHelper::ToBytes(-4)), "key message length -4"},
        {ToBytes(NetHelper::ToBytes(4097)), "key message length 4097"},
        {NetHelper::WithLengthPrefix(Bytes(15)), "Aes Key IV len error 15"},
        {NetHelper::WithLengthPrefix(Bytes(4096)), "Aes Key IV len error 4096"},
    };
    for (const auto& [answer, error] : errorsByAnswer) {
        StartOver();
        RawPeer server = ReachServer();
        server.Write(answer);
        server.WaitForEnd();
        EXPECT_EQ(handler->WaitForCall("Close"), "Failed Close") << error;
        EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr(error)));
        EXPECT_FALSE(client->Running());
    }
}

TEST_F(TCPClientTest, ReportsAServerThatClosesDuringTheKeyExchange) {
    // Nine bytes are the prefix and 5 of the 16 key bytes. The peer is a temporary object, so its
    // socket closes at the end of this statement.
    ReachServer().Write(ByteView(keyAnswer).first(9));
    EXPECT_EQ(handler->WaitForCall("Close"), "Failed Close");
    EXPECT_EQ(log.Errors().size(), 1u);
    EXPECT_TRUE(semaphore->try_acquire() && !semaphore->try_acquire());
}

TEST_F(TCPClientTest, ReportsARefusedConnectToTheHandlerOrThrows) {
    const int port = listener.Port();
    // Closing the listener leaves a port on which nothing answers.
    listener.Close();
    // A blocking connect throws to its caller and doesn't call the handler. The default mode
    // returns, and the failure reaches the handler and the log.
    EXPECT_ANY_THROW(client->Connect("127.0.0.1", port, TestKeys().xmlPublicKey, ConnectMode::Blocking));
    EXPECT_FALSE(client->Running());
    EXPECT_EQ(handler->Calls(), "");

    client->Connect("127.0.0.1", port, TestKeys().xmlPublicKey);
    EXPECT_EQ(handler->WaitForCall("Close"), "Failed Close");
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("refused")));
}

TEST_F(TCPClientTest, RefusesBadKeysAndAddressesWithoutLoggingAKey) {
    // The complete key pair is refused as well as an empty text, so a private key can't be passed
    // here by mistake. The message must not contain "<", because it could then quote the XML with
    // the key.
    for (const std::string& key : {TestKeys().xmlKeys, std::string()}) {
        EXPECT_THAT([&] { client->Connect("127.0.0.1", listener.Port(), key); },
                    testing::ThrowsMessage<std::invalid_argument>(
                        testing::AllOf(testing::StartsWith("RsaPub error "), testing::Not(HasSubstr("<")))));
    }
    EXPECT_ANY_THROW(client->Connect("", listener.Port(), TestKeys().xmlPublicKey));
    // One more than the highest port. Like the cases above, it is refused before a connection
    // starts, so the handler hears nothing.
    EXPECT_ANY_THROW(client->Connect("127.0.0.1", 65536, TestKeys().xmlPublicKey));
    EXPECT_FALSE(client->Running());
    EXPECT_EQ(handler->Calls(), "");
}

TEST_F(TCPClientTest, AConnectFailsIfThePublicKeyIsTooShort) {
    // The XML is well formed, but its modulus has only three bytes, while OAEP with SHA-1 needs 42
    // for the padding alone. The error appears only when the client encrypts its key, after the
    // socket has connected.
    client->Connect("127.0.0.1", listener.Port(),
                    "<RSAKeyValue><Modulus>AQAB</Modulus><Exponent>Aw==</Exponent></RSAKeyValue>");
    listener.Accept().WaitForEnd();
    EXPECT_EQ(handler->WaitForCall("Close"), "Failed Close");
    EXPECT_TRUE(log.Contains("Rsa Encrypt error"));
}

TEST_F(TCPClientTest, ACancelledConnectOnlyClosesItsSocket) {
    RawPeer first = ReachServer();
    const auto pack = client->Pack();
    // The pack can't be changed once a connect has begun. The attempt is logged and the old pack
    // stays.
    client->SetPack(std::make_shared<Net::Common::CPack>());
    EXPECT_EQ(client->Pack(), pack);

    // Connecting again cancels the first attempt, whose socket closes. The shared handler must not
    // hear "Failed" from it, since it would seem to concern the new connection.
    RawPeer second = ExchangeKeys();
    first.WaitForEnd();
    EXPECT_EQ(handler->Calls(), "Initialize Connected");
    EXPECT_THAT(log.Errors(), ElementsAre("Please set before connect."));
}

TEST_F(TCPClientTest, ProbesSeveralAddressesInTheBackground) {
    const std::vector addresses = {*Net::IPAddress::TryParse("127.0.0.2"), Net::IPAddress::Loopback()};
    const int port = listener.Port();
    std::atomic<bool> probedHere = false;
    // The spy is registered for messages of the main thread, so it stays silent as long as the
    // addresses are probed on another one.
    const int spy =
        Log::AddListener([&](const LogMessage& line) { probedHere = probedHere || line.text.starts_with("Reachable"); },
                         Log::Source::MainThreadOnly);
    client->ConnectToAny(addresses, port, TestKeys().xmlPublicKey);
    // The first connection is only the probe, which ends without a key. The second one is the real
    // connection.
    listener.Accept().WaitForEnd();
    RawPeer server = listener.Accept();
    server.Write(keyAnswer);
    EXPECT_EQ(handler->WaitForCall("Connected"), "Initialize Connected");
    EXPECT_EQ(client->RemoteEndPoint(), Net::IPEndPoint(addresses[1], port));

    listener.Close();
    // With the listener closed no address answers, and this must be reported like any other failed
    // connect.
    StartOver();
    client->ConnectToAny(addresses, port, TestKeys().xmlPublicKey);
    EXPECT_EQ(handler->WaitForCall("Close"), "Failed Close");
    Log::RemoveListener(spy);
    EXPECT_FALSE(probedHere);
}

TEST_F(TCPClientTest, AnInvalidFrameClosesTheConnectionAfterTheValidOnes) {
    // The cases are a negative length, a length that is too large, index 7 where 1 is due, and a
    // body of 2 bytes, too short for an index.
    for (const Bytes& unsound : {ToBytes(NetHelper::ToBytes(-4)), ToBytes(NetHelper::ToBytes(INT32_MAX)),
                                 PlainFrame(7, 'x'), NetHelper::WithLengthPrefix(Bytes(2))}) {
        StartOver();
        RawPeer server = ExchangeKeys();
        // The last frame has the index that is due after the first, so it would be delivered if
        // the client went on after the bad one.
        server.Write(Joined({PlainFrame(0, 'a'), unsound, PlainFrame(1, 'b')}));
        server.WaitForEnd();
        EXPECT_EQ(handler->WaitForCall("Close"), kWholeLife);
        EXPECT_THAT(handler->Messages(), ElementsAre(Bytes{'a'}));
        EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("Recv ")));
    }
}

TEST_F(TCPClientTest, AHandlerThatClosesInHandleConnectedReceivesNothing) {
    // Has to be set before the answer goes out, because the key and the first frame arrive in one
    // write. The frame is already there when the handler closes, and still must not be delivered.
    handler->whenConnected = [](auto& connection) { connection.Close(); };
    RawPeer server = ReachServer();
    server.Write(Joined({keyAnswer, PlainFrame(0, 'a')}));
    EXPECT_EQ(handler->WaitForCall("Close"), kWholeLife);
    EXPECT_THAT(handler->Messages(), IsEmpty());
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(TCPClientTest, AHandlerThatClosesOrThrowsGetsNoFurtherFrame) {
    for (const bool throws : {false, true}) {
        StartOver();
        handler->whenMessage = [throws](auto& connection, const Bytes&) {
            // An exception from the handler ends the connection in the same way as a call of
            // `Close`: the second frame, already received, is dropped.
            throws ? throw std::runtime_error("no") : connection.Close();
        };
        RawPeer server = ExchangeKeys();
        server.Write(Joined({PlainFrame(0, 'a'), PlainFrame(1, 'b')}));
        EXPECT_EQ(handler->WaitForCall("Close"), kWholeLife);
        EXPECT_THAT(handler->Messages(), ElementsAre(Bytes{'a'}));
    }
}

TEST_F(TCPClientTest, APeerThatStopsReadingDoesNotBlockSendAndIsClosedAtTheLimit) {
    RawPeer server = ExchangeKeys();
    const auto connection = handler->Connection();
    const Bytes megabyte(1 << 20);
    size_t sent = 0;
    // Nobody reads, so a blocking `Send` would never return. The bound of 1000 ends the loop if
    // the connection isn't closed at its limit.
    for (; connection->Running() && sent < 1000; ++sent) connection->Send(megabyte);
    // The shift turns the limit into megabytes, the unit of `sent`. More may be sent, because the
    // system's socket buffers take some bytes as well.
    EXPECT_GE(sent, Net::AsyncSocket::kMaxUnsentBytes >> 20);
    EXPECT_EQ(handler->WaitForCall("Close"), kWholeLife);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("has stopped reading")));
}

}  // namespace
