#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/pipeline/Vertex.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/TextLayout.h"

/// The position of one UTF-16 unit of the text, in local units. The units of markup have records, too.
struct CharacterRecord {
    /// The position of a caret before this unit, at the top of the line.
    Vector2 cursor;
    float advance = 0;
};

/// The position of one line, in local units.
struct LineRecord {
    /// The units from `begin` up to, but not including, `end`. Includes the line feed or the spaces at the end of the
    /// line.
    size_t begin = 0;
    size_t end = 0;
    float left = 0;
    float top = 0;
    float height = 0;
};

/// Converts a text to quads that use the shared glyph atlas, and measures texts. Reuse a generator, because it keeps
/// its buffers.
///
/// Each UTF-16 unit of the text has one quad, except spaces (U+0020) and units with the advance 0, such as markup. The
/// quads have the same order as the text. If the text is truncated, only the visible lines have quads. In each line,
/// the first quad is the leftmost.
class TextGenerator {
public:
    void Generate(std::string_view text, const TextSettings& settings);

    /// Four vertices for each quad: top left, top right, bottom right, bottom left. Glyphs are aligned to whole screen
    /// pixels if the local origin is at a whole pixel. Glyphs that are scaled up are not aligned.
    std::span<const Vertex> Vertices() const { return vertices_; }
    /// Includes the units that are not drawn because the text is truncated.
    std::span<const CharacterRecord> Characters() const { return characters_; }
    std::span<const LineRecord> Lines() const { return lines_; }
    /// The number of units up to the end of the last line that is drawn.
    int VisibleCount() const { return visibleCount_; }

    /// Returns the width of the widest line, in pixels. Divide by `settings.scale` to get local units. Does not draw
    /// glyphs and does not change the results of `Generate`.
    float PreferredWidth(std::string_view text, const TextSettings& settings);
    /// Returns the total height of the lines, in pixels. Otherwise like `PreferredWidth`.
    float PreferredHeight(std::string_view text, const TextSettings& settings);

private:
    Vector2 Measure(std::string_view text, const TextSettings& settings);
    void Place(const TextSettings& settings);
    /// `corner.x` is the left end of the line, and `corner.y` the top of the whole text.
    void PlaceLine(const MeasuredLine& line, Vector2 corner, const TextSettings& settings);
    /// Returns the distance by which the line was moved to the right to align its glyphs.
    float AddQuads(const MeasuredLine& line, Vector2 pen, const TextSettings& settings);
    void MakeVertices();

    TextLayout layout_;
    std::vector<GlyphQuad> quads_;
    std::vector<Vertex> vertices_;
    std::vector<CharacterRecord> characters_;
    std::vector<LineRecord> lines_;
    int visibleCount_ = 0;
    float maxPixelSize_ = 0;
};
