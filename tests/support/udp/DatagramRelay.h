#pragma once

#include <thread>

#include "tests/support/udp/BadNetwork.h"
#include "tests/support/udp/DatagramPeer.h"

/// A port that relays datagrams to a UDP server through a `BadNetwork` in each direction. Serves one client at a time.
class DatagramRelay {
public:
    DatagramRelay(int serverPort, const BadNetwork::Faults& faults)
        : thread_([=, this](std::stop_token stop) {
              Run(stop, {Net::IPAddress::Loopback(), serverPort}, faults);
          }) {}

    int Port() const { return port_.EndPoint().port; }

private:
    void Run(std::stop_token stop, const Net::IPEndPoint& server, const BadNetwork::Faults& faults);

    DatagramPeer port_;
    std::jthread thread_;
};
