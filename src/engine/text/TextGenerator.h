#pragma once

#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/pipeline/Vertex.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/TextLayout.h"

/// One UTF-16 unit of the text, markup included, in local units.
struct CharacterRecord {
    /// Where a caret before this unit stands, at the top of its line.
    Vector2 cursor;
    float advance = 0;
};

/// One line, in local units.
struct LineRecord {
    /// The line's units, from `begin` up to `end`, with the line feed or the blanks at which it ends.
    size_t begin = 0;
    size_t end = 0;
    float left = 0;
    float top = 0;
    float height = 0;
};

/// Turns a text into quads on the shared glyph atlas, and measures texts. Reuse one: it keeps its buffers.
///
/// Callers find the quad of a character by this rule: a unit with advance 0 has no quad; U+0020 has an advance but no
/// quad; every other unit has exactly one quad, in text order. A truncated text lacks quads only at its end. No quad
/// starts left of the first one of its line.
class TextGenerator {
public:
    void Generate(std::string_view text, const TextSettings& settings);

    /// Four for each quad: top left, top right, bottom right, bottom left. Their edges lie on whole pixels if the
    /// local origin does.
    std::span<const Vertex> Vertices() const { return vertices_; }
    /// Of the whole text, also where it is truncated.
    std::span<const CharacterRecord> Characters() const { return characters_; }
    std::span<const LineRecord> Lines() const { return lines_; }
    /// How many units come before the place where the text is truncated.
    int VisibleCount() const { return visibleCount_; }

    /// What the whole text needs within the settings' width, in pixels: divide by the settings' scale. Neither draws a
    /// glyph nor touches the results of `Generate`.
    float PreferredWidth(std::string_view text, const TextSettings& settings);
    /// What the whole text needs within the settings' width, in pixels, measured like `PreferredWidth`.
    float PreferredHeight(std::string_view text, const TextSettings& settings);

private:
    Vector2 Measure(std::string_view text, const TextSettings& settings);
    void Place(const TextSettings& settings);
    /// `corner` is the left end of this line at the top of the whole text.
    void PlaceLine(const MeasuredLine& line, Vector2 corner, const TextSettings& settings);
    /// Returns how far right of its place by advances the line was put.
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
