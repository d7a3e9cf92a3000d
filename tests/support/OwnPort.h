#pragma once

#include "net/socket/SocketHandle.h"

/// Reserves a loopback port for the test during its lifetime. One server at a time can listen on it. Without a server
/// the port refuses connections, and no other process can use it.
class OwnPort {
public:
    OwnPort();

    int Number() const { return socket_.LocalEndPoint().port; }

private:
    Net::SocketHandle socket_{Net::AddressFamily::IPv4};
};
