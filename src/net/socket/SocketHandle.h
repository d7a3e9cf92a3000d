#pragma once

#include <chrono>
#include <optional>
#include <span>

#include "base/Bytes.h"
#include "net/socket/IPAddress.h"
#include "net/socket/SocketThread.h"

namespace Net {

enum class SocketKind {
    Stream,    ///< TCP
    Datagram,  ///< UDP
};

struct ReceivedDatagram {
    size_t size = 0;
    IPEndPoint sender;
};

/// Owns one socket of the system. Only `Poll` and `Connect` wait; failures are thrown as `std::system_error`.
/// Not for two threads at once: `AsyncSocket` adds the lock.
class SocketHandle {
public:
    explicit SocketHandle(AddressFamily family, SocketKind kind = SocketKind::Stream);
    SocketHandle(SocketHandle&& other) noexcept;
    ~SocketHandle() { Close(); }

    int Descriptor() const { return descriptor_; }
    bool IsOpen() const { return descriptor_ >= 0; }
    bool IsConnected() const;
    IPEndPoint LocalEndPoint() const;
    IPEndPoint RemoteEndPoint() const;

    /// Port 0 lets the system choose.
    void Bind(const IPEndPoint& endPoint);
    /// Port 0 lets the system choose.
    void Listen(const IPEndPoint& endPoint, int backlog);

    /// None while no peer waits.
    std::optional<SocketHandle> Accept();

    /// Once the socket can be written to, `EndConnect` tells the outcome. A datagram socket only notes its peer.
    void BeginConnect(const IPEndPoint& endPoint);
    void EndConnect();

    /// False when there was no outcome in time.
    bool Connect(const IPEndPoint& endPoint, std::chrono::microseconds timeout);

    /// The number of bytes that the system took: 0 while its buffer is full.
    size_t Send(ByteView bytes);

    /// The number of bytes received: 0 once the stream has ended or failed, none while nothing has arrived.
    std::optional<size_t> Receive(std::span<uint8_t> into);

    /// A datagram that the system does not take is lost without a word, as it may be anywhere on its way.
    void SendDatagram(ByteView datagram, const IPEndPoint& receiver);

    /// None while nothing has arrived. A datagram that does not fit is cut. Throws when the noted peer's port is
    /// closed.
    std::optional<ReceivedDatagram> ReceiveDatagram(std::span<uint8_t> into);

    /// The number of bytes that have arrived and wait to be received.
    size_t Available() const;
    bool Poll(Readiness wanted, std::chrono::microseconds timeout) const;

    /// Ends both directions, which a waiting reader sees as the end of the stream.
    void Shutdown();
    void Close();

private:
    explicit SocketHandle(int descriptor);

    int descriptor_;
};

}  // namespace Net
