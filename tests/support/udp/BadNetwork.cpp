/*
 * Send() draws the faults and files each copy under its arrival time; TakeArrived() removes what
 * is due, earliest first.
 */
#include "tests/support/udp/BadNetwork.h"

void BadNetwork::Send(ByteView datagram, int64_t now) {
    if (Happens(faults_.lost)) return;
    for (int copies = Happens(faults_.doubled) ? 2 : 1; copies > 0; --copies) {
        // Each copy draws its own cut and delay. A cut datagram of 10 bytes keeps 1 to 9.
        const size_t size =
            datagram.size() > 1 && Happens(faults_.cut) ? 1 + random_() % (datagram.size() - 1) : datagram.size();
        byArrival_.emplace(now + random_() % (faults_.longestDelay + 1), ToBytes(datagram.first(size)));
    }

    const Bytes reset(4);
    // Counts before a new reset restarts the countdown, so a reset doesn't count itself.
    if (datagramsBeforeReset_ && --*datagramsBeforeReset_ == 0) byArrival_.emplace(now, reset);
    if (faults_.resetAgainAfter > 0 && ToBytes(datagram) == reset) datagramsBeforeReset_ = faults_.resetAgainAfter;
}

std::vector<Bytes> BadNetwork::TakeArrived(int64_t now) {
    std::vector<Bytes> arrived;
    while (!byArrival_.empty() && byArrival_.begin()->first <= now) {
        arrived.push_back(std::move(byArrival_.extract(byArrival_.begin()).mapped()));
    }
    return arrived;
}
