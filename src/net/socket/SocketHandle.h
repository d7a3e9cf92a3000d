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

/// Owns a socket of the system. Only `Poll` and `Connect` block. Most failures are thrown as `std::system_error`. Not
/// thread-safe; see `AsyncSocket`.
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

    // If the port is 0, `Bind` and `Listen` choose a free port.

    void Bind(const IPEndPoint& endPoint);
    void Listen(const IPEndPoint& endPoint, int backlog);

    /// Returns nothing if no peer is waiting.
    std::optional<SocketHandle> Accept();

    /// Begins to connect. When the socket becomes writable, call `EndConnect`, which throws if the connect has failed.
    /// A datagram socket only stores the peer's address.
    void BeginConnect(const IPEndPoint& endPoint);
    void EndConnect();

    /// Blocks until the socket is connected. Returns false after the time-out. Throws if the connect fails.
    bool Connect(const IPEndPoint& endPoint, std::chrono::microseconds timeout);

    /// Returns the number of bytes that the system has accepted, or 0 if its buffer is full.
    size_t Send(ByteView bytes);

    /// Returns the number of received bytes, 0 if the stream has ended or failed, or nothing if no byte has arrived.
    std::optional<size_t> Receive(std::span<uint8_t> into);

    /// Ignores errors, because a datagram may be lost anyway.
    void SendDatagram(ByteView datagram, const IPEndPoint& receiver);

    /// Returns nothing if no datagram has arrived or the socket is closed. Truncates a datagram that is too long for
    /// `into`. Throws if the port of the connected peer is closed.
    std::optional<ReceivedDatagram> ReceiveDatagram(std::span<uint8_t> into);

    /// The number of bytes that can be received.
    size_t Available() const;
    bool Poll(Readiness wanted, std::chrono::microseconds timeout) const;

    /// Stops sending and receiving. `Receive` returns the bytes that have arrived, then reports the end of the stream.
    void Shutdown();
    void Close();

private:
    explicit SocketHandle(int descriptor);

    int descriptor_;
};

}  // namespace Net
