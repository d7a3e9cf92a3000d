#pragma once

#include <map>
#include <optional>
#include <random>
#include <vector>

#include "base/Bytes.h"

/// One direction of a network that harms datagrams, the same way in every run. Times are milliseconds.
class BadNetwork {
public:
    /// The shares of the datagrams that each harm strikes.
    struct Harm {
        double lost = 0;
        double doubled = 0;
        double cut = 0;
        /// Each copy takes up to so long, which reorders them.
        int longestDelay = 0;
        /// Unless 0, every reset comes once more, behind so many later datagrams.
        int resetAgainAfter = 0;
    };

    BadNetwork(const Harm& harm, unsigned seed) : harm_(harm), random_(seed) {}

    void Send(ByteView datagram, int64_t now);
    std::vector<Bytes> TakeArrived(int64_t now);

private:
    bool Strikes(double share) { return std::bernoulli_distribution(share)(random_); }

    const Harm harm_;
    std::mt19937 random_;
    std::optional<int> datagramsBeforeReset_;
    std::multimap<int64_t, Bytes> byArrival_;
};
