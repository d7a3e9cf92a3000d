#pragma once

#include <cstddef>
#include <span>
#include <vector>

/// The entries that two lists do not have in common. Pairs equal entries without changing the order of either list; the
/// result contains the unpaired ones. If entries are repeated, there may be fewer pairs than possible.
struct ListDifferences {
    /// Indices into each list, in rising order.
    std::vector<size_t> before;
    std::vector<size_t> now;

    static ListDifferences Between(std::span<const size_t> before, std::span<const size_t> now);
};
