/*
 * Connects keyboard, pointer and selection to a text editor and shows the result in a label.
 * `editor_` holds the content in UTF-16, `text_` the same content in UTF-8, and `window_` the part
 * that the label shows. `Commit` copies the editor's content to `text_` and reports a change,
 * while `Show` only updates the display. Focus follows the selection: `Focus` selects the field,
 * and deselecting it ends the editing.
 */
#include "engine/ui/controls/InputField.h"

#include "base/SetIfNew.h"
#include "base/Utf.h"
#include "engine/loop/Time.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/platform/ScreenDevice.h"
#include "engine/ui/controls/InputCaret.h"
#include "engine/ui/graphics/Text.h"

REGISTER_TYPE(InputField);

namespace {

constexpr char16_t kPasswordMask = u'•';

/// Returns true only for the first field that calls this function in a frame. Otherwise, if the Return key moved the
/// focus to another field, that field would handle the same key again.
bool ClaimKeystrokes() {
    static int64_t claimedFrame = -1;
    return SetIfNew(claimedFrame, Time::FrameNumber());
}

void ReportTyping(bool typing) {
    Input::SetTyping(typing);
    Screen::Device().SetTyping(typing);
}

}  // namespace

void InputField::Describe(Fields& fields) {
    Selectable::Describe(fields);
    fields.Field("label", &InputField::label);
    fields.Field("placeholder", &InputField::placeholder);
    fields.Field("text", &InputField::text_);
    fields.Field("contentType", &InputField::contentType_);
    fields.Field("lineType", &InputField::lineType_);
    fields.Field("characterLimit", &InputField::characterLimit_);
    fields.Field("caretColor", &InputField::caretColor);
    fields.Field("selectionColor", &InputField::selectionColor);
    fields.Field("onValueChanged", &InputField::onValueChanged);
    fields.Field("onEndEdit", &InputField::onEndEdit);
}

void InputField::SetText(std::string_view text) {
    // The text has to pass the rules first, so `text_` and the event contain the fitted text,
    // which may differ from the argument.
    editor_.SetContent(Rules().Fitted(text));
    Commit();
}

void InputField::SetTextWithoutEvent(std::string_view text) {
    editor_.SetContent(Rules().Fitted(text));
    text_ = Utf::ToUtf8(editor_.Content());
    Show();
}

void InputField::SetContentType(InputContentType type) {
    contentType_ = type;
    // Fits the current text to the new type. Listeners get an event only if this changes it.
    SetText(text_);
}

void InputField::SetLineType(InputLineType type) {
    lineType_ = type;
    SetText(text_);
}

void InputField::SetCharacterLimit(int limit) {
    characterLimit_ = limit;
    SetText(text_);
}

void InputField::Focus() {
    if (focused_ || !IsUsable()) return;
    // Set before `Select`, because `WhenSelected` calls `Focus` again, and that call must return
    // at once.
    focused_ = true;
    textAtFocus_ = text_;
    editor_.MoveTo(editor_.Content().size(), TextEditor::Selecting::No);
    Select();
    // During `Select`, a listener of the previously focused field may have disabled this field.
    if (focused_) ReportTyping(true);
    RefreshState();
    Show();
}

void InputField::Unfocus() {
    // Clears the flag before anything else, so that a nested or later call does not send
    // `onEndEdit` a second time.
    if (!std::exchange(focused_, false)) return;
    ReportTyping(false);
    RefreshState();
    Show();
    // Passes a copy, because a listener may set a new text during the event.
    onEndEdit.Invoke(std::string(text_));
}

void InputField::SelectAll() {
    editor_.SelectAll();
    Show();
}

void InputField::WhenPressed(const PointerEvent& event) {
    Selectable::WhenPressed(event);
    MoveCaretTo(event, Input::IsHeld(Key::Shift) ? TextEditor::Selecting::Yes : TextEditor::Selecting::No);
}

void InputField::WhenClicked(const PointerEvent&) { Focus(); }

void InputField::WhenDragged(const PointerEvent& event) { MoveCaretTo(event, TextEditor::Selecting::Yes); }

void InputField::WhenSelected(const SelectionEvent& event) {
    Selectable::WhenSelected(event);
    Focus();
}

void InputField::WhenDeselected(const SelectionEvent& event) {
    Selectable::WhenDeselected(event);
    Unfocus();
}

void InputField::WhenEnabled() {
    Selectable::WhenEnabled();
    // Only `text_` is stored with the object, so the editor gets its content here.
    SetTextWithoutEvent(text_);
}

void InputField::WhenDisabled() {
    // Ends the editing while the field is still set up, so that typing mode is switched off and
    // `onEndEdit` is sent.
    Unfocus();
    Selectable::WhenDisabled();
}

void InputField::LateInFrame() {
    if (focused_ && !IsUsable()) Unfocus();
    if (focused_ && ClaimKeystrokes()) {
        for (const Keystroke& stroke : Input::Keystrokes()) {
            // Checked for each keystroke, because handling one can end the editing. The remaining
            // ones are then dropped.
            if (focused_) HandleKeystroke(stroke);
        }
    }
    if (!label) return;
    // The shown part was chosen for the old label size or font size, so it has to be chosen again.
    if (label->GetRect().Size() != shownSize_ || label->FontSize() != shownFontSize_) Show();
}

void InputField::MoveCaretTo(const PointerEvent& event, TextEditor::Selecting selecting) {
    if (!focused_ || !label) return;
    const std::optional<Vector2> point = label->GetRect().ScreenToLocal(event.position, event.pressCamera);
    if (!point) return;
    // The window converts the point to a position in the whole content, of which the label may
    // show only a part.
    editor_.MoveTo(window_.PositionAt(*point), selecting);
    Show();
}

void InputField::Commit() {
    const std::string text = Utf::ToUtf8(editor_.Content());
    const bool changed = SetIfNew(text_, text);
    // Comes before the event, so that listeners find the label up to date. The event gets the
    // local string, which stays the same if a listener changes `text_`.
    Show();
    if (changed) onValueChanged.Invoke(text);
}

void InputField::Show() {
    if (placeholder) placeholder->SetEnabled(text_.empty());
    if (!label) return;

    const bool wraps = lineType_ != InputLineType::SingleLine;
    label->SetHorizontalOverflow(wraps ? HorizontalOverflow::Wrap : HorizontalOverflow::Overflow);
    // Typed markup must appear as it was written.
    label->SetRichText(false);
    label->SetShrinkToFit(false);
    shownSize_ = label->GetRect().Size();
    shownFontSize_ = label->FontSize();

    const std::u16string& content = editor_.Content();
    // The mask has one character per UTF-16 unit, so that caret positions are valid in both
    // strings. Six units give six bullets, and position 4 is after the fourth.
    window_.Update(contentType_ == InputContentType::Password ? std::u16string(content.size(), kPasswordMask) : content,
                   focused_ ? editor_.Caret() : 0, label->GenerationSettings(shownSize_));
    label->SetText(window_.Shown());
    ShowCaret();
}

// Requires a label, which `Show` has checked. The caret object is created at the first focus, and
// later only enabled and disabled.
void InputField::ShowCaret() {
    if (focused_ && !caret_) caret_ = InputCaret::Over(*label);
    if (caret_) caret_->SetEnabled(focused_);
    if (!focused_) return;

    if (editor_.HasSelection()) {
        caret_->ShowSelection(window_.Cover(editor_.SelectionStart(), editor_.SelectionEnd()), selectionColor);
    } else {
        caret_->ShowCaret(window_.CaretAt(editor_.Caret()), caretColor);
    }
}
