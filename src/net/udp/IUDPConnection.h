#pragma once

#include <chrono>
#include <string>

#include "base/Bytes.h"

namespace Net::Udp::Common {

/// The interval at which the client or the server's registry calls `IUDPConnection::Update`.
inline constexpr std::chrono::milliseconds kTickInterval{10};

/// The reset: a datagram that makes the server close the sender's connection. Its sender is not authenticated. A KCP
/// datagram is always longer, so it cannot be mistaken for a reset.
inline constexpr uint8_t kResetDatagram[4] = {};

/// The functions of a UDP connection that only its client or the server's registry calls.
class IUDPConnection {
public:
    virtual ~IUDPConnection() = default;

    /// The peer as "address:port".
    virtual const std::string& Key() const = 0;

    /// Queues a datagram for the next `Update`. Any thread may call this.
    virtual void Receive(ByteView datagram) = 0;

    /// Processes the queued datagrams and calls the handler. Call it on the socket thread.
    virtual void Update() = 0;
};

}  // namespace Net::Udp::Common
