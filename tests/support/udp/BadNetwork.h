#pragma once

#include <map>
#include <optional>
#include <random>
#include <vector>

#include "base/Bytes.h"

/// One direction of a network that loses, repeats, truncates and delays datagrams, in the same way in each run. Times
/// are in milliseconds.
class BadNetwork {
public:
    /// The share of the datagrams for each kind of fault.
    struct Faults {
        double lost = 0;
        double doubled = 0;
        double cut = 0;
        /// The maximum delay. Different delays change the order of the datagrams.
        int longestDelay = 0;
        /// Unless 0, each reset is sent again after this many later datagrams.
        int resetAgainAfter = 0;
    };

    BadNetwork(const Faults& faults, unsigned seed) : faults_(faults), random_(seed) {}

    void Send(ByteView datagram, int64_t now);
    std::vector<Bytes> TakeArrived(int64_t now);

private:
    bool Happens(double share) { return std::bernoulli_distribution(share)(random_); }

    const Faults faults_;
    std::mt19937 random_;
    std::optional<int> datagramsBeforeReset_;
    std::multimap<int64_t, Bytes> byArrival_;
};
