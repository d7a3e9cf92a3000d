#pragma once

#include <atomic>
#include <mutex>

#include "net/socket/AsyncSocket.h"
#include "net/tcp/AesKeyIV.h"
#include "net/transport/FramedConnection.h"
#include "net/transport/ReceiveContext.h"
#include "net/udp/IUDPConnection.h"
#include "net/udp/Kcp.h"

namespace Net::Udp::Common {

using Tcp::Common::AesKeyIV;

/// One peer over KCP, on the client's or the server's side. Each side's first message is its half of the key exchange,
/// without a length prefix; all later ones together are the same stream of frames as over TCP.
///
/// Once the keys are exchanged, what is sent or received does not wait for the owner's tick: it brings about one of its
/// own. The exchange does wait, so that a key and a reset that it has just overtaken are dropped together.
///
/// Its times are those of the engine's clock. Whatever goes wrong in a tick is logged and closes it; the socket stays
/// its owner's, and the peer is not told.
class UDPConnection final : public Net::Common::FramedConnection, public IUDPConnection {
public:
    static constexpr uint32_t kConversation = 10086;
    static constexpr std::chrono::seconds kKeyPatience{10};
    /// Further datagrams before a tick are dropped.
    static constexpr size_t kMaxDatagramsPerTick = 256;

    enum class Side { Client, Server };
    /// Asked once, when the keys are exchanged. Null turns the peer away.
    using HandlerFunc =
        std::function<std::shared_ptr<Net::Common::IHandlerMessage>(const std::shared_ptr<UDPConnection>&)>;

    /// Only through `std::make_shared`. `rsa` is the server's public key for a client, the private one for the server.
    UDPConnection(SocketPtr socket, const IPEndPoint& endPoint, std::shared_ptr<Net::Common::IPack> pack,
                  Net::Common::CloseCallback whenClosed, std::string rsa, HandlerFunc handlerFunc, Side side,
                  uint8_t cccFlag);

    static std::string KeyOf(const IPEndPoint& peer);

    /// Once, before the first tick: begins the key exchange. Throws when a client's key is unusable.
    void Initialize() override;

    const std::string& Key() const override { return key_; }
    void Receive(ByteView datagram) override;
    void Update() override;

    /// Throws what the codec throws, and sends nothing once closed. A peer that lets `AsyncSocket::kMaxUnsentBytes`
    /// pile up is closed by the next tick.
    void Send(ByteView buffer) override { SendAsFrame(buffer); }
    /// Sends bytes as they are, as one message or, beyond KCP's longest, as several. 0, or -1 once closed.
    int Send(ByteView data, size_t offset, size_t length);

    /// True after `Close` too.
    bool Running() const override { return true; }

    /// As `Kcp::Probe`.
    void Probe();
    /// As `Kcp::InsistOnAcknowledgement`.
    void InsistOnAcknowledgement();
    /// As `Kcp::Progress`.
    uint32_t Progress();

    /// From the key exchange on, the same for two connections of one peer that have begun with the same key message.
    size_t Fingerprint() const { return fingerprint_; }

private:
    enum class ConnState { Transra, Message };

    void SendFrame(Bytes frame) override { Send(frame, 0, frame.size()); }

    void UpdateSoon();
    void Tick();
    std::vector<Bytes> FeedChannel();
    void Heed(Kcp::Verdict verdict, uint32_t now);
    void FlushChannel();
    void CheckPeer();
    void OnReceived(ByteView message);
    void TakeKeyMessage(ByteView message);
    Bytes AnswerClientKey(ByteView message);
    void TakeFrames(ByteView bytes);

    const std::string key_;
    const std::string rsa_;
    const HandlerFunc handlerFunc_;
    const Side side_;

    std::mutex kcpLock_;
    Kcp kcp_;
    std::vector<Bytes> datagrams_;
    std::atomic<bool> updatesSoon_ = false;

    // The tick's own.
    ConnState state_ = ConnState::Transra;
    int64_t keyDeadline_ = 0;
    Bytes clientKey_;
    size_t fingerprint_ = 0;
    int outOfStepInARow_ = 0;
    uint32_t outOfStepSince_ = 0;
    Net::Common::ReceiveContext frames_;
};

}  // namespace Net::Udp::Common
