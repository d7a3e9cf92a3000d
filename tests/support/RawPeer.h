#pragma once

#include <optional>

#include "tests/support/OwnPort.h"

/// One end of a loopback connection, for tests that send or check raw bytes. Each call blocks, and throws on a
/// time-out.
class RawPeer {
public:
    explicit RawPeer(Net::SocketHandle socket) : socket_(std::move(socket)) {}
    static RawPeer ConnectTo(int port);

    void Write(ByteView bytes);

    /// Returns fewer than `count` bytes only if the stream has ended.
    Bytes Read(size_t count);

    /// Ignores all further bytes and returns when the stream has ended.
    void WaitForEnd();
    void Close() { socket_.Close(); }

private:
    Net::SocketHandle socket_;
};

/// A loopback port whose connections the test accepts itself, or never.
class RawListener {
public:
    RawListener();

    int Port() const { return port_.Number(); }
    RawPeer Accept();

    /// Stops listening. The port then refuses connections.
    void Close() { socket_.Close(); }

private:
    const OwnPort port_;
    Net::SocketHandle socket_{Net::AddressFamily::IPv4};
};
