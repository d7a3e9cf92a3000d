#pragma once

#include <array>
#include <limits>
#include <optional>
#include <span>
#include <vector>

#include "engine/maths/Vector2.h"

/// Finds short paths over an open field, around standing bodies, to the nearest of several goals (`marks`). The result
/// is a flow field, so one search serves all walkers of the same radius.
///
///     ways.Search(low, high, bodies, marks);
///     if (const std::optional<Vector2> next = ways.NextFrom(bodies[self], self)) WalkTo(*next);
class WaysRound {
public:
    struct Disc {
        Vector2 centre;
        float radius = 0;
    };

    /// Finds paths for the centre of a walker, so the radius of each body must include the walker's radius. May miss a
    /// gap that is narrower than the walker's diameter plus 0.15.
    void Search(Vector2 low, Vector2 high, std::span<const Disc> bodies, std::span<const Disc> marks);
    /// Returns the next point to walk to in a straight line, or nothing if there is no path. `walker` is the walker's
    /// own disc, with the same enlarged radius as in `bodies`. `self` is the index of this disc in `bodies`, or
    /// `bodies.size()` if `bodies` does not contain the disc.
    std::optional<Vector2> NextFrom(const Disc& walker, int self) const;

private:
    static constexpr int kEndless = std::numeric_limits<int>::max();
    static constexpr int kNoBody = -1;
    static constexpr int kSeveral = -2;

    struct Square {
        /// The number of steps to the nearest goal.
        int length = kEndless;
        /// The index of the body that covers the square, `kNoBody` or `kSeveral`.
        int body = kNoBody;
    };

    void SpreadFromMarks();
    /// Returns the first square of the shortest path from `walker` to a goal.
    std::optional<int> FirstSquareFrom(const Disc& walker, int self) const;
    /// Calls `visit` with the index of each square of the field whose centre is in the disc.
    template <class Visit>
    void VisitSquaresIn(const Disc& disc, Visit visit) const;
    /// Returns the offsets of the eight neighbours in `squares_`. Straight steps come first, so that paths prefer them
    /// to equally good diagonal steps.
    std::array<int, 8> StepsToNeighbours() const;
    int SquareAt(Vector2 place) const;
    Vector2 MiddleOf(int square) const;
    bool IsOpenBetween(Vector2 from, Vector2 to, int self) const;

    /// The corner of `squares_[0]` with the lowest coordinates.
    Vector2 corner_;
    int columns_ = 0;
    int rows_ = 0;
    /// Row by row, with a border of blocked squares around the field.
    std::vector<Square> squares_;
    /// The squares from which a goal can be reached, the nearest first.
    std::vector<int> reached_;
};
