#pragma once

#include <span>
#include <vector>

#include "engine/navigation/Walker.h"

/// Finds who is near whom. Its squares repeat over the whole plane, so a crowd may stand anywhere.
class WalkerGrid {
public:
    /// Two walkers are neighbours when the gap between them is less than `gap`.
    void Fill(std::span<const Walker> walkers, float gap);
    /// The indices of the neighbours of one of the walkers; valid until the next call.
    std::span<const int> NeighboursOf(const Walker& walker, int index);

private:
    static constexpr int kSide = 64;

    struct Member {
        Vector2 position;
        /// His radius and the gap.
        float reach;
        int index;
    };

    int LineOf(float coordinate) const { return Maths::FloorToInt(coordinate / squareSize_) & (kSide - 1); }

    float squareSize_ = 1;
    /// The walkers, square by square.
    std::vector<Member> members_;
    /// Where each square begins among the members, and where the last one ends.
    std::vector<int> starts_;
    /// The square of each walker.
    std::vector<int> squares_;
    std::vector<int> found_;
};
