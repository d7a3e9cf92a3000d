/*
 * Turns one keystroke into an edit, a clipboard action or a caret movement in `editor_`.
 * `HandleKeystroke` deals with typed text and the editing keys itself and passes other keys first
 * to `HandleShortcut` and then to `HandleCaretKey`. `Commit` then carries the result from the
 * editor to the field, unless the key has removed the focus.
 */
#include "base/Utf.h"
#include "engine/platform/Input.h"
#include "engine/ui/controls/InputField.h"

namespace {

using Direction = TextEditor::Direction;

TextEditor::Step StepOf(const Keystroke& stroke) {
    return stroke.control ? TextEditor::Step::Word : TextEditor::Step::Character;
}

}  // namespace

void InputField::HandleKeystroke(const Keystroke& stroke) {
    switch (stroke.key) {
        case Key::None: Rules().Type(editor_, stroke.text); break;
        case Key::Backspace: editor_.Erase(Direction::Backward, StepOf(stroke)); break;
        case Key::Delete: editor_.Erase(Direction::Forward, StepOf(stroke)); break;
        case Key::Return:
            if (lineType_ != InputLineType::Paragraphs) return Unfocus();
            Rules().Type(editor_, "\n");
            break;
        // The old text is restored before the focus is lost, because losing the focus invokes
        // `onEndEdit`.
        case Key::Escape: SetText(textAtFocus_); return Unfocus();
        default: HandleShortcut(stroke); HandleCaretKey(stroke);
    }
    // Also runs after a mere caret movement, which leaves the text unchanged and so does not
    // invoke `onValueChanged`.
    Commit();
}

void InputField::HandleShortcut(const Keystroke& stroke) {
    if (!stroke.control) return;
    const bool mayCopy = editor_.HasSelection() && contentType_ != InputContentType::Password;
    if (stroke.key == Key::A) editor_.SelectAll();
    // Pasted text passes through the same rules as typed text, including the character limit and
    // the validator.
    if (stroke.key == Key::V) Rules().Type(editor_, Input::Clipboard());
    if (mayCopy && (stroke.key == Key::C || stroke.key == Key::X))
        Input::SetClipboard(Utf::ToUtf8(editor_.Selection()));
    // Must follow the copying above, which still needs the selection.
    if (mayCopy && stroke.key == Key::X) editor_.ReplaceSelection({});
}

void InputField::HandleCaretKey(const Keystroke& stroke) {
    const auto selecting = stroke.shift ? TextEditor::Selecting::Yes : TextEditor::Selecting::No;
    const size_t caret = editor_.Caret();
    const size_t end = editor_.Content().size();
    switch (stroke.key) {
        case Key::Left: return editor_.Move(Direction::Backward, StepOf(stroke), selecting);
        case Key::Right: return editor_.Move(Direction::Forward, StepOf(stroke), selecting);
        case Key::Up: return editor_.MoveTo(window_.LinesAway(caret, -1), selecting);
        case Key::Down: return editor_.MoveTo(window_.LinesAway(caret, 1), selecting);
        case Key::Home: return editor_.MoveTo(stroke.control ? 0 : window_.LineStart(caret), selecting);
        case Key::End: return editor_.MoveTo(stroke.control ? end : window_.LineEnd(caret), selecting);
        default: return;
    }
}
