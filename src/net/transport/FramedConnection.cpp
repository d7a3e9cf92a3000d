#include "net/transport/FramedConnection.h"

#include <utility>

#include "base/Guard.h"
#include "net/transport/IHandlerMessage.h"

namespace Net::Common {

FramedConnection::FramedConnection(const IPEndPoint& endPoint, std::shared_ptr<IPack> pack, CloseCallback whenClosed,
                                   uint8_t cccFlag)
    : endPoint_(endPoint), pack_(std::move(pack)), cccFlag_(cccFlag), whenClosed_(std::move(whenClosed)) {}

void FramedConnection::SetKey(ByteView kiv) {
    const std::lock_guard lock(sendLock_);
    encryptor_.emplace(kiv, kiv);
    decryptor_.emplace(kiv, kiv);
}

void FramedConnection::SetHandler(std::shared_ptr<IHandlerMessage> handler) {
    const std::lock_guard lock(handlerLock_);
    if (!IsClosed()) handler_ = std::move(handler);
}

std::shared_ptr<IHandlerMessage> FramedConnection::Handler() const {
    const std::lock_guard lock(handlerLock_);
    return handler_;
}

bool FramedConnection::NotifyConnected() {
    if (!Advance(Phase::Created, Phase::Notifying)) return false;
    const auto self = shared_from_this();
    const bool succeeded = Guard([&] {
        const auto handler = Handler();
        if (!handler) return;
        handler->HandleInitialize(self);
        handler->HandleConnected(true);
    });
    if (!Advance(Phase::Notifying, Phase::Receiving)) {
        ReportClosed();
        return false;
    }
    if (!succeeded) Close();
    return succeeded;
}

bool FramedConnection::IsOpen() const {
    const Phase phase = phase_;
    return phase == Phase::Notifying || phase == Phase::Receiving;
}

void FramedConnection::SendAsFrame(ByteView message) {
    const std::lock_guard lock(sendLock_);
    Bytes frame = pack_->Encode(message, encryptor_.value(), sendIndex_, cccFlag_);
    sendIndex_ = (sendIndex_ + 1) % kFrameIndexCount;
    SendFrame(std::move(frame));
}

void FramedConnection::PushPack(ByteView body) {
    const auto handler = Handler();
    if (!handler || !IsOpen()) return;
    Bytes message = pack_->Decode(body, decryptor_.value(), receiveIndex_);
    receiveIndex_ = (receiveIndex_ + 1) % kFrameIndexCount;
    handler->Handle(std::move(message));
}

void FramedConnection::Close() {
    const Phase before = phase_.exchange(Phase::Closed);
    if (before == Phase::Closed) return;
    // Keep this object alive, because the owner and the handler may release the last references during the calls below.
    const auto self = shared_from_this();
    CloseLink();
    if (before == Phase::Created) ReleaseOwner();
    if (before == Phase::Receiving) ReportClosed();
}

std::shared_ptr<IHandlerMessage> FramedConnection::ReleaseOwner() {
    if (const CloseCallback whenClosed = std::exchange(whenClosed_, nullptr)) Guard([&] { whenClosed(*this); });
    const std::lock_guard lock(handlerLock_);
    return std::move(handler_);
}

void FramedConnection::ReportClosed() {
    const auto handler = ReleaseOwner();
    if (!handler) return;
    Guard([&] { handler->HandleDisconnected(); });
    Guard([&] { handler->HandleClose(); });
}

void ReportFailedConnect(const std::shared_ptr<IHandlerMessage>& handler) {
    if (!handler) return;
    Guard([&] { handler->HandleConnected(false); });
    Guard([&] { handler->HandleClose(); });
}

}  // namespace Net::Common
