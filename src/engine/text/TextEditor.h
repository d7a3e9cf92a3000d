#pragma once

#include <string>
#include <string_view>

/// A text with a caret and a selection. Positions are in UTF-16 units. The caret passes an emoji, or a letter with its
/// accents, in one step, and `Erase` removes it as a whole.
class TextEditor {
public:
    enum class Direction { Backward, Forward };
    enum class Step { Character, Word };
    /// Whether a caret movement clears the selection or extends it.
    enum class Selecting { No, Yes };

    const std::u16string& Content() const { return content_; }
    /// Keeps the caret and the selection, but moves them back to character boundaries of the new text if necessary.
    void SetContent(std::u16string content);

    size_t Caret() const { return caret_; }
    bool HasSelection() const { return anchor_ != caret_; }
    size_t SelectionStart() const { return std::min(anchor_, caret_); }
    size_t SelectionEnd() const { return std::max(anchor_, caret_); }
    std::u16string_view Selection() const;

    void MoveTo(size_t position, Selecting selecting);
    void Move(Direction direction, Step step, Selecting selecting);
    void SelectAll();

    /// Replaces the selection by `text` and moves the caret to the end of `text`.
    void ReplaceSelection(std::u16string_view text);
    /// Erases the selection. If nothing is selected, erases the character or word before or after the caret.
    void Erase(Direction direction, Step step);

private:
    size_t Snapped(size_t position) const;
    size_t Neighbour(Direction direction, Step step) const;

    std::u16string content_;
    size_t anchor_ = 0;
    size_t caret_ = 0;
};
