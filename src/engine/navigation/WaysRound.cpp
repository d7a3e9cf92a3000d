/*
 * Marks the grid squares that bodies cover, floods step counts outward from the marks, and leads
 * walkers down these counts to a goal. `Search` builds the grid and must run again when bodies or
 * marks change; `NextFrom` only reads it. `FirstSquareFrom` picks the square where a walker joins
 * the field, and `NextFrom` moves ahead from there while a straight line stays open.
 */
#include "engine/navigation/WaysRound.h"

#include <algorithm>

#include "engine/maths/Maths.h"

namespace {

constexpr float kSquareSize = 0.15f;
/// The centre of a path's first square is at most this far outside the walker's disc.
constexpr float kFirstStep = 0.16f;
/// `NextFrom` returns a point that is at most this many squares after the first square of the path.
constexpr int kLongestStretch = 16;

}  // namespace

void WaysRound::Search(Vector2 low, Vector2 high, std::span<const Disc> bodies, std::span<const Disc> marks) {
    // The shift by one square puts the border outside the given area. A width of 1 gives 6 inner
    // columns and 8 in all.
    corner_ = low - Vector2::One() * kSquareSize;
    columns_ = std::max(0, Maths::FloorToInt((high.x - low.x) / kSquareSize)) + 2;
    rows_ = std::max(0, Maths::FloorToInt((high.y - low.y) / kSquareSize)) + 2;
    // The border counts as covered by several bodies. This blocks it for each walker, so steps to
    // neighbours need no bounds checks.
    squares_.assign(columns_ * rows_, {.body = kSeveral});
    for (int row = 1; row < rows_ - 1; ++row)
        std::fill_n(squares_.begin() + row * columns_ + 1, columns_ - 2, Square());

    for (int body = 0; body < std::ssize(bodies); ++body) {
        VisitSquaresIn(bodies[body],
                       [&](int square) { squares_[square].body = squares_[square].body == kNoBody ? body : kSeveral; });
    }
    reached_.clear();
    for (const Disc& mark : marks) {
        VisitSquaresIn(mark, [&](int square) {
            if (squares_[square].body != kNoBody || squares_[square].length == 0) return;
            squares_[square].length = 0;
            reached_.push_back(square);
        });
    }
    SpreadFromMarks();
}

void WaysRound::SpreadFromMarks() {
    // `reached_` is the queue of a breadth-first search and grows during the loop, hence the
    // index. Lengths in it never fall, so the first length a square gets is its smallest.
    for (size_t index = 0; index < reached_.size(); ++index) {
        const int square = reached_[index];
        for (const int step : StepsToNeighbours()) {
            Square& beside = squares_[square + step];
            if (beside.body != kNoBody || beside.length != kEndless) continue;
            beside.length = squares_[square].length + 1;
            reached_.push_back(square + step);
        }
    }
}

std::optional<Vector2> WaysRound::NextFrom(const Disc& walker, int self) const {
    const std::optional<int> first = FirstSquareFrom(walker, self);
    if (!first) return std::nullopt;
    int last = *first;
    for (int stretch = 0; stretch < kLongestStretch; ++stretch) {
        int next = last;
        for (const int step : StepsToNeighbours()) {
            if (squares_[last + step].length < squares_[next].length) next = last + step;
        }
        // The line starts at the walker, not at `last`, because the caller walks straight to the
        // result.
        if (next == last || !IsOpenBetween(walker.centre, MiddleOf(next), self)) break;
        last = next;
    }
    return MiddleOf(last);
}

std::optional<int> WaysRound::FirstSquareFrom(const Disc& walker, int self) const {
    std::optional<int> first;
    float least = Maths::kInfinity;
    // Squares under a body, even the walker's own, keep an endless length. The disc is widened to
    // reach free squares beside it.
    VisitSquaresIn({walker.centre, walker.radius + kFirstStep}, [&](int square) {
        if (squares_[square].length == kEndless) return;
        // Both parts count in squares: length 5 at a distance of 0.6 costs 9 and beats length 8 at
        // 0.3, which costs 10.
        const float length = squares_[square].length + Distance(MiddleOf(square), walker.centre) / kSquareSize;
        if (length >= least || !IsOpenBetween(walker.centre, MiddleOf(square), self)) return;
        first = square;
        least = length;
    });
    return first;
}

template <class Visit>
void WaysRound::VisitSquaresIn(const Disc& disc, Visit visit) const {
    // In these units a whole number is the centre of a square: `corner_` plus half a square
    // becomes 0.
    const Vector2 centre = (disc.centre - corner_) / kSquareSize - Vector2::One() / 2;
    const float radius = disc.radius / kSquareSize;
    const int lastRow = std::min(Maths::FloorToInt(centre.y + radius), rows_ - 2);
    for (int row = std::max(Maths::CeilToInt(centre.y - radius), 1); row <= lastRow; ++row) {
        // Half the disc's width in this row. Rounding can push the difference just below 0, where
        // the root would be NaN.
        const float half = std::sqrt(std::max(0.0f, radius * radius - (row - centre.y) * (row - centre.y)));
        const int lastColumn = std::min(Maths::FloorToInt(centre.x + half), columns_ - 2);
        for (int column = std::max(Maths::CeilToInt(centre.x - half), 1); column <= lastColumn; ++column)
            visit(row * columns_ + column);
    }
}

std::array<int, 8> WaysRound::StepsToNeighbours() const {
    return {1, columns_, -1, -columns_, columns_ + 1, columns_ - 1, 1 - columns_, -1 - columns_};
}

int WaysRound::SquareAt(Vector2 place) const {
    const int column = std::clamp(Maths::FloorToInt((place.x - corner_.x) / kSquareSize), 0, columns_ - 1);
    const int row = std::clamp(Maths::FloorToInt((place.y - corner_.y) / kSquareSize), 0, rows_ - 1);
    return row * columns_ + column;
}

Vector2 WaysRound::MiddleOf(int square) const {
    return corner_ + Vector2{square % columns_ + 0.5f, square / columns_ + 0.5f} * kSquareSize;
}

bool WaysRound::IsOpenBetween(Vector2 from, Vector2 to, int self) const {
    // Do not check the walker's own square. A body that touches the walker may cover this square, and the way out would
    // then seem blocked.
    const int start = SquareAt(from);
    // Samples are at most half a square apart: a distance of 0.4 gives 6 steps and 5 samples. The
    // end is not sampled, because callers pass squares with a finite length, which no body covers.
    const int steps = Maths::CeilToInt(2 * Distance(from, to) / kSquareSize);
    for (int step = 1; step < steps; ++step) {
        const int square = SquareAt(Lerp(from, to, static_cast<float>(step) / steps));
        const int body = squares_[square].body;
        if (body != kNoBody && body != self && square != start) return false;
    }
    return true;
}
