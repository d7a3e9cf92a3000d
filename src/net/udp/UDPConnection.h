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

/// A connection over KCP, on the client's or the server's side. The first message of each side belongs to the key
/// exchange and has no length prefix. All later messages form one stream of frames, as over TCP.
///
/// The client or the server's registry calls `Update` every `kTickInterval`. After the key exchange, `Send` and
/// `Receive` also schedule an immediate update. The server answers the client's key only at the next regular update. If
/// a late reset (`kResetDatagram`) arrives before the answer is sent, the client sends its key again.
///
/// Uses the engine's clock. An exception during an update is logged and closes the connection. `Close` does not notify
/// the peer. The owner must close the socket.
class UDPConnection final : public Net::Common::FramedConnection, public IUDPConnection {
public:
    static constexpr uint32_t kConversation = 10086;
    static constexpr std::chrono::seconds kKeyTimeOut{10};
    /// The maximum number of datagrams queued for an update. Further datagrams are dropped.
    static constexpr size_t kMaxDatagramsPerTick = 256;

    enum class Side { Client, Server };
    /// Called after the key exchange. Returns the handler, or null to refuse the peer.
    using HandlerFunc =
        std::function<std::shared_ptr<Net::Common::IHandlerMessage>(const std::shared_ptr<UDPConnection>&)>;

    /// Create it with `std::make_shared`. `rsa` is the server's public key on the client's side, and the private key on
    /// the server's side.
    UDPConnection(SocketPtr socket, const IPEndPoint& endPoint, std::shared_ptr<Net::Common::IPack> pack,
                  Net::Common::CloseCallback whenClosed, std::string rsa, HandlerFunc handlerFunc, Side side,
                  uint8_t cccFlag);

    static std::string KeyOf(const IPEndPoint& peer);

    /// Begins the key exchange. Call it once, before the first `Update`. Throws if the client's `rsa` is invalid.
    void Initialize() override;

    const std::string& Key() const override { return key_; }
    void Receive(ByteView datagram) override;
    void Update() override;

    /// Sends nothing after `Close`. Throws if the codec throws. The next update closes the connection if more than
    /// `AsyncSocket::kMaxUnsentBytes` are waiting.
    void Send(ByteView buffer) override { SendAsFrame(buffer); }
    /// Sends the bytes without encoding them, in several messages if they are too long for one. Returns 0, or -1 after
    /// `Close`.
    int Send(ByteView data, size_t offset, size_t length);

    /// Always true, even after `Close`.
    bool Running() const override { return true; }

    // See the functions of `Kcp` with the same names.

    void Probe();
    void RequireAcknowledgement();
    uint32_t Progress();

    /// A hash of the peer's address and key message. Set during the key exchange.
    size_t Fingerprint() const { return fingerprint_; }

private:
    enum class ConnState { Transra, Message };

    void SendFrame(Bytes frame) override { Send(frame, 0, frame.size()); }

    void ScheduleUpdate();
    void Tick();
    std::vector<Bytes> ProcessDatagrams();
    void CheckVerdict(Kcp::Verdict verdict, uint32_t now);
    void FlushChannel();
    void CheckPeer();
    void OnReceived(ByteView message);
    void OnKeyMessage(ByteView message);
    Bytes AnswerClientKey(ByteView message);
    void OnFrameBytes(ByteView bytes);

    const std::string key_;
    const std::string rsa_;
    const HandlerFunc handlerFunc_;
    const Side side_;

    std::mutex kcpLock_;
    Kcp kcp_;
    std::vector<Bytes> datagrams_;
    std::atomic<bool> isUpdatePending_ = false;

    // Used only on the socket thread

    ConnState state_ = ConnState::Transra;
    int64_t keyDeadline_ = 0;
    Bytes clientKey_;
    size_t fingerprint_ = 0;
    int outOfSyncCount_ = 0;
    uint32_t outOfSyncSince_ = 0;
    Net::Common::ReceiveContext frames_;
};

}  // namespace Net::Udp::Common
