#pragma once

#include <deque>
#include <functional>
#include <memory>
#include <mutex>

#include "net/socket/SocketHandle.h"

namespace Net {

class AsyncSocket;
using SocketPtr = std::shared_ptr<AsyncSocket>;

/// A socket that any thread may use and that never makes its caller wait for the peer. Callbacks run once, on the
/// socket thread; a socket with a waiting callback stays alive until it has run. Failures are thrown.
class AsyncSocket : public std::enable_shared_from_this<AsyncSocket> {
public:
    /// A peer that lets more than this pile up has stopped reading for good.
    static constexpr size_t kMaxUnsentBytes = size_t{128} << 20;

    /// Only through `std::make_shared`.
    explicit AsyncSocket(SocketHandle handle) : handle_(std::move(handle)) {}
    static SocketPtr Open(AddressFamily family, SocketKind kind = SocketKind::Stream) {
        return std::make_shared<AsyncSocket>(SocketHandle(family, kind));
    }

    bool IsOpen() const;
    bool Connected() const;
    IPEndPoint LocalEndPoint() const;
    IPEndPoint RemoteEndPoint() const;

    /// True when the peer has ended the stream and nothing is left to read, waiting up to `timeout` for news.
    bool HasEnded(std::chrono::microseconds timeout) const;

    void Bind(const IPEndPoint& endPoint);
    void Listen(const IPEndPoint& endPoint, int backlog);

    /// Null while no peer waits.
    SocketPtr Accept();

    /// `whenDone` asks `EndConnect` for the outcome; it also runs when the socket is closed first.
    void BeginConnect(const IPEndPoint& endPoint, std::function<void()> whenDone);
    void EndConnect();

    /// Sends after everything sent before; what the system does not take at once leaves from the socket thread.
    void Send(Bytes bytes);

    /// How much of what was sent the system has not taken yet.
    size_t UnsentBytes() const;

    /// For a peer that is free to go at any moment: what then cannot be sent is dropped without a log line.
    void LetPeerLeaveQuietly();

    /// As `SocketHandle::Receive`.
    std::optional<size_t> Receive(std::span<uint8_t> into);
    /// As `SocketHandle::SendDatagram`.
    void SendDatagram(ByteView datagram, const IPEndPoint& receiver);
    /// As `SocketHandle::ReceiveDatagram`.
    std::optional<ReceivedDatagram> ReceiveDatagram(std::span<uint8_t> into);

    /// Runs `callback` when bytes or a peer have arrived, the stream has ended, or the socket is closed.
    void WhenReadable(std::function<void()> callback);

    /// Unsent bytes are dropped.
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
    bool peerMayLeave_ = false;
    std::optional<SocketThread::WatchId> watch_;
    Readiness watched_;
};

}  // namespace Net
