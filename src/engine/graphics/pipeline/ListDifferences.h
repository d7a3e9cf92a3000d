#pragma once

#include <cstddef>
#include <span>
#include <vector>

/// What is left of two lists once as many equal entries as possible are paired, without changing the order of either.
struct ListDifferences {
    /// Places in each list, rising.
    std::vector<size_t> before;
    std::vector<size_t> now;

    static ListDifferences Between(std::span<const size_t> before, std::span<const size_t> now);
};
