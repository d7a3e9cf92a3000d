#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/text/LineBreaking.h"
#include "engine/text/Shaper.h"
#include "engine/text/TextSettings.h"

/// A line with its height, in local units measured downwards from the top of the first line.
struct MeasuredLine : BrokenLine {
    float top = 0;
    float baseline = 0;
    float bottom = 0;
};

/// A text shaped and cut into lines, but not yet placed or drawn: enough to measure it. Lengths are local units and
/// do not depend on the scale, so a text breaks alike on every screen.
class TextLayout {
public:
    /// The most that fits into an extent of the settings: infinite for an extent of 0.
    static float Limit(float extent);

    /// Without a font there are no units and no lines.
    void Arrange(std::string_view text, const TextSettings& settings);

    std::span<const TextUnit> UnitsOf(const BrokenLine& line) const {
        return std::span(units_).subspan(line.begin, line.end - line.begin);
    }
    std::span<const MeasuredLine> Lines() const { return lines_; }
    /// The width of the widest line, and the height of all lines together.
    Vector2 Size() const;
    /// How many lines end within `height`; always the first, and all of them if the height is 0.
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
