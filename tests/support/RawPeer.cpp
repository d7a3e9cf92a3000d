/*
 * Makes blocking calls out of socket calls that can return without progress. Reads and writes try
 * the socket first and call `WaitFor` only when nothing moved, while `Accept` waits first. The
 * time-out thus limits each wait, not a whole transfer.
 */
#include "tests/support/RawPeer.h"

#include <stdexcept>

#include "tests/support/WaitUntil.h"

namespace {

void WaitFor(const Net::SocketHandle& socket, Net::Readiness wanted) {
    if (!socket.Poll(wanted, kTestTimeout)) throw std::runtime_error("The test peer did not answer in time");
}

}  // namespace

RawPeer RawPeer::ConnectTo(int port) {
    Net::SocketHandle socket(Net::AddressFamily::IPv4);
    if (!socket.Connect({Net::IPAddress::Loopback(), port}, kTestTimeout))
        throw std::runtime_error("The server did not answer in time");
    return RawPeer(std::move(socket));
}

void RawPeer::Write(ByteView bytes) {
    while (!bytes.empty()) {
        const size_t sent = socket_.Send(bytes);
        if (sent == 0) WaitFor(socket_, {.write = true});
        bytes = bytes.subspan(sent);
    }
}

Bytes RawPeer::Read(size_t count) {
    Bytes bytes(count);
    size_t filled = 0;
    while (filled < count) {
        const auto received = socket_.Receive(std::span(bytes).subspan(filled));
        // Zero bytes mean that the stream has ended, whereas an empty optional means that nothing
        // has arrived yet.
        if (received == 0) break;
        if (!received) WaitFor(socket_, {.read = true});
        filled += received.value_or(0);
    }
    // Cuts off the unfilled rest after an early end: 3 bytes received of 4096 give a size of 3.
    bytes.resize(filled);
    return bytes;
}

void RawPeer::WaitForEnd() {
    while (!Read(4096).empty()) continue;
}

RawListener::RawListener() { socket_.Listen({Net::IPAddress::Loopback(), Port()}, 64); }

RawPeer RawListener::Accept() {
    WaitFor(socket_, {.read = true});
    return RawPeer(socket_.Accept().value());
}
