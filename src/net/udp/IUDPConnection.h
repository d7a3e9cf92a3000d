#pragma once

#include <chrono>
#include <string>

#include "base/Bytes.h"

namespace Net::Udp::Common {

/// The interval at which the client or the server's registry calls `IUDPConnection::Update`.
inline constexpr std::chrono::milliseconds kTickInterval{10};

/// The reset: a datagram that makes the server close the sender's connection. The sender is not authenticated. KCP
/// datagrams are longer, so they cannot be mistaken for a reset.
inline constexpr uint8_t kResetDatagram[4] = {};

/// The functions that the client or the server's registry calls on a UDP connection.
class IUDPConnection {
public:
    virtual ~IUDPConnection() = default;

    /// The peer as "address:port".
    virtual const std::string& Key() const = 0;

    /// Queues a datagram for the next `Update`. Thread-safe.
    virtual void Receive(ByteView datagram) = 0;

    /// Processes the queued datagrams, calls the handler and sends what is due. Call it on the socket thread.
    virtual void Update() = 0;
};

}  // namespace Net::Udp::Common
