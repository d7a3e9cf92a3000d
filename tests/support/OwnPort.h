#pragma once

#include "net/socket/SocketHandle.h"

/// A port of loopback that is this test's as long as the object lives. Servers may listen on it in turn; between them
/// it refuses, and no other process can take it.
class OwnPort {
public:
    OwnPort();

    int Number() const { return socket_.LocalEndPoint().port; }

private:
    Net::SocketHandle socket_{Net::AddressFamily::IPv4};
};
