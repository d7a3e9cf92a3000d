#include "net/tcp/TCPConnection.h"

#include <utility>

#include "base/Guard.h"
#include "net/tcp/IOCPConn.h"
#include "net/tcp/SplitPack.h"
#include "net/transport/IHandlerMessage.h"

namespace Net::Tcp::Common {

using namespace Net::Common;

TCPConnection::TCPConnection(SocketPtr socket, std::shared_ptr<IHandlerMessage> handler, std::shared_ptr<IPack> pack,
                             CloseCallback whenClosed, ByteView kiv, uint8_t cccFlag)
    : socket_(std::move(socket)),
      endPoint_(socket_->RemoteEndPoint()),
      pack_(std::move(pack)),
      cccFlag_(cccFlag),
      whenClosed_(std::move(whenClosed)),
      handler_(std::move(handler)),
      encryptor_(kiv, kiv),
      decryptor_(kiv, kiv) {}

void TCPConnection::Initialize() {
    if (!Advance(Phase::Created, Phase::Greeting)) return;
    const auto self = shared_from_this();
    const bool greeted = Guard([&] {
        const auto handler = Handler();
        if (!handler) return;
        handler->HandleInitialize(self);
        handler->HandleConnected(true);
    });
    if (!Advance(Phase::Greeting, Phase::Receiving)) return ReportClosed();
    if (!greeted || !Guard([&] { IOCPConn::Start(self); })) Close();
}

void TCPConnection::Close() {
    const Phase before = phase_.exchange(Phase::Closed);
    if (before == Phase::Closed) return;
    // The owner and the handler are about to let go, and may hold the last references.
    const auto self = shared_from_this();
    IOCPConn::Close(socket_);
    if (before == Phase::Created) LeaveOwner();
    if (before == Phase::Receiving) ReportClosed();
}

void TCPConnection::Send(ByteView buffer) {
    const bool sent = Guard([&] {
        const std::lock_guard lock(sendLock_);
        Bytes frame = pack_->Encode(buffer, encryptor_, sendIndex_, cccFlag_);
        sendIndex_ = (sendIndex_ + 1) % kFrameIndexCount;
        socket_->Send(std::move(frame));
    });
    if (!sent) Close();
}

std::shared_ptr<IHandlerMessage> TCPConnection::Handler() const {
    const std::lock_guard lock(handlerLock_);
    return handler_;
}

bool TCPConnection::Running() const {
    const Phase phase = phase_;
    return phase == Phase::Greeting || phase == Phase::Receiving;
}

SocketPtr TCPConnection::Socket() const { return phase_ == Phase::Closed ? nullptr : socket_; }

bool TCPConnection::IOCPReceived(ReceiveContext& context) {
    const auto handler = Handler();
    SplitPack(context, [&](ByteView body) {
        if (handler && Running()) PushPack(body, *handler);
    });
    return Running();
}

void TCPConnection::PushPack(ByteView body, IHandlerMessage& handler) {
    Bytes message = pack_->Decode(body, decryptor_, receiveIndex_);
    receiveIndex_ = (receiveIndex_ + 1) % kFrameIndexCount;
    handler.Handle(std::move(message));
}

std::shared_ptr<IHandlerMessage> TCPConnection::LeaveOwner() {
    if (const CloseCallback whenClosed = std::exchange(whenClosed_, nullptr)) Guard([&] { whenClosed(*this); });
    const std::lock_guard lock(handlerLock_);
    return std::move(handler_);
}

void TCPConnection::ReportClosed() {
    const auto handler = LeaveOwner();
    if (!handler) return;
    Guard([&] { handler->HandleDisconnected(); });
    Guard([&] { handler->HandleClose(); });
}

}  // namespace Net::Tcp::Common
