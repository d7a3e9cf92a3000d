#pragma once

#include <cstddef>
#include <span>
#include <vector>

/// The differences between an old and a new list: the entries to remove from the old list, and those to insert, to get
/// the new one. If entries are repeated, there may be more differences than necessary.
struct ListDifferences {
    /// Indices of the removed entries in the old list and of the inserted entries in the new list, in rising order.
    std::vector<size_t> before;
    std::vector<size_t> now;

    static ListDifferences Between(std::span<const size_t> before, std::span<const size_t> now);
};
