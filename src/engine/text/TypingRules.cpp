/*
 * Filters characters on their way into an input field. Type checks each one against the line type,
 * the validator, the content type and the limit, and edits the text after each accepted character.
 * Fitted applies just the line type and the limit to a whole text.
 */
#include "engine/text/TypingRules.h"

#include "base/Utf.h"

namespace {

size_t LimitOf(const TypingRules& rules) {
    return rules.characterLimit > 0 ? static_cast<size_t>(rules.characterLimit) : TypingRules::kMaxLength;
}

bool IsTypable(char32_t character, InputLineType lineType) {
    if (character == '\n' || character == '\t') return lineType != InputLineType::SingleLine;
    return character >= ' ' && character != 0x7F;
}

bool SuitsContent(char32_t character, std::u16string_view text, size_t index, InputContentType type) {
    if (type != InputContentType::Integer && type != InputContentType::Decimal) return true;
    // Nothing may come before a minus sign, not even a digit.
    if (index == 0 && text.starts_with('-')) return false;
    if (character == '-') return index == 0;
    if (character == '.') return type == InputContentType::Decimal && text.find('.') == text.npos;
    return character >= '0' && character <= '9';
}

}  // namespace

void TypingRules::Type(TextEditor& editor, std::string_view typed) const {
    for (size_t next = 0; next < typed.size();) {
        char32_t character = Utf::Next(typed, next);
        if (!IsTypable(character, lineType)) continue;

        const size_t index = editor.SelectionStart();
        // The checks use the text without the selection, so a typed point may replace a selected
        // one.
        const std::u16string rest = std::u16string(editor.Content()).erase(index, editor.Selection().size());
        if (validator) character = validator(Utf::ToUtf8(rest), static_cast<int>(index), character);
        // The validator may return any character, so IsTypable runs again; it also rejects 0.
        if (!IsTypable(character, lineType) || !SuitsContent(character, rest, index, contentType)) continue;
        // Counts UTF-16 units: a character that needs two does not fit if one is left.
        if (rest.size() + Utf::UnitsOf(character) > LimitOf(*this)) return;

        std::u16string units;
        Utf::Append(units, character);
        editor.ReplaceSelection(units);
    }
}

std::u16string TypingRules::Fitted(std::string_view text) const {
    std::u16string fitted;
    for (size_t next = 0; next < text.size();) {
        const char32_t character = Utf::Next(text, next);
        if (fitted.size() + Utf::UnitsOf(character) > LimitOf(*this)) break;
        if (IsTypable(character, lineType)) Utf::Append(fitted, character);
    }
    return fitted;
}
