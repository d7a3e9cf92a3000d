#pragma once

#include <optional>
#include <string>
#include <vector>

#include "base/Describe.h"
#include "engine/object/Asset.h"
#include "engine/text/FontStyle.h"

class Typeface;

/// A ".font" file: a chain of typefaces, of which the first that has a character draws it. A face is opened only when
/// all before it lacked a character, so the large ones cost nothing until they are needed.
class Font : public Asset {
public:
    static void Describe(Fields& fields);
    /// For texts that name no font. Empty if the content has none.
    static Ref<Font> Default();

    /// Draws the glyphs of `text` ahead of their first use at that many pixels.
    void Prepare(std::string_view text, int size, FontStyle style);
    /// In whole pixels at that size, without kerning; nothing for a character that no face has.
    std::optional<int> Advance(char32_t code, int size, FontStyle style);

    /// That of the first face, in ems: fall-back faces never change the height of a line.
    float Ascent();
    /// That of the first face, in ems.
    float Descent();

    /// Null if no face has the character.
    Typeface* FaceFor(char32_t code, FontStyle style);
    /// The first face with coloured pictures that has the character, or null.
    Typeface* EmojiFaceFor(char32_t code);

private:
    /// Null, after one error in the log, for a face that is missing or broken.
    Typeface* Face(size_t index);

    std::vector<std::string> facePaths_;
    /// The font for bold text; without one, bold looks like normal.
    std::string boldPath_;

    std::vector<Ref<Typeface>> faces_;
    Ref<Font> bold_;
};
