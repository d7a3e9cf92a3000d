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

/// One or two may be stray or very late.
constexpr int kOutOfStepToGiveUp = 3;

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
    keyDeadline_ = Time::TickMilliseconds() + std::chrono::milliseconds(kKeyPatience).count();
    if (side_ == Side::Server) return;

    clientKey_ = AesKeyIV::GenKeyIV();
    const std::optional<Bytes> cipherText = Crypto::Rsa::Encrypt(rsa_, clientKey_);
    if (!cipherText) throw std::runtime_error("Rsa Encrypt error");
    const std::lock_guard lock(kcpLock_);
    // Whatever has come before our first word was meant for an earlier connection.
    datagrams_.clear();
    kcp_.Send(*cipherText);
    kcp_.Flush(ChannelTime());
}

void UDPConnection::Receive(ByteView datagram) {
    const std::lock_guard lock(kcpLock_);
    if (datagrams_.size() < kMaxDatagramsPerTick) datagrams_.push_back(ToBytes(datagram));
}

int UDPConnection::Send(ByteView data, size_t offset, size_t length) {
    if (offset > data.size() || length > data.size() - offset) throw std::out_of_range("Sending: beyond the bytes");
    if (IsClosed()) return -1;
    const std::lock_guard lock(kcpLock_);
    for (ByteView rest = data.subspan(offset, length); !rest.empty();) {
        const ByteView message = rest.first(std::min(rest.size(), Kcp::kMaxMessageSize));
        kcp_.Send(message);
        rest = rest.subspan(message.size());
    }
    // Less than a window waits for the tick, so that small frames share their datagrams.
    if (kcp_.WaitingSegments() >= Kcp::kWindow) kcp_.Flush(ChannelTime());
    return 0;
}

void UDPConnection::Update() {
    if (!IsClosed() && !Guard([this] { Tick(); })) Close();
}

void UDPConnection::Tick() {
    for (const Bytes& message : FeedChannel()) {
        if (!IsClosed()) OnReceived(message);
    }
    if (IsClosed()) return;
    FlushChannel();
    CheckPeer();
}

/// Gives the messages that have become whole. Their acknowledgements leave before any handler can hold them up.
std::vector<Bytes> UDPConnection::FeedChannel() {
    // While a sender has the channel, the other connections of this tick should not wait.
    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (!lock || datagrams_.empty()) return {};

    std::vector<Bytes> messages;
    const uint32_t now = ChannelTime();
    for (const Bytes& datagram : std::exchange(datagrams_, {})) {
        const Kcp::Verdict verdict = kcp_.Input(datagram, now);
        if (verdict == Kcp::Verdict::Taken) outOfStepInARow_ = 0;
        if (verdict == Kcp::Verdict::OutOfStep && side_ == Side::Client) ++outOfStepInARow_;
        while (std::optional<Bytes> message = kcp_.Receive()) messages.push_back(std::move(*message));
    }
    kcp_.Flush(now);
    return messages;
}

void UDPConnection::FlushChannel() {
    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (lock) kcp_.Flush(ChannelTime());
}

void UDPConnection::CheckPeer() {
    if (outOfStepInARow_ >= kOutOfStepToGiveUp) throw std::runtime_error("The server does not know this connection");
    if (state_ == ConnState::Transra && Time::TickMilliseconds() >= keyDeadline_) {
        if (side_ == Side::Client) throw std::runtime_error("The server did not answer the key exchange");
        Log::Warning("A peer did not send its key in time and is dropped");
        return Close();
    }

    const std::unique_lock lock(kcpLock_, std::try_to_lock);
    if (!lock) return;
    if (state_ == ConnState::Transra && kcp_.UnfinishedBytes() > Tcp::Common::KeyReader::kMaxMessageSize) {
        throw std::runtime_error(Format("Recv error key message length {0}", kcp_.UnfinishedBytes()));
    }
    if (kcp_.IsDead()) throw std::runtime_error("Sending: the peer does not answer");
    if (kcp_.WaitingBytes() > AsyncSocket::kMaxUnsentBytes) throw std::runtime_error("Sending: the peer does not read");
}

void UDPConnection::OnReceived(ByteView message) {
    state_ == ConnState::Transra ? TakeKeyMessage(message) : TakeFrames(message);
}

void UDPConnection::TakeKeyMessage(ByteView message) {
    SetKey(side_ == Side::Server ? AnswerClientKey(message)
                                 : CheckedAesKey(Crypto::AesDecryptor(clientKey_, clientKey_).Decrypt(message)));
    state_ = ConnState::Message;
    auto handler = handlerFunc_(std::static_pointer_cast<UDPConnection>(shared_from_this()));
    if (!handler) return Close();
    SetHandler(std::move(handler));
    Greet();
}

/// Gives the connection's key.
Bytes UDPConnection::AnswerClientKey(ByteView message) {
    const std::optional<Bytes> plainText = Crypto::Rsa::Decrypt(rsa_, message);
    if (!plainText) throw std::runtime_error("Rsa Decrypt Error");
    const Bytes clientKey = CheckedAesKey(*plainText);
    Bytes connectionKey = AesKeyIV::GenKeyIV();
    SendFrame(Crypto::AesEncryptor(clientKey, clientKey).Encrypt(connectionKey));
    return connectionKey;
}

void UDPConnection::TakeFrames(ByteView bytes) {
    if (frames_.buffer.empty()) Net::Common::BufferManager::Alloc(frames_);
    for (; !bytes.empty(); bytes = bytes.subspan(frames_.bytesTransferred)) {
        frames_.bytesTransferred = std::min(bytes.size(), frames_.count);
        std::ranges::copy(bytes.first(frames_.bytesTransferred), frames_.Range().begin());
        Tcp::Common::SplitPack(frames_, [this](ByteView body) { PushPack(body); });
    }
}

}  // namespace Net::Udp::Common
