#pragma once

#include "net/socket/SocketHandle.h"

/// Reserves a loopback port until the object is destroyed. One server at a time can listen on the port. Without a
/// server the port refuses connections, and the system assigns it to no other socket.
class OwnPort {
public:
    OwnPort();

    int Number() const { return socket_.LocalEndPoint().port; }

private:
    Net::SocketHandle socket_{Net::AddressFamily::IPv4};
};
