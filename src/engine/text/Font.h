#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "engine/object/Asset.h"
#include "engine/text/FontStyle.h"

class Typeface;

/// A ".font" file: a list of typefaces. Each character is drawn with the first typeface that contains it, or with a
/// colour typeface if the text requests an emoji. A typeface is loaded when the search for a character first reaches
/// it, so large fall-back fonts use no memory until they are needed.
class Font : public Asset {
public:
    static void Describe(Fields& fields);
    /// The font for texts whose `font` is null. Returns null if the content has no default font.
    static Ref<Font> Default();

    /// Draws the glyphs of `text` into the atlas before their first use. `size` is in pixels.
    void Prepare(std::string_view text, int size, FontStyle style);
    /// Returns the advance in whole pixels, without kerning. Returns nothing if no typeface contains the character.
    std::optional<int> Advance(char32_t code, int size, FontStyle style);

    /// The ascent of the first typeface, in ems. Fall-back typefaces do not change the height of a line.
    float Ascent();
    /// The descent of the first typeface, in ems.
    float Descent();

    /// Returns null if no typeface contains the character.
    Typeface* FaceFor(char32_t code, FontStyle style);
    /// Returns the first typeface with colour pictures that contains the character, or null.
    Typeface* EmojiFaceFor(char32_t code);

private:
    /// Returns null if the typeface is missing or damaged. Does not retry a failed load.
    Typeface* Face(size_t index);

    std::vector<std::string> facePaths_;
    /// The path of the ".font" file for bold text. If empty, bold text looks like normal text.
    std::string boldPath_;

    std::vector<Ref<Typeface>> faces_;
    Ref<Font> bold_;
};
