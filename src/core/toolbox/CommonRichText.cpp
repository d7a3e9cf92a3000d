/*
 * Breaks text into lines by adding up character widths, while complete tags are copied but take no
 * width. The loop tracks one open tag: a line that breaks inside it ends with the closing tag
 * found further on, and the next line starts with the opening tag again. With room for two
 * characters, "abc" in bold tags becomes "ab" and "c", each in its own pair of tags.
 */
#include "core/toolbox/CommonRichText.h"

#include "base/Utf.h"
#include "engine/ui/graphics/Text.h"

namespace Qelt::Common {
namespace {

/// Returns the first tag of `rest`. Returns nothing if there is no tag, or if a ">" precedes it.
std::string_view ClosingTag(std::string_view rest) {
    const size_t open = rest.find('<');
    const size_t close = rest.find('>');
    if (open >= close) return {};
    return rest.substr(open, close == rest.npos ? close : close + 1 - open);
}

}  // namespace

std::vector<std::string> SplitBattleLogText(Text& text, std::string_view value) {
    const int width = static_cast<int>(text.GetRect().Size().x);
    Font& font = *text.GetFont();
    font.Prepare(value, text.FontSize(), text.GetFontStyle());

    std::vector<std::string> lines;
    std::string_view carry;
    std::string_view tag;
    int lineWidth = 0;
    size_t lineStart = 0;
    for (size_t next = 0; next < value.size();) {
        const size_t start = next;
        const char32_t character = Utf::Next(value, next);
        if (character == '<') {
            const size_t close = value.find('>', start);
            if (close != value.npos) next = close + 1;
            // Tags alternate: the first one opens and the next one closes, whatever their names
            // are.
            tag = tag.empty() ? value.substr(start, close == value.npos ? close : next - start) : "";
            continue;
        }
        const int advance = font.Advance(character, text.FontSize(), FontStyle::Normal).value_or(0);
        if ((lineWidth += advance) <= width) continue;

        lines.emplace_back(carry).append(value.substr(lineStart, start - lineStart));
        if (!tag.empty()) lines.back().append(ClosingTag(value.substr(start)));
        carry = tag;
        // The character that did not fit is the first of the new line.
        lineWidth = advance;
        lineStart = start;
    }
    if (lineStart < value.size()) lines.emplace_back(carry).append(value.substr(lineStart));
    return lines;
}

}  // namespace Qelt::Common
