/*
 * Wraps a socket handle so that connecting, reading and sending continue through callbacks from
 * the socket thread. One mutex guards the handle, the queue of unsent blocks and the two pending
 * callbacks. `UpdateWatch` derives the events to watch from the queue and the callbacks, and
 * `HandleReady` responds to them by sending more or by running a callback. `Close` hands pending
 * callbacks to the socket thread, so their owners are still told.
 */
#include "net/socket/AsyncSocket.h"

#include <stdexcept>
#include <system_error>
#include <utility>

#include "base/Guard.h"

namespace Net {

bool AsyncSocket::IsOpen() const {
    const std::lock_guard lock(mutex_);
    return handle_.IsOpen();
}

bool AsyncSocket::Connected() const {
    const std::lock_guard lock(mutex_);
    return handle_.IsConnected();
}

IPEndPoint AsyncSocket::LocalEndPoint() const {
    const std::lock_guard lock(mutex_);
    return handle_.LocalEndPoint();
}

IPEndPoint AsyncSocket::RemoteEndPoint() const {
    const std::lock_guard lock(mutex_);
    return handle_.RemoteEndPoint();
}

bool AsyncSocket::HasEnded(std::chrono::microseconds timeout) const {
    // Hold the lock during both calls. If another thread read the bytes between `Poll` and `Available`, the stream
    // would seem to have ended.
    const std::lock_guard lock(mutex_);
    // A stream that is readable but has no bytes available has ended. Other calls on this socket
    // wait for the lock for up to `timeout`.
    return !handle_.IsOpen() || (handle_.Poll({.read = true}, timeout) && handle_.Available() == 0);
}

void AsyncSocket::Bind(const IPEndPoint& endPoint) {
    const std::lock_guard lock(mutex_);
    handle_.Bind(endPoint);
}

void AsyncSocket::Listen(const IPEndPoint& endPoint, int backlog) {
    const std::lock_guard lock(mutex_);
    handle_.Listen(endPoint, backlog);
}

SocketPtr AsyncSocket::Accept() {
    const std::lock_guard lock(mutex_);
    // A closed listener gives null, just as when no peer is accepted.
    auto peer = handle_.IsOpen() ? handle_.Accept() : std::nullopt;
    return peer ? std::make_shared<AsyncSocket>(std::move(*peer)) : nullptr;
}

void AsyncSocket::BeginConnect(const IPEndPoint& endPoint, std::function<void()> whenDone) {
    const std::lock_guard lock(mutex_);
    // Comes first, so that if it throws, the callback is neither stored nor called.
    handle_.BeginConnect(endPoint);
    whenConnected_ = std::move(whenDone);
    UpdateWatch();
}

void AsyncSocket::EndConnect() {
    const std::lock_guard lock(mutex_);
    handle_.EndConnect();
}

void AsyncSocket::Send(Bytes bytes) {
    const std::lock_guard lock(mutex_);
    if (!handle_.IsOpen()) throw std::runtime_error("Sending: the socket is closed");
    if (unsentBytes_ + bytes.size() > kMaxUnsentBytes)
        throw std::runtime_error("Sending: the peer has stopped reading");
    // Must be read before the push. If older blocks are waiting, the new one has to stay behind
    // them to keep the byte order, and the socket is already being watched for writing.
    const bool isNext = unsent_.empty();
    unsentBytes_ += bytes.size();
    unsent_.push_back(std::move(bytes));
    if (!isNext) return;
    SendQueued();
    // Whatever could not be sent at once waits until the socket is writable.
    if (!unsent_.empty()) UpdateWatch();
}

size_t AsyncSocket::UnsentBytes() const {
    const std::lock_guard lock(mutex_);
    return unsentBytes_;
}

void AsyncSocket::IgnoreSendErrors() {
    const std::lock_guard lock(mutex_);
    ignoresSendErrors_ = true;
}

std::optional<size_t> AsyncSocket::Receive(std::span<uint8_t> into) {
    const std::lock_guard lock(mutex_);
    return handle_.Receive(into);
}

void AsyncSocket::SendDatagram(ByteView datagram, const IPEndPoint& receiver) {
    const std::lock_guard lock(mutex_);
    handle_.SendDatagram(datagram, receiver);
}

std::optional<ReceivedDatagram> AsyncSocket::ReceiveDatagram(std::span<uint8_t> into) {
    const std::lock_guard lock(mutex_);
    return handle_.ReceiveDatagram(into);
}

void AsyncSocket::WhenReadable(std::function<void()> callback) {
    const std::lock_guard lock(mutex_);
    // No event will come from a closed socket, so the callback is posted at once and can discover
    // the closure itself.
    if (!handle_.IsOpen()) return SocketThread::Post(std::move(callback));
    whenReadable_ = std::move(callback);
    UpdateWatch();
}

void AsyncSocket::Close() {
    const std::lock_guard lock(mutex_);
    // Posts the callbacks instead of calling them, because this thread holds the lock and they may
    // use the socket.
    if (whenConnected_) SocketThread::Post(std::exchange(whenConnected_, nullptr));
    if (whenReadable_) SocketThread::Post(std::exchange(whenReadable_, nullptr));
    unsent_.clear();
    sentOfFirst_ = unsentBytes_ = 0;
    // Ends the watch before the handle closes, because `Forget` still needs the descriptor.
    UpdateWatch();
    handle_.Close();
}

void AsyncSocket::HandleReady(Readiness ready) {
    std::function<void()> callback;
    {
        const std::lock_guard lock(mutex_);
        // If sending fails, `SendQueued` shuts the socket down. A later receive then reports the end of the stream.
        if (ready.write) Guard([this] { SendQueued(); });
        // A pending connect goes before a read. The swap empties the member, so a callback runs
        // once per registration.
        if (ready.write && whenConnected_) {
            callback.swap(whenConnected_);
        } else if (ready.read) {
            callback.swap(whenReadable_);
        }
    }
    // Runs without the lock, so that the callback can call methods of this socket, including
    // `Close`.
    if (callback) Guard(callback);

    // Update the watch after the callback. Most callbacks call `WhenReadable` again, and the watch then stays
    // unchanged.
    const std::lock_guard lock(mutex_);
    UpdateWatch();
}

void AsyncSocket::SendQueued() try {
    while (!unsent_.empty()) {
        // May send only part of a block. If 600 of 1000 bytes go out, `sentOfFirst_` becomes 600
        // and the loop stops; the next call starts at byte 600 and removes the block after the
        // other 400.
        const size_t sent = handle_.Send(ByteView(unsent_.front()).subspan(sentOfFirst_));
        sentOfFirst_ += sent;
        unsentBytes_ -= sent;
        if (sentOfFirst_ < unsent_.front().size()) return;
        unsent_.pop_front();
        sentOfFirst_ = 0;
    }
} catch (const std::system_error&) {
    // Gives up the whole queue, including blocks that were never tried. After `IgnoreSendErrors`,
    // the caller of `Send` does not learn of this.
    unsent_.clear();
    sentOfFirst_ = unsentBytes_ = 0;
    handle_.Shutdown();
    if (!ignoresSendErrors_) throw;
}

void AsyncSocket::UpdateWatch() {
    // Interest in writing covers both a running connect and unsent blocks. Interest in reading
    // exists only while a callback waits, so unread data causes no events in between.
    const Readiness wanted{.read = whenReadable_ != nullptr, .write = whenConnected_ || !unsent_.empty()};
    if (wanted == watched_) return;
    if (wanted == Readiness{}) {
        SocketThread::Forget(*watch_, handle_.Descriptor());
        watch_.reset();
    } else if (watch_) {
        SocketThread::Change(*watch_, handle_.Descriptor(), wanted);
    } else {
        // The captured pointer keeps the socket alive while it is watched, even if its owners let
        // go. Resetting `watch_` when nothing is wanted any more ends this.
        watch_ = SocketThread::Watch(handle_.Descriptor(), wanted,
                                     [self = shared_from_this()](Readiness ready) { self->HandleReady(ready); });
    }
    watched_ = wanted;
}

}  // namespace Net
