/*
 * Records which parts of a picture have changed and turns them into a few rectangles to repaint.
 * `Mark` sets flags in a grid of squares, and `Rectangles` scans the grid row by row, merging each
 * run of marked squares into the list so far. The rectangles cover all marked squares and do not
 * overlap, but may include unmarked ones where that is cheaper than another rectangle.
 */
#include "engine/graphics/pipeline/ChangedSquares.h"

#include <algorithm>
#include <optional>

namespace {

constexpr float kSquareSide = 32;
constexpr size_t kMostRectangles = 8;
/// Each rectangle needs its own draw calls. They cost about as much as painting this many unchanged pixels.
constexpr float kPixelsPerRectangle = 4 * kSquareSide * kSquareSide;

Rect UnionOf(const Rect& a, const Rect& b) { return Rect::FromMinMax(Min(a.Min(), b.Min()), Max(a.Max(), b.Max())); }

float AreaOf(const Rect& rect) { return rect.width * rect.height; }

/// Adds a rectangle, merged with all rectangles that it overlaps.
void AddMerged(std::vector<Rect>& rectangles, Rect added) {
    // Captures `added` by reference, so each search uses the grown rectangle. The search restarts
    // after each merge, because the union may overlap rectangles that were passed before.
    const auto overlaps = [&](const Rect& other) { return other.Overlaps(added); };
    for (auto other = std::ranges::find_if(rectangles, overlaps); other != rectangles.end();
         other = std::ranges::find_if(rectangles, overlaps)) {
        added = UnionOf(added, *other);
        rectangles.erase(other);
    }
    rectangles.push_back(added);
}

/// Merges the two rectangles whose union adds the least area. Always merges if there are more than `kMostRectangles`.
/// Otherwise, returns false without merging if the union would add `kPixelsPerRectangle` or more.
bool JoinClosestPair(std::vector<Rect>& rectangles) {
    float leastAdded = rectangles.size() > kMostRectangles ? Maths::kInfinity : kPixelsPerRectangle;
    std::optional<std::pair<size_t, size_t>> closest;
    for (size_t a = 0; a < rectangles.size(); ++a) {
        for (size_t b = a + 1; b < rectangles.size(); ++b) {
            const Rect both = UnionOf(rectangles[a], rectangles[b]);
            // Two squares with a gap of two squares add 4096 - 1024 - 1024 = 2048 pixels and are
            // merged. With a gap of four, they add 4096, which reaches the limit, and stay apart.
            const float added = AreaOf(both) - AreaOf(rectangles[a]) - AreaOf(rectangles[b]);
            if (added >= leastAdded) continue;
            leastAdded = added;
            closest = {a, b};
        }
    }
    // The union overlaps both originals, so `AddMerged` removes them. Each join shortens the list,
    // which ends the caller's loop.
    if (closest) AddMerged(rectangles, UnionOf(rectangles[closest->first], rectangles[closest->second]));
    return closest.has_value();
}

}  // namespace

// Rounds up, so that a partial square covers the remainder: a width of 100 gives 4 columns, the
// last one 4 pixels wide.
ChangedSquares::ChangedSquares(Vector2 pictureSize)
    : size_(pictureSize),
      columns_(Maths::CeilToInt(pictureSize.x / kSquareSide)),
      rows_(Maths::CeilToInt(pictureSize.y / kSquareSide)),
      marked_(static_cast<size_t>(columns_) * rows_) {}

void ChangedSquares::Mark(const Rect& area) {
    // Keeps the indices below inside `marked_`.
    const Rect inside = area.Intersection(Rect::FromMinSize({}, size_));
    if (inside.IsEmpty()) return;
    // The end is exclusive. An area from x = 30 to 65 marks the columns 0 to 2, but one that ends
    // at exactly 64 does not mark column 2.
    const int endColumn = Maths::CeilToInt(inside.XMax() / kSquareSide);
    const int endRow = Maths::CeilToInt(inside.YMax() / kSquareSide);
    for (int row = Maths::FloorToInt(inside.y / kSquareSide); row < endRow; ++row) {
        const auto begin = marked_.begin() + static_cast<ptrdiff_t>(row) * columns_;
        std::fill(begin + Maths::FloorToInt(inside.x / kSquareSide), begin + endColumn, true);
    }
    anyMarked_ = true;
}

std::vector<Rect> ChangedSquares::Rectangles() const {
    std::vector<Rect> rectangles;
    for (int row = 0; row < rows_; ++row) {
        for (int column = 0; column < columns_; ++column) {
            if (!IsMarked(column, row)) continue;
            const int first = column;
            while (column < columns_ && IsMarked(column, row)) ++column;
            const Vector2 low = Vector2{static_cast<float>(first), static_cast<float>(row)} * kSquareSide;
            const Vector2 high = Vector2{static_cast<float>(column), static_cast<float>(row + 1)} * kSquareSide;
            // Squares at the far edges can extend beyond the picture, so the rectangle is cut to
            // its size. Joining after each run keeps the list at `kMostRectangles` or fewer, so
            // comparing all pairs stays cheap.
            AddMerged(rectangles, Rect::FromMinMax(low, Min(high, size_)));
            while (JoinClosestPair(rectangles)) {
            }
        }
    }
    return rectangles;
}
