#pragma once

#include <string>
#include <vector>

#include "engine/text/TextGenerator.h"

/// The part of an edited text that fits its box. It scrolls no further than it must to keep the caret in view:
/// sideways if the text does not wrap, otherwise by lines. Positions count UTF-16 units of the whole text; points and
/// rectangles are in the box's local units.
class TextWindow {
public:
    void Update(std::u16string_view text, size_t caret, TextSettings settings);

    /// What the label has to show.
    const std::string& Shown() const { return shownText_; }

    /// Without width and as high as its line. A position out of view counts as the nearest one in view.
    Rect CaretAt(size_t position) const;
    /// One rectangle for each line in view that the stretch touches.
    std::vector<Rect> Cover(size_t start, size_t end) const;
    /// The position nearest to a point; beyond the box it is out of view, so that dragging there scrolls.
    size_t PositionAt(Vector2 point) const;

    /// The position straight above (negative) or below; the text's start or end where there is no such line.
    size_t LinesAway(size_t position, int lines) const;
    size_t LineStart(size_t position) const;
    size_t LineEnd(size_t position) const;

private:
    void ScrollSideways(std::u16string_view text, size_t caret, float width);
    void ScrollByLines(size_t caret, float height);

    size_t LineOf(size_t position) const;
    size_t LastPositionIn(size_t line) const;
    size_t NearestIn(size_t line, float x) const;
    /// In the layout of the whole text.
    Vector2 CursorAt(size_t position) const;

    TextGenerator whole_;
    TextGenerator shown_;
    std::string shownText_;
    size_t begin_ = 0;
    size_t end_ = 0;
    /// From the layout of the whole text to the box.
    Vector2 offset_;
};
