/*
 * One loop receives datagrams, passes them through the simulated network of their direction, and
 * sends on those that are due.
 */
#include "tests/support/udp/DatagramRelay.h"

#include "engine/loop/Time.h"

void DatagramRelay::Run(std::stop_token stop, const Net::IPEndPoint& server, const BadNetwork::Faults& faults) {
    BadNetwork toServer(faults, /*seed=*/1);
    BadNetwork toClient(faults, /*seed=*/2);
    Net::IPEndPoint client;
    while (!stop.stop_requested()) {
        // The short wait lets delayed datagrams leave, and a stop request take effect, even
        // without traffic.
        const std::optional<Bytes> datagram = port_.Receive(std::chrono::milliseconds(1));
        const int64_t now = Time::TickMilliseconds();
        if (datagram && port_.lastSender == server) {
            toClient.Send(*datagram, now);
        } else if (datagram) {
            // Answers go to whoever sent last, apart from the server.
            client = port_.lastSender;
            toServer.Send(*datagram, now);
        }
        for (const Bytes& arrived : toServer.TakeArrived(now)) port_.Send(arrived, server);
        for (const Bytes& arrived : toClient.TakeArrived(now)) port_.Send(arrived, client);
    }
}
