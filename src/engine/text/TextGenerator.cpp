/*
 * Places the lines of a layout in a box and builds the vertices to draw them. Generate arranges
 * the text, converts its units to quads line by line, and turns the quads into vertices once their
 * places in the atlas are final. The y axis points up here, while the layout measures downwards
 * from the top of the text. Measuring reuses the layout but leaves the quads, vertices and records
 * alone, so results of an earlier Generate stay valid.
 */
#include "engine/text/TextGenerator.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/text/GlyphAtlas.h"

namespace {

/// Returns the fractions of the free space in the box that are to the left of the text and above the text.
Vector2 RoomBefore(TextAlignment alignment) {
    // Relies on the order of the enumerators, three per row from the top: Center is 4 and gives
    // (0.5, 0.5), BottomLeft is 6 and gives (0, 1).
    const int index = static_cast<int>(alignment);
    return {index % 3 * 0.5f, index / 3 * 0.5f};
}

float ScaleOf(const TextSettings& settings) { return settings.scale > 0 ? settings.scale : 1; }

/// Returns the distance, rounded to whole pixels, by which a line must be moved to align its visible glyphs.
float InkShift(std::span<const GlyphQuad> quads, float left, float width, const TextSettings& settings) {
    const float share = RoomBefore(settings.alignment).x;
    // Blends the shifts that align the left and the right edge. For a centred line from 0 to 100
    // with ink from 4 to 90, the shift is -4 * 0.5 + 10 * 0.5 = 3, which leaves 7 on both sides.
    const float shift = (left - quads.front().area.x) * (1 - share) + (left + width - quads.back().area.XMax()) * share;
    return std::round(shift * ScaleOf(settings)) / ScaleOf(settings);
}

/// Estimates the number of atlas pixels for the glyphs if none is drawn larger than `maxPixelSize`.
float AtlasPixels(std::span<const TextUnit> units, float scale, float maxPixelSize) {
    std::vector<std::tuple<float, Typeface*, uint32_t, FontStyle>> glyphs;
    for (const TextUnit& unit : units) {
        if (unit.kind == TextUnit::Kind::Glyph)
            glyphs.emplace_back(std::min(unit.size * scale, maxPixelSize), unit.face, unit.glyph, unit.style);
    }
    // Equal glyphs must be neighbours for unique to find them. Sizes are limited before this, so a
    // letter at two sizes above the maximum counts once.
    std::ranges::sort(glyphs);
    const auto repeated = std::ranges::unique(glyphs);
    float pixels = 0;
    for (const auto& [size, face, glyph, style] : std::span(glyphs.begin(), repeated.begin())) pixels += size * size;
    return pixels;
}

/// Returns the maximum size at which the glyphs are drawn, in pixels per em. The size is reduced for a text with many
/// huge letters. Otherwise such a text would fill the atlas, and the atlas would be cleared in every frame.
float AffordablePixelSize(std::span<const TextUnit> units, float scale) {
    // At 256 pixels per em, 32 different glyphs use up exactly this number; one more halves the
    // size.
    constexpr float kPixelsForOneText = 1 << 21;
    constexpr float kCoarsest = 12;
    float size = GlyphAtlas::kMaxPixelSize;
    const auto isPlain = [&](const TextUnit& unit) {
        return unit.size == units.front().size && unit.size * scale < 64;
    };
    // Skips the sorting for ordinary text. An empty range also returns here, before front() could
    // be called on it.
    if (std::ranges::all_of(units, isPlain)) return size;
    while (size > kCoarsest && AtlasPixels(units, scale, size) > kPixelsForOneText) size /= 2;
    return size;
}

}  // namespace

void TextGenerator::Generate(std::string_view text, const TextSettings& settings) {
    layout_.Arrange(text, settings);
    const int generation = GlyphAtlas::Shared().Generation();
    Place(settings);
    // If the atlas was cleared during the first pass, quads placed before that refer to outdated
    // areas. Place starts with empty buffers, so it can simply run again.
    if (GlyphAtlas::Shared().Generation() != generation) Place(settings);
    MakeVertices();
}

float TextGenerator::PreferredWidth(std::string_view text, const TextSettings& settings) {
    return Measure(text, settings).x;
}

float TextGenerator::PreferredHeight(std::string_view text, const TextSettings& settings) {
    return Measure(text, settings).y;
}

Vector2 TextGenerator::Measure(std::string_view text, const TextSettings& settings) {
    layout_.Arrange(text, settings);
    return layout_.Size() * ScaleOf(settings);
}

void TextGenerator::Place(const TextSettings& settings) {
    quads_.clear();
    characters_.clear();
    lines_.clear();
    visibleCount_ = 0;
    // Without a font there are no lines, and the index below would wrap around.
    if (layout_.Lines().empty()) return;

    const bool truncates = settings.verticalOverflow == VerticalOverflow::Truncate && !settings.generateOutOfBounds;
    // A height of 0 selects all lines. The count is at least 1 here, so the subtraction is valid.
    const MeasuredLine& last = layout_.Lines()[layout_.LinesWithin(truncates ? settings.extents.y : 0) - 1];
    visibleCount_ = static_cast<int>(last.end);

    maxPixelSize_ = AffordablePixelSize(layout_.UnitsOf({.begin = 0, .end = last.end}), ScaleOf(settings));

    const Vector2 box = Max(settings.extents, Vector2::Zero());
    const Vector2 share = RoomBefore(settings.alignment);
    // Uses the bottom of the last visible line, so truncated lines do not affect the alignment.
    // With a box height of 100, a central pivot and centred text 40 high, the top is 50 - 60 * 0.5
    // = 20.
    const float top = box.y * (1 - settings.pivot.y) - (box.y - last.bottom) * share.y;
    for (const MeasuredLine& line : layout_.Lines()) {
        PlaceLine(line, {-box.x * settings.pivot.x + (box.x - line.width) * share.x, top}, settings);
    }
}

void TextGenerator::PlaceLine(const MeasuredLine& line, Vector2 corner, const TextSettings& settings) {
    Vector2 cursor{corner.x, corner.y - line.top};
    // Truncated lines get no quads but still get records, so that carets can be placed in them.
    if (line.begin < static_cast<size_t>(visibleCount_)) {
        cursor.x += AddQuads(line, {corner.x, corner.y - line.baseline}, settings);
    }
    lines_.push_back({line.begin, line.end, cursor.x, cursor.y, line.bottom - line.top});
    for (const TextUnit& unit : layout_.UnitsOf(line)) {
        characters_.push_back({cursor, unit.advance});
        cursor.x += unit.advance;
    }
}

float TextGenerator::AddQuads(const MeasuredLine& line, Vector2 pen, const TextSettings& settings) {
    const size_t first = quads_.size();
    const float left = pen.x;
    for (const TextUnit& unit : layout_.UnitsOf(line)) {
        if (unit.HasQuad()) quads_.push_back(GlyphQuad::Of(unit, pen, ScaleOf(settings), maxPixelSize_));
        pen.x += unit.advance;
    }
    const std::span<GlyphQuad> added = std::span(quads_).subspan(first);
    if (added.empty()) return 0;

    const float shift = settings.alignByInk ? InkShift(added, left, line.width, settings) : 0;
    // Must be read before the loop, which moves the first quad as well. Quads that reach further
    // left, such as an accent with a negative offset, are pushed back to this edge.
    const float leftmost = added.front().area.x;
    for (GlyphQuad& quad : added) quad.area.x = std::max(quad.area.x, leftmost) + shift;
    return shift;
}

void TextGenerator::MakeVertices() {
    const Texture& page = *GlyphAtlas::Shared().Page();
    vertices_.clear();
    for (const auto& [area, source, color] : quads_) {
        // Quads without a picture, such as those of gaps, have an empty source and get zero
        // coordinates.
        const Rect uv = source.width > 0 ? page.UvOf(source) : Rect();
        vertices_.push_back({{area.x, area.YMax()}, color, {uv.x, uv.YMax()}});
        vertices_.push_back({{area.XMax(), area.YMax()}, color, uv.Max()});
        vertices_.push_back({{area.XMax(), area.y}, color, {uv.XMax(), uv.y}});
        vertices_.push_back({{area.x, area.y}, color, uv.Min()});
    }
}
