#pragma once

#include <string>
#include <vector>

#include "engine/text/TextGenerator.h"

/// The visible part of a text that is being edited. Scrolls to keep the caret visible: horizontally if the text does
/// not wrap, otherwise by lines. Positions are UTF-16 indices in the whole text. Points and rectangles are in the local
/// units of the box.
class TextWindow {
public:
    void Update(std::u16string_view text, size_t caret, TextSettings settings);

    const std::string& Shown() const { return shownText_; }

    /// Returns a rectangle with the width 0 and the height of the line. A hidden position is clamped to the visible
    /// part.
    Rect CaretAt(size_t position) const;
    /// Returns one rectangle for each visible line that contains a part of the range.
    std::vector<Rect> Cover(size_t start, size_t end) const;
    /// Returns the position nearest to `point`. If the point is outside the box, the result may be hidden; moving the
    /// caret there scrolls the text.
    size_t PositionAt(Vector2 point) const;

    /// Returns the position that is `lines` lines below `position`, or above it if `lines` is negative. Returns the end
    /// or start of the text if there is no such line.
    size_t LinesAway(size_t position, int lines) const;
    size_t LineStart(size_t position) const;
    size_t LineEnd(size_t position) const;

private:
    void ScrollSideways(std::u16string_view text, size_t caret, float width);
    void ScrollByLines(size_t caret, float height);

    size_t LineOf(size_t position) const;
    size_t LastPositionIn(size_t line) const;
    size_t NearestIn(size_t line, float x) const;
    /// Returns the position of the caret in the layout of the whole text, not in the box.
    Vector2 CursorAt(size_t position) const;

    TextGenerator whole_;
    TextGenerator shown_;
    std::string shownText_;
    size_t begin_ = 0;
    size_t end_ = 0;
    /// Position in the box minus position in the whole text's layout.
    Vector2 offset_;
};
