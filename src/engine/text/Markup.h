#pragma once

#include <string_view>
#include <vector>

#include "engine/text/TextUnit.h"

/// Rich text with the tags `<b>`, `<i>`, `<color=#RRGGBB[AA]>`, `<color=red>` and `<size=16>`, and their closing tags.
/// `<quad size=24 width=1.5 />` leaves space for a picture. Tags can be nested; a tag that is not closed applies to the
/// rest of the text. Everything else, including surplus closing tags, is plain text.
namespace Markup {

/// Font sizes are clamped to the range from 1 to this value.
constexpr int kMaxSize = 1000;

/// The appearance of text outside of tags. The alpha of `color` is multiplied with the alpha of colour tags.
struct Look {
    float size = 0;
    FontStyle style = FontStyle::Normal;
    Color color;
    bool readsTags = true;
};

/// Creates one `TextUnit` for each UTF-16 unit of `text`. Sets its kind and appearance, but does not shape it.
void Read(std::u16string_view text, const Look& look, std::vector<TextUnit>& units);

}  // namespace Markup
