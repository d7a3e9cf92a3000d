#pragma once

#include <array>
#include <limits>
#include <optional>
#include <span>
#include <vector>

#include "engine/maths/Vector2.h"

/// The shortest ways over an open field to the nearest of several marks, round those who stand in between. One search
/// serves all who are on the field.
///
///     ways.Search(low, high, bodies, marks);
///     if (const std::optional<Vector2> next = ways.NextFrom(bodies[self], self)) WalkTo(*next);
class WaysRound {
public:
    struct Disc {
        Vector2 centre;
        float radius = 0;
    };

    /// The walker's middle keeps within the field and out of the bodies, and arrives inside a mark. The ways lead from
    /// square to square, so a gap that is hardly wider than he is may count as shut.
    void Search(Vector2 low, Vector2 high, std::span<const Disc> bodies, std::span<const Disc> marks);
    /// The end of the way's first straight piece, or nothing if there is no way. `walker` is the disc that he covers as
    /// a body, and `self` his index among them, or past their end: he is not in his own way.
    std::optional<Vector2> NextFrom(const Disc& walker, int self) const;

private:
    static constexpr int kEndless = std::numeric_limits<int>::max();
    static constexpr int kNobody = -1;
    static constexpr int kSeveral = -2;

    struct Square {
        /// How many squares the way from here to a mark is long.
        int length = kEndless;
        /// The body that covers it, `kNobody` or `kSeveral`.
        int body = kNobody;
    };

    void SpreadFromMarks();
    /// The open square from which he has the shortest way, among those to which he can step at once.
    std::optional<int> FirstSquareFrom(const Disc& walker, int self) const;
    /// Gives each square of the field whose middle lies in the disc.
    template <class Visit>
    void VisitSquaresIn(const Disc& disc, Visit visit) const;
    /// Differences of indices in `squares_`. The diagonal steps come last, so that ways are straight where they can be.
    std::array<int, 8> StepsToNeighbours() const;
    int SquareAt(Vector2 place) const;
    Vector2 MiddleOf(int square) const;
    bool IsOpenBetween(Vector2 from, Vector2 to, int self) const;

    /// The low corner of the first square.
    Vector2 corner_;
    int columns_ = 0;
    int rows_ = 0;
    /// Row by row, with a rim that is no part of the field and of no way.
    std::vector<Square> squares_;
    /// The squares from which a way leads to a mark, the nearest first.
    std::vector<int> reached_;
};
