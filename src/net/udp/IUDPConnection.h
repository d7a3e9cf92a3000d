#pragma once

#include <chrono>
#include <string>

#include "base/Bytes.h"

namespace Net::Udp::Common {

/// How often the owner of a connection calls `Update`, for what is due with time.
inline constexpr std::chrono::milliseconds kTickInterval{10};

/// Makes the server forget the sender's connection. It needs no proof; no KCP datagram is as short.
inline constexpr uint8_t kResetDatagram[4] = {};

/// What the client or server that owns the socket does with a connection.
class IUDPConnection {
public:
    virtual ~IUDPConnection() = default;

    /// The peer's address, ":" and its port.
    virtual const std::string& Key() const = 0;

    /// Keeps one datagram for the next `Update`. From any thread.
    virtual void Receive(ByteView datagram) = 0;

    /// One tick, in which the handler is called. On the socket thread.
    virtual void Update() = 0;
};

}  // namespace Net::Udp::Common
