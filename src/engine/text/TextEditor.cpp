/*
 * Keeps a text with two positions, the anchor and the caret; the selection is the range between
 * them, in either order. Movements set the caret and, unless they extend the selection, pull the
 * anchor along. Edits replace the selected range, and erasing without a selection first creates
 * one by moving the caret.
 */
#include "engine/text/TextEditor.h"

#include "engine/text/Characters.h"

namespace {

constexpr std::u16string_view kBetweenWords = u" \t\n\u3000";

}  // namespace

void TextEditor::SetContent(std::u16string content) {
    content_ = std::move(content);
    // The content must be assigned first, because Snapped checks positions against it.
    anchor_ = Snapped(anchor_);
    caret_ = Snapped(caret_);
}

std::u16string_view TextEditor::Selection() const {
    return std::u16string_view(content_).substr(SelectionStart(), SelectionEnd() - SelectionStart());
}

void TextEditor::MoveTo(size_t position, Selecting selecting) {
    caret_ = Snapped(position);
    if (selecting == Selecting::No) anchor_ = caret_;
}

void TextEditor::Move(Direction direction, Step step, Selecting selecting) {
    if (HasSelection() && selecting == Selecting::No) {
        // Only collapses the selection to one of its ends; the step is ignored.
        MoveTo(direction == Direction::Forward ? SelectionEnd() : SelectionStart(), selecting);
    } else {
        MoveTo(Neighbour(direction, step), selecting);
    }
}

void TextEditor::SelectAll() {
    anchor_ = 0;
    caret_ = content_.size();
}

void TextEditor::ReplaceSelection(std::u16string_view text) {
    const size_t start = SelectionStart();
    content_.replace(start, SelectionEnd() - start, text);
    anchor_ = caret_ = start + text.size();
}

void TextEditor::Erase(Direction direction, Step step) {
    if (!HasSelection()) Move(direction, step, Selecting::Yes);
    ReplaceSelection({});
}

size_t TextEditor::Snapped(size_t position) const {
    // The last boundary before position + 1 is the position itself if that is a boundary.
    return position < content_.size() ? Characters::PreviousBoundary(content_, position + 1) : content_.size();
}

size_t TextEditor::Neighbour(Direction direction, Step step) const {
    const bool forward = direction == Direction::Forward;
    if (step == Step::Character) {
        return forward ? Characters::NextBoundary(content_, caret_) : Characters::PreviousBoundary(content_, caret_);
    }
    // In "one two", the caret goes from 0 to 3. From 3, the search returns npos, which Snapped
    // turns into the end, 7.
    if (forward) return content_.find_first_of(kBetweenWords, content_.find_first_not_of(kBetweenWords, caret_));

    const std::u16string_view before = std::u16string_view(content_).substr(0, caret_);
    // In "one two" with the caret at 7, the word ends at 6 and the gap is at 3, so the result is
    // 4.
    const size_t gap = before.find_last_of(kBetweenWords, before.find_last_not_of(kBetweenWords));
    return gap == before.npos ? 0 : gap + 1;
}
