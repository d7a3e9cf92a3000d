#pragma once

#include <thread>

#include "tests/support/udp/BadNetwork.h"
#include "tests/support/udp/DatagramPeer.h"

/// A port that stands for a UDP server, with a `BadNetwork` in each direction. It serves one client at a time.
class DatagramRelay {
public:
    DatagramRelay(int serverPort, const BadNetwork::Harm& harm)
        : thread_([=, this](std::stop_token stop) {
              Run(stop, {Net::IPAddress::Loopback(), serverPort}, harm);
          }) {}

    int Port() const { return port_.EndPoint().port; }

private:
    void Run(std::stop_token stop, const Net::IPEndPoint& server, const BadNetwork::Harm& harm);

    DatagramPeer port_;
    std::jthread thread_;
};
