#pragma once

#include <functional>
#include <string>

#include "base/Enum.h"
#include "engine/text/TextEditor.h"

DESCRIBED_ENUM(InputContentType, Standard, Integer, Decimal, Password);
/// `Wrapped` and `Paragraphs` wrap long lines. The Return key inserts a line feed in `Paragraphs`. In the other types
/// it finishes the editing.
DESCRIBED_ENUM(InputLineType, SingleLine, Wrapped, Paragraphs);

/// Decides which characters an input field accepts.
struct TypingRules {
    /// Receives the text without its selection, the UTF-16 index of the insertion, and the typed character. Returns the
    /// character to insert, or 0 to reject it.
    using Validator = std::function<char32_t(const std::string& text, int index, char32_t character)>;

    /// The character limit for fields with `characterLimit` 0. Protects against very long pasted texts.
    static constexpr size_t kMaxLength = 16'384;

    /// Replaces the selection by the accepted characters of `typed`, one by one.
    void Type(TextEditor& editor, std::string_view typed) const;
    /// Returns `text` without ASCII control characters, cut at the character limit. Keeps line feeds and tabs unless
    /// the field is a `SingleLine` field. Used for texts set by code: does not check `contentType` and does not call
    /// the validator.
    std::u16string Fitted(std::string_view text) const;

    InputContentType contentType = InputContentType::Standard;
    InputLineType lineType = InputLineType::SingleLine;
    /// In UTF-16 units; 0 means `kMaxLength`.
    int characterLimit = 0;
    Validator validator;
};
