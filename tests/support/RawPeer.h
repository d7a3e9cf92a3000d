#pragma once

#include <optional>

#include "tests/support/OwnPort.h"

/// The far end of a connection on loopback as bare bytes, for saying what no sound peer would.
/// Every call waits, and throws when patience runs out.
class RawPeer {
public:
    explicit RawPeer(Net::SocketHandle socket) : socket_(std::move(socket)) {}
    static RawPeer ConnectTo(int port);

    void Write(ByteView bytes);

    /// Fewer than `count` only when the stream has ended.
    Bytes Read(size_t count);

    /// Skips whatever still comes.
    void WaitForEnd();
    void Close() { socket_.Close(); }

private:
    Net::SocketHandle socket_;
};

/// A port of loopback whose peers the test takes by hand, or never.
class RawListener {
public:
    RawListener();

    int Port() const { return port_.Number(); }
    RawPeer Accept();

    /// Ends the listening, after which the port refuses.
    void Close() { socket_.Close(); }

private:
    const OwnPort port_;
    Net::SocketHandle socket_{Net::AddressFamily::IPv4};
};
