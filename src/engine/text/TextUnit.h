#pragma once

#include <cstdint>

#include "engine/maths/Color.h"
#include "engine/maths/Vector2.h"
#include "engine/text/FontStyle.h"

class Typeface;

/// One UTF-16 unit of a text. `Markup` sets the kind and the appearance, and `Shaper` the glyph and the advance.
struct TextUnit {
    enum class Kind : uint8_t {
        Hidden,       ///< Markup, control codes, second surrogates, parts of a joined emoji: no advance, no quad.
        LineFeed,     ///< No advance, no quad.
        Blank,        ///< U+0020: advance, no quad.
        Gap,          ///< Any other white space: advance and an empty quad.
        Placeholder,  ///< The start of a quad tag: an invisible quad, `size` high and `advance` wide.
        Glyph,        ///< Advance and one quad.
    };

    Kind kind = Kind::Hidden;
    FontStyle style = FontStyle::Normal;
    /// True if the unit belongs to the previous character, for example an accent. A line cannot start with this unit.
    bool attached = false;
    Color32 color;
    /// The code point that starts at this unit, or 0 if there is none, for example inside markup.
    char32_t code = 0;
    float size = 0;

    /// If null, a `Glyph` is drawn as the box for missing characters.
    Typeface* face = nullptr;
    uint32_t glyph = 0;
    float advance = 0;
    Vector2 offset;

    bool IsWhiteSpace() const { return kind == Kind::Blank || kind == Kind::Gap; }
    bool HasQuad() const { return kind == Kind::Gap || kind == Kind::Placeholder || kind == Kind::Glyph; }
};
