#pragma once

#include <span>
#include <vector>

#include "engine/navigation/Walker.h"

/// Finds the neighbours of walkers. The grid wraps around, so that walkers may be anywhere on the plane.
class WalkerGrid {
public:
    /// Two walkers are neighbours if the distance between their bodies is less than `gap`.
    void Fill(std::span<const Walker> walkers, float gap);
    /// Returns the indices of the neighbours of `walker`, whose own index is `index`. Valid until the next call.
    std::span<const int> NeighboursOf(const Walker& walker, int index);

private:
    static constexpr int kSide = 64;

    struct Member {
        Vector2 position;
        /// The walker's radius plus the gap.
        float reach;
        int index;
    };

    int LineOf(float coordinate) const { return Maths::FloorToInt(coordinate / squareSize_) & (kSide - 1); }

    float squareSize_ = 1;
    /// The walkers, ordered by square.
    std::vector<Member> members_;
    /// For each square, the index of its first walker in `members_`. The last entry is the number of all walkers.
    std::vector<int> starts_;
    /// The square of each walker.
    std::vector<int> squares_;
    std::vector<int> found_;
};
