/*
 * Turns a text into shaped units and measured lines. Arrange reads the markup, shapes the units
 * and breaks them into lines, in this order, because each step needs the results of the one
 * before. If the text must shrink, the shaped units are scaled and only the line breaking is
 * repeated. Lines refer to units by index, so both must come from the same pass.
 */
#include "engine/text/TextLayout.h"

#include <limits>

#include "base/Utf.h"
#include "engine/text/Markup.h"

namespace {

/// The distance by which a text may exceed its box. Without it, rounding errors would wrap or truncate a text that fits
/// exactly.
constexpr float kTolerance = 0.01f;

float LargestSize(std::span<const TextUnit> units) {
    float largest = 0;
    for (const TextUnit& unit : units) {
        // Line feeds count, so an empty line inside a size tag has the height of that size.
        if (unit.kind != TextUnit::Kind::Hidden) largest = std::max(largest, unit.size);
    }
    return largest;
}

void Resize(std::span<TextUnit> units, float factor) {
    for (TextUnit& unit : units) {
        unit.size *= factor;
        unit.advance *= factor;
        unit.offset = unit.offset * factor;
    }
}

}  // namespace

float TextLayout::Limit(float extent) {
    return extent > 0 ? extent + kTolerance : std::numeric_limits<float>::infinity();
}

void TextLayout::Arrange(std::string_view text, const TextSettings& settings) {
    units_.clear();
    lines_.clear();
    if (!settings.font) return;

    // Shrink divides by this size, so it must not be 0.
    const int fontSize = std::clamp(settings.fontSize, 1, Markup::kMaxSize);
    const Markup::Look look{static_cast<float>(fontSize), settings.style, settings.color, settings.richText};
    Markup::Read(Utf::ToUtf16(text), look, units_);
    shaper_.Shape(*settings.font, units_);
    Break(settings, fontSize);
    if (settings.shrinkToFit && !Fits(settings.extents)) Shrink(settings, fontSize);
}

Vector2 TextLayout::Size() const {
    Vector2 size;
    // The last line need not reach lowest: with a small line spacing, a line of large letters can
    // extend below the next one.
    for (const MeasuredLine& line : lines_) size = Max(size, Vector2{line.width, line.bottom});
    return size;
}

size_t TextLayout::LinesWithin(float height) const {
    size_t count = std::min<size_t>(1, lines_.size());
    while (count < lines_.size() && lines_[count].bottom <= Limit(height)) ++count;
    return count;
}

void TextLayout::Break(const TextSettings& settings, int fontSize) {
    const bool wraps = settings.horizontalOverflow == HorizontalOverflow::Wrap;
    BreakLines(units_, Limit(wraps ? settings.extents.x : 0), breaks_);

    const float ascent = settings.font->Ascent();
    const float height = ascent + settings.font->Descent();
    float top = 0;
    lines_.clear();
    for (const BrokenLine& line : breaks_) {
        const float largest = LargestSize(UnitsOf(line));
        // The last line of a text can be empty and then has no unit to take a size from.
        const float size = largest > 0 ? largest : fontSize;
        lines_.push_back({line, top, top + ascent * size, top + height * size});
        // The spacing affects only the start of the next line, not the bottom of this one.
        top += height * size * settings.lineSpacing;
    }
}

bool TextLayout::Fits(Vector2 extents) const {
    const Vector2 size = Size();
    const bool fitsHeight = lines_.size() == 1 || size.y <= Limit(extents.y);
    return size.x <= Limit(extents.x) && fitsHeight && std::ranges::none_of(lines_, &MeasuredLine::splitsWord);
}

void TextLayout::Shrink(const TextSettings& settings, int fontSize) {
    // Each attempt starts from this copy, so rounding errors do not add up.
    const std::vector<TextUnit> atFullSize = units_;
    const auto arrangeAt = [&](int size) {
        units_ = atFullSize;
        // Sizes from tags shrink in proportion: from 28 to 14, a tag size of 40 becomes 20.
        Resize(units_, static_cast<float>(size) / fontSize);
        Break(settings, size);
    };
    int accepted = std::clamp(settings.minFontSize, 1, fontSize);
    int tooLarge = fontSize;
    // The upper bound is known not to fit; the lower one is the fallback, even if it does not fit.
    // With 12 and 28, if 21 is the largest size that fits, the attempts are 20, 24, 22 and 21.
    while (tooLarge - accepted > 1) {
        const int middle = (accepted + tooLarge) / 2;
        arrangeAt(middle);
        (Fits(settings.extents) ? accepted : tooLarge) = middle;
    }
    // The last attempt may have been a size that was too large.
    arrangeAt(accepted);
}
