#include "engine/text/Shaper.h"

#include "engine/text/Characters.h"
#include "engine/text/Font.h"

namespace {

using Kind = TextUnit::Kind;

constexpr float kLeastAdvance = 1.0f / 256;
constexpr float kBlanksPerTab = 4;

/// True if the first character of `units` contains a code point that requests the colour picture (emoji).
bool HasEmojiSelector(std::span<const TextUnit> units) {
    for (const TextUnit& unit : units.subspan(1)) {
        if (unit.code != 0 && !unit.attached) break;
        if (Characters::SelectsEmoji(unit.code)) return true;
    }
    return false;
}

/// Returns the width in ems, without kerning: kerning would move some letters into the space before them. `blank` is
/// the width of U+0020.
float WidthOfSpace(char32_t code, float blank) {
    switch (code) {
        case '\t': return blank * kBlanksPerTab;
        case 0x2002: return 0.5f;
        case 0x2003:
        case 0x3000: return 1;
        default: return blank;
    }
}

/// Sets the typefaces of the units, and the advances of white space and of missing characters. Hides accents that are
/// missing in the typeface of their letter.
void ChooseFaces(Font& font, std::span<TextUnit> units) {
    Typeface* face = nullptr;
    for (size_t i = 0; i < units.size(); ++i) {
        TextUnit& unit = units[i];
        if (unit.attached) {
            unit.face = face;
            if (!face || !face->Has(unit.code)) unit = {.attached = true};
        } else if (unit.kind == Kind::Glyph) {
            face = HasEmojiSelector(units.subspan(i)) ? font.EmojiFaceFor(unit.code) : nullptr;
            unit.face = face = face ? face : font.FaceFor(unit.code, unit.style);
            if (!face) unit.advance = GlyphPicture::kBoxAdvance * unit.size;
        } else if (unit.IsWhiteSpace()) {
            face = font.FaceFor(' ', unit.style);
            unit.face = unit.kind == Kind::Blank ? face : nullptr;
            unit.advance = WidthOfSpace(unit.code, face ? face->AdvanceOf(' ') : GlyphPicture::kBoxAdvance) * unit.size;
        }
    }
}

}  // namespace

void Shaper::Shape(Font& font, std::span<TextUnit> units) {
    ChooseFaces(font, units);
    for (TextUnit& unit : units) {
        if (unit.code == 0) continue;
        if (!run_.empty() && (unit.face != run_.front()->face || unit.size != run_.front()->size)) ShapeRun();
        if (unit.face) run_.push_back(&unit);
    }
    if (!run_.empty()) ShapeRun();
}

void Shaper::ShapeRun() {
    codes_.clear();
    for (TextUnit* unit : run_) {
        codes_.push_back(unit->code);
        if (!unit->IsWhiteSpace()) unit->kind = Kind::Hidden;
    }
    run_.front()->face->Shape(codes_, glyphs_);
    for (const ShapedGlyph& shaped : glyphs_) {
        TextUnit& unit = *run_[shaped.source];
        if (unit.kind != Kind::Hidden) continue;
        unit.kind = Kind::Glyph;
        unit.glyph = shaped.glyph;
        unit.advance = std::max(shaped.advance * unit.size, kLeastAdvance);
        unit.offset = shaped.offset * unit.size;
    }
    run_.clear();
}
