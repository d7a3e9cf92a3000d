#pragma once

#include "net/socket/SocketHandle.h"

/// A loopback UDP port with which the test sends and receives datagrams itself.
class DatagramPeer {
public:
    DatagramPeer() { socket_.Bind({Net::IPAddress::Loopback(), 0}); }

    Net::IPEndPoint EndPoint() const { return socket_.LocalEndPoint(); }
    void Send(ByteView datagram, const Net::IPEndPoint& receiver) { socket_.SendDatagram(datagram, receiver); }

    /// Waits at most `timeout` for the next datagram.
    std::optional<Bytes> Receive(std::chrono::microseconds timeout = {}) {
        Bytes datagram(4096);
        const auto received = socket_.Poll({.read = true}, timeout) ? socket_.ReceiveDatagram(datagram) : std::nullopt;
        if (!received) return std::nullopt;
        lastSender = received->sender;
        datagram.resize(received->size);
        return datagram;
    }

    Net::IPEndPoint lastSender;

private:
    Net::SocketHandle socket_{Net::AddressFamily::IPv4, Net::SocketKind::Datagram};
};
