#pragma once

#include <functional>
#include <string>

#include "base/Enum.h"
#include "engine/text/TextEditor.h"

DESCRIBED_ENUM(InputContentType, Standard, Integer, Decimal, Password);
/// The last two wrap. Return ends the editing, except in `Paragraphs`, where it begins a line.
DESCRIBED_ENUM(InputLineType, SingleLine, Wrapped, Paragraphs);

/// What an input field lets into its text.
struct TypingRules {
    /// Gets the text without its selection, the UTF-16 index at which a character is about to go in, and that whole
    /// character. Answers with the character to put in, or 0 to drop it.
    using Validator = std::function<char32_t(const std::string& text, int index, char32_t character)>;

    /// The limit of a field that has none of its own, against a runaway paste.
    static constexpr size_t kMaxLength = 16'384;

    /// Types the characters that are let in, one by one, in place of the selection.
    void Type(TextEditor& editor, std::string_view typed) const;
    /// A text given by code: no validator sees it, but it is cut to the limit and to the lines that the field has.
    std::u16string Fitted(std::string_view text) const;

    InputContentType contentType = InputContentType::Standard;
    InputLineType lineType = InputLineType::SingleLine;
    /// In UTF-16 units; 0 for none.
    int characterLimit = 0;
    Validator validator;
};
