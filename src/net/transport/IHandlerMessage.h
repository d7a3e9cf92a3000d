#pragma once

#include <memory>

#include "base/Bytes.h"

namespace Net::Common {

class IConnection;

/// The application's handler of a connection. The functions are called in the order below, on any thread. After a
/// failed connect only `HandleConnected(false)` and `HandleClose` are called.
class IHandlerMessage {
public:
    virtual ~IHandlerMessage() = default;

    /// Store `connection` to send data and to close the connection later.
    virtual void HandleInitialize(std::shared_ptr<IConnection> connection) = 0;
    virtual void HandleConnected(bool connected) = 0;

    /// Called for each frame, one at a time and in the order of arrival. An exception closes the connection. If another
    /// thread closes the connection, the last call may run during or after `HandleDisconnected` and `HandleClose`.
    virtual void Handle(Bytes message) = 0;

    virtual void HandleDisconnected() = 0;
    virtual void HandleClose() = 0;
};

}  // namespace Net::Common
