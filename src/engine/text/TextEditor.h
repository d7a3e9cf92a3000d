#pragma once

#include <string>
#include <string_view>

/// A text with a caret and a selection. Positions count UTF-16 units and never lie inside a character: an emoji or a
/// letter with its accents is passed and erased as one.
class TextEditor {
public:
    enum class Direction { Backward, Forward };
    enum class Step { Character, Word };
    /// Whether a move of the caret drops the selection or drags its end along.
    enum class Selecting { No, Yes };

    const std::u16string& Content() const { return content_; }
    /// Keeps caret and selection as far as the new text reaches.
    void SetContent(std::u16string content);

    size_t Caret() const { return caret_; }
    bool HasSelection() const { return anchor_ != caret_; }
    /// The caret when nothing is selected.
    size_t SelectionStart() const { return std::min(anchor_, caret_); }
    /// The caret when nothing is selected.
    size_t SelectionEnd() const { return std::max(anchor_, caret_); }
    std::u16string_view Selection() const;

    void MoveTo(size_t position, Selecting selecting);
    void Move(Direction direction, Step step, Selecting selecting);
    void SelectAll();

    /// Puts `text` in place of the selection and the caret behind it.
    void ReplaceSelection(std::u16string_view text);
    /// Erases the selection or, without one, a step from the caret.
    void Erase(Direction direction, Step step);

private:
    size_t Snapped(size_t position) const;
    size_t Neighbour(Direction direction, Step step) const;

    std::u16string content_;
    size_t anchor_ = 0;
    size_t caret_ = 0;
};
