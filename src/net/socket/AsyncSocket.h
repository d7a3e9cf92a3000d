#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>

#include "net/socket/SocketHandle.h"

namespace Net {

class AsyncSocket;
using SocketPtr = std::shared_ptr<AsyncSocket>;

/// A non-blocking, thread-safe socket. The socket thread calls each callback at most once. An open socket is not
/// destroyed while a callback is pending. Most functions throw if they fail.
class AsyncSocket : public std::enable_shared_from_this<AsyncSocket> {
public:
    /// The maximum number of unsent bytes. `Send` throws instead of exceeding this number.
    static constexpr size_t kMaxUnsentBytes = size_t{128} << 20;

    /// Create it with `std::make_shared` or `Open`.
    explicit AsyncSocket(SocketHandle handle) : handle_(std::move(handle)) {}
    static SocketPtr Open(AddressFamily family, SocketKind kind = SocketKind::Stream) {
        return std::make_shared<AsyncSocket>(SocketHandle(family, kind));
    }

    bool IsOpen() const;
    bool Connected() const;
    IPEndPoint LocalEndPoint() const;
    IPEndPoint RemoteEndPoint() const;

    /// True if the socket is closed, or if the peer has ended the stream and all bytes were read. Blocks for up to
    /// `timeout`.
    bool HasEnded(std::chrono::microseconds timeout) const;

    void Bind(const IPEndPoint& endPoint);
    void Listen(const IPEndPoint& endPoint, int backlog);

    /// Returns null if no peer is waiting or the socket is closed.
    SocketPtr Accept();

    /// `whenDone` must call `EndConnect`, which throws if the connect has failed. `whenDone` is also called if the
    /// socket is closed first.
    void BeginConnect(const IPEndPoint& endPoint, std::function<void()> whenDone);
    void EndConnect();

    /// Sends the bytes, or queues them if the system's send buffer is full. The socket thread sends queued bytes in
    /// order.
    void Send(Bytes bytes);

    /// The number of bytes that the system has not accepted yet.
    size_t UnsentBytes() const;

    /// After this call, no error is thrown or logged if the system fails to send, for example because the peer has
    /// closed the connection.
    void IgnoreSendErrors();

    // See the functions of `SocketHandle` with the same names.

    std::optional<size_t> Receive(std::span<uint8_t> into);
    void SendDatagram(ByteView datagram, const IPEndPoint& receiver);
    std::optional<ReceivedDatagram> ReceiveDatagram(std::span<uint8_t> into);

    /// Calls `callback` when bytes or a new peer have arrived, the stream has ended, or the socket is closed.
    /// Replaces an earlier callback that is still pending.
    void WhenReadable(std::function<void()> callback);

    /// Drops unsent bytes and calls the pending callbacks on the socket thread.
    void Close();

private:
    void HandleReady(Readiness ready);
    void SendQueued();
    void UpdateWatch();

    mutable std::mutex mutex_;
    SocketHandle handle_;
    std::function<void()> whenConnected_;
    std::function<void()> whenReadable_;
    std::deque<Bytes> unsent_;
    size_t sentOfFirst_ = 0;
    size_t unsentBytes_ = 0;
    bool ignoresSendErrors_ = false;
    std::optional<SocketThread::WatchId> watch_;
    Readiness watched_;
};

}  // namespace Net
