#pragma once

#include <vector>

#include "engine/maths/Rect.h"

/// Collects the changed areas of a picture in a grid of squares, and merges the squares into a few rectangles.
class ChangedSquares {
public:
    explicit ChangedSquares(Vector2 pictureSize);

    /// `area` is in pixels from the bottom left; parts outside the picture are ignored.
    void Mark(const Rect& area);
    bool IsEmpty() const { return !anyMarked_; }
    /// Returns rectangles that together contain all marked squares and do not overlap.
    std::vector<Rect> Rectangles() const;

private:
    bool IsMarked(int column, int row) const { return marked_[row * columns_ + column]; }

    Vector2 size_;
    int columns_;
    int rows_;
    std::vector<bool> marked_;
    bool anyMarked_ = false;
};
