/*
 * Measures a text by adding up the advances of its characters.
 */
#include "ui/tools/UIUtils.h"

#include "base/Utf.h"
#include "engine/text/Font.h"
#include "engine/ui/graphics/Text.h"

int UIUtils::CalculateLengthOfText(Text& label, std::string_view message) {
    Font& font = *label.GetFont();
    font.Prepare(message, label.FontSize(), label.GetFontStyle());
    int length = 0;
    int advance = 0;
    // `advance` outlives each pass as the fallback: widths 10, missing, 8 give 10 + 10 + 8 = 28. A
    // missing first character counts 0.
    for (size_t position = 0; position < message.size(); length += advance)
        advance = font.Advance(Utf::Next(message, position), label.FontSize(), label.GetFontStyle()).value_or(advance);
    return length;
}
