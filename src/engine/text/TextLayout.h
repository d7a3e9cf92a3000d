#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/text/LineBreaking.h"
#include "engine/text/Shaper.h"
#include "engine/text/TextSettings.h"

/// A line with its vertical position, in local units downwards from the top of the first line.
struct MeasuredLine : BrokenLine {
    float top = 0;
    float baseline = 0;
    float bottom = 0;
};

/// Shapes a text and breaks it into lines, but does not place or draw it. This is enough to measure the text. Lengths
/// are in local units. They do not depend on `TextSettings::scale`, and neither do the line breaks.
class TextLayout {
public:
    /// Converts an element of `TextSettings::extents` to the maximum length of the text. Returns infinity if `extent`
    /// is 0.
    static float Limit(float extent);

    /// Produces no units and no lines if `settings` contains no font.
    void Arrange(std::string_view text, const TextSettings& settings);

    std::span<const TextUnit> UnitsOf(const BrokenLine& line) const {
        return std::span(units_).subspan(line.begin, line.end - line.begin);
    }
    std::span<const MeasuredLine> Lines() const { return lines_; }
    /// The width of the widest line, and the total height of all lines.
    Vector2 Size() const;
    /// Returns the number of lines that end within `height`. Always includes the first line, if there is one. If
    /// `height` is 0, includes all lines.
    size_t LinesWithin(float height) const;

private:
    void Break(const TextSettings& settings, int fontSize);
    bool Fits(Vector2 extents) const;
    void Shrink(const TextSettings& settings, int fontSize);

    Shaper shaper_;
    std::vector<TextUnit> units_;
    std::vector<BrokenLine> breaks_;
    std::vector<MeasuredLine> lines_;
};
