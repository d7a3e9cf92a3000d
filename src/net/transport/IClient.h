#pragma once

#include <memory>
#include <semaphore>
#include <string>

#include "net/socket/IPAddress.h"

namespace Net::Common {

class IHandlerMessage;
class IPack;

/// Released once when the server is reached, before the keys are exchanged, and once when the connection closes.
using ConnectSemaphore = std::counting_semaphore<1024>;

/// Opens one connection at a time to a server.
class IClient {
public:
    virtual ~IClient() = default;

    virtual std::shared_ptr<IHandlerMessage> Handler() const = 0;

    /// True while an attempt or a connection exists.
    virtual bool Running() const = 0;
    virtual IPEndPoint RemoteEndPoint() const = 0;
    virtual std::shared_ptr<IPack> Pack() const = 0;

    /// True while there is a connection.
    virtual bool Connected() const = 0;

    /// Drops what was before and starts an attempt, whose outcome the handler is told.
    virtual std::shared_ptr<ConnectSemaphore> Connect(const std::string& address, int port) = 0;
    virtual void Close() = 0;
};

}  // namespace Net::Common
