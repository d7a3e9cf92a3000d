#pragma once

#include <vector>

#include "engine/maths/Rect.h"

/// Collects the changed parts of a picture in squares, and joins these into a few rectangles.
class ChangedSquares {
public:
    explicit ChangedSquares(Vector2 pictureSize);

    /// Pixels from the bottom left. What lies outside the picture is ignored.
    void Mark(const Rect& area);
    bool IsEmpty() const { return !anyMarked_; }
    /// They hold all marked squares and do not overlap.
    std::vector<Rect> Rectangles() const;

private:
    bool IsMarked(int column, int row) const { return marked_[row * columns_ + column]; }

    Vector2 size_;
    int columns_;
    int rows_;
    std::vector<bool> marked_;
    bool anyMarked_ = false;
};
