/*
 * Finds the typeface for a character by trying the font's list in order, and loads each typeface
 * when the search first reaches it. `FaceFor` hands bold text to a separate font if there is one.
 * Advances come from the typeface found, but ascent and descent from the first one.
 */
#include "engine/text/Font.h"

#include <cmath>

#include "base/Format.h"
#include "base/Log.h"
#include "engine/content/StoredAsset.h"
#include "engine/text/TextGenerator.h"
#include "engine/text/Typeface.h"

namespace {

const AssetKind kFontKind(TypeOf<Font>(), {".font"}, DecodeStoredAsset<Font>);

constexpr char kDefaultPath[] = "Fonts/SemiBold.font";
constexpr float kUsualAscent = 0.95f;
constexpr float kUsualDescent = 0.25f;

}  // namespace

void Font::Describe(Fields& fields) {
    fields.Field("faces", &Font::facePaths_);
    fields.Field("bold", &Font::boldPath_);
}

Ref<Font> Font::Default() { return Content::Load<Font>(kDefaultPath); }

void Font::Prepare(std::string_view text, int size, FontStyle style) {
    // The result is dropped, because only the glyphs left in the atlas matter. With rich text off,
    // markup is treated as plain characters.
    TextGenerator().Generate(text, {.font = this, .fontSize = size, .style = style, .richText = false});
}

std::optional<int> Font::Advance(char32_t code, int size, FontStyle style) {
    const Typeface* face = FaceFor(code, style);
    if (!face) return std::nullopt;
    // The typeface measures in ems: 0.53 at size 20 is 10.6 pixels, which returns 11.
    return std::lround(face->AdvanceOf(code) * size);
}

float Font::Ascent() { return Face(0) ? Face(0)->Ascent() : kUsualAscent; }
float Font::Descent() { return Face(0) ? Face(0)->Descent() : kUsualDescent; }

Typeface* Font::FaceFor(char32_t code, FontStyle style) {
    if (IsBold(style) && !boldPath_.empty()) {
        if (!bold_) bold_ = Content::Load<Font>(boldPath_);
        // Asking for the normal style ignores the bold font's own bold path, so fonts that name
        // each other cannot recurse endlessly.
        if (bold_) return bold_->FaceFor(code, FontStyle::Normal);
    }
    for (size_t index = 0; index < facePaths_.size(); ++index) {
        if (Typeface* face = Face(index); face && face->Has(code)) return face;
    }
    return nullptr;
}

Typeface* Font::EmojiFaceFor(char32_t code) {
    for (size_t index = 0; index < facePaths_.size(); ++index) {
        if (Typeface* face = Face(index); face && face->IsColored() && face->Has(code)) return face;
    }
    return nullptr;
}

Typeface* Font::Face(size_t index) {
    // Loads in list order, so that each index in `faces_` matches `facePaths_`. A failed load
    // stays as a null entry, which keeps the indexes aligned and prevents another attempt.
    while (faces_.size() <= index && faces_.size() < facePaths_.size()) {
        const std::string& path = facePaths_[faces_.size()];
        faces_.push_back(Content::Load<Typeface>(path));
        if (!faces_.back())
            Log::Error(Format("Cannot load {0}, so the font {1} is used without this typeface", path, Name()));
    }
    return index < faces_.size() ? faces_[index].Get() : nullptr;
}
