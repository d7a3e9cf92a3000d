#pragma once

#include <memory>

#include "base/Bytes.h"

namespace Net::Common {

class IConnection;

/// The application's side of one connection. The calls come in the order in which they stand here, on any thread;
/// a connect that fails brings only `HandleConnected(false)` and `HandleClose`.
class IHandlerMessage {
public:
    virtual ~IHandlerMessage() = default;

    /// The handler keeps `connection` to send and to close.
    virtual void HandleInitialize(std::shared_ptr<IConnection> connection) = 0;
    virtual void HandleConnected(bool connected) = 0;

    /// Once for each frame, in arrival order, never two at a time. Throwing closes the connection.
    /// A call that has begun may still be running while another thread closes.
    virtual void Handle(Bytes message) = 0;

    virtual void HandleDisconnected() = 0;
    virtual void HandleClose() = 0;
};

}  // namespace Net::Common
