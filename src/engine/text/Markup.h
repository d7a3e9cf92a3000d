#pragma once

#include <string_view>
#include <vector>

#include "engine/text/TextUnit.h"

/// Rich text: `<b>`, `<i>`, `<color=#RRGGBB[AA]>`, `<color=red>`, `<size=16>` with their closing tags, and
/// `<quad size=24 width=1.5 />`, which leaves room for a picture. Spans nest; one that is left open lasts to the end.
/// Whatever is no such tag, or closes nothing, is ordinary text.
namespace Markup {

/// Sizes, from tags or not, are kept between 1 and this.
constexpr int kMaxSize = 1000;

/// What a text looks like where no tag says otherwise. A colour tag keeps this colour's alpha as a factor.
struct Look {
    float size = 0;
    FontStyle style = FontStyle::Normal;
    Color color;
    bool readsTags = true;
};

/// Makes one unit of each unit of `text`, with its kind and look but not yet shaped.
void Read(std::u16string_view text, const Look& look, std::vector<TextUnit>& units);

}  // namespace Markup
