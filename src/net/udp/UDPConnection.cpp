#include "net/udp/UDPConnection.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Log.h"
#include "engine/loop/Time.h"
#include "net/crypto/Rsa.h"
#include "net/tcp/KeyReader.h"
#include "net/tcp/SplitPack.h"
#include "net/transport/BufferManager.h"

namespace Net::Udp::Common {
namespace {

/// A client closes the connection after `kMaxOutOfSync` out-of-sync datagrams in a row, if the first and the last are
/// at least `kOutOfSyncMilliseconds` apart. A single datagram may just be late.
constexpr int kMaxOutOfSync = 3;
constexpr uint32_t kOutOfSyncMilliseconds = 500;

uint32_t ChannelTime() { return static_cast<uint32_t>(Time::TickMilliseconds()); }

Bytes CheckedAesKey(Bytes key) {
    if (!AesKeyIV::Check(key)) throw std::runtime_error(Format("Aes Key IV len error {0}", key.size()));
    return key;
}

}  // namespace

UDPConnection::UDPConnection(SocketPtr socket, const IPEndPoint& endPoint, std::shared_ptr<Net::Common::IPack> pack,
                             Net::Common::CloseCallback whenClosed, std::string rsa, HandlerFunc handlerFunc, Side side,
                             uint8_t cccFlag)
    : FramedConnection(endPoint, std::move(pack), std::move(whenClosed), cccFlag),
      key_(KeyOf(endPoint)),
      rsa_(std::move(rsa)),
      handlerFunc_(std::move(handlerFunc)),
      side_(side),
      kcp_(kConversation, [socket, endPoint](ByteView datagram) { socket->SendDatagram(datagram, endPoint); }) {}

std::string UDPConnection::KeyOf(const IPEndPoint& peer) { return Format("{0}:{1}", peer.address, peer.port); }

void UDPConnection::Initialize() {
    if (keyDeadline_ != 0 || IsClosed()) return;
    keyDeadline_ = Time::TickMilliseconds() + std::chrono::milliseconds(kKeyTimeOut).count();
    if (side_ == Side::Server) return;

    clientKey_ = AesKeyIV::GenKeyIV();
    const std::optional<Bytes> cipherText = Crypto::Rsa::Encrypt(rsa_, clientKey_);
    if (!cipherText) throw std::runtime_error("Rsa Encrypt error");
    const std::lock_guard lock(kcpLock_);
    // Drop the datagrams that have already arrived, because they belong to an earlier connection.
    datagrams_.clear();
    kcp_.Send(*cipherText);
    kcp_.Flush(ChannelTime());
}

void UDPConnection::Receive(ByteView datagram) {
    std::unique_lock lock(kcpLock_);
    if (datagrams_.size() < kMaxDatagramsPerTick) datagrams_.push_back(ToBytes(datagram));
    lock.unlock();
    ScheduleUpdate();
}

int UDPConnection::Send(ByteView data, size_t offset, size_t length) {
    if (offset > data.size() || length > data.size() - offset) throw std::out_of_range("Sending: beyond the bytes");
    if (IsClosed()) return -1;
    std::unique_lock lock(kcpLock_);
    for (ByteView rest = data.subspan(offset, length); !rest.empty();) {
        const ByteView message = rest.first(std::min(rest.size(), Kcp::kMaxMessageSize));
        kcp_.Send(message);
        rest = rest.subspan(message.size());
    }
    // Send only large amounts here. The socket thread sends the rest and can combine several small frames in one
    // datagram.
    if (kcp_.WaitingSegments() >= Kcp::kWindow) kcp_.Flush(ChannelTime());
    lock.unlock();
    ScheduleUpdate();
    return 0;
}

void UDPConnection::Probe() {
    const std::lock_guard lock(kcpLock_);
    kcp_.Probe();
}

void UDPConnection::RequireAcknowledgement() {
    const std::lock_guard lock(kcpLock_);
    kcp_.RequireAcknowledgement(ChannelTime());
}

uint32_t UDPConnection::Progress() {
    const std::lock_guard lock(kcpLock_);
    return kcp_.Progress();
}

void UDPConnection::ScheduleUpdate() {
    if (!IsOpen() || isUpdatePending_.exchange(true)) return;
    SocketThread::Post([self = std::static_pointer_cast<UDPConnection>(shared_from_this())] {
        self->isUpdatePending_ = false;
        self->Update();
    });
}

void UDPConnection::Update() {
    if (!IsClosed() && !Guard([this] { Tick(); })) Close();
}

void UDPConnection::Tick() {
    for (const Bytes& message : ProcessDatagrams()) {
        if (!IsClosed()) OnReceived(message);
    }
    if (IsClosed()) return;
    FlushChannel();
    CheckPeer();
}

/// Processes the queued datagrams and returns the complete messages. Also sends the acknowledgements, so that they do
/// not wait for the handler.
std::vector<Bytes> UDPConnection::ProcessDatagrams() {
    // Do not wait if another thread is sending, because that would delay the updates of the other connections.
    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (!lock || datagrams_.empty()) return {};

    std::vector<Bytes> messages;
    const uint32_t now = ChannelTime();
    for (const Bytes& datagram : std::exchange(datagrams_, {})) {
        CheckVerdict(kcp_.Input(datagram, now), now);
        while (std::optional<Bytes> message = kcp_.Receive()) messages.push_back(std::move(*message));
    }
    kcp_.Flush(now);
    return messages;
}

/// Throws if the peer has sent two different keys. A client also throws if datagrams are out of sync for too long, for
/// example because the server has restarted. A server ignores datagrams that are out of sync.
void UDPConnection::CheckVerdict(Kcp::Verdict verdict, uint32_t now) {
    // The exception closes the connection, because it is unknown which key is valid.
    if (verdict == Kcp::Verdict::Ambiguous) throw std::runtime_error("The peer has sent two different keys");
    if (verdict == Kcp::Verdict::Accepted) outOfSyncCount_ = 0;
    if (verdict != Kcp::Verdict::OutOfSync || side_ == Side::Server) return;
    if (outOfSyncCount_++ == 0) outOfSyncSince_ = now;
    if (outOfSyncCount_ >= kMaxOutOfSync && now - outOfSyncSince_ >= kOutOfSyncMilliseconds) {
        throw std::runtime_error("The server does not know this connection");
    }
}

void UDPConnection::FlushChannel() {
    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (lock) kcp_.Flush(ChannelTime());
}

void UDPConnection::CheckPeer() {
    if (state_ == ConnState::Transra && Time::TickMilliseconds() >= keyDeadline_) {
        if (side_ == Side::Client) throw std::runtime_error("The server did not answer the key exchange");
        Log::Warning("Closing a connection: the client did not send its key in time");
        return Close();
    }

    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (!lock) return;
    if (state_ == ConnState::Transra && kcp_.UnfinishedBytes() > Tcp::Common::KeyReader::kMaxMessageSize) {
        throw std::runtime_error(Format("Recv error key message length {0}", kcp_.UnfinishedBytes()));
    }
    if (kcp_.IsDead()) throw std::runtime_error("Sending: the peer does not answer");
    if (kcp_.WaitingBytes() > AsyncSocket::kMaxUnsentBytes)
        throw std::runtime_error("Sending: the peer has stopped reading");
}

void UDPConnection::OnReceived(ByteView message) {
    if (state_ == ConnState::Transra)
        OnKeyMessage(message);
    else
        OnFrameBytes(message);
}

void UDPConnection::OnKeyMessage(ByteView message) {
    SetKey(side_ == Side::Server ? AnswerClientKey(message)
                                 : CheckedAesKey(Crypto::AesDecryptor(clientKey_, clientKey_).Decrypt(message)));
    state_ = ConnState::Message;
    fingerprint_ = std::hash<std::string>()(key_ + std::string(AsText(message)));
    auto handler = handlerFunc_(std::static_pointer_cast<UDPConnection>(shared_from_this()));
    if (!handler) return Close();
    SetHandler(std::move(handler));
    NotifyConnected();
}

/// Creates and returns the connection's key. Also sends this key to the client, encrypted with the client's key from
/// `message`.
Bytes UDPConnection::AnswerClientKey(ByteView message) {
    const std::optional<Bytes> plainText = Crypto::Rsa::Decrypt(rsa_, message);
    if (!plainText) throw std::runtime_error("Rsa Decrypt Error");
    const Bytes clientKey = CheckedAesKey(*plainText);
    Bytes connectionKey = AesKeyIV::GenKeyIV();
    SendFrame(Crypto::AesEncryptor(clientKey, clientKey).Encrypt(connectionKey));
    return connectionKey;
}

void UDPConnection::OnFrameBytes(ByteView bytes) {
    if (frames_.buffer.empty()) Net::Common::BufferManager::Alloc(frames_);
    for (; !bytes.empty(); bytes = bytes.subspan(frames_.bytesTransferred)) {
        frames_.bytesTransferred = std::min(bytes.size(), frames_.count);
        std::ranges::copy(bytes.first(frames_.bytesTransferred), frames_.Range().begin());
        Tcp::Common::SplitPack(frames_, [this](ByteView body) { PushPack(body); });
    }
}

}  // namespace Net::Udp::Common
