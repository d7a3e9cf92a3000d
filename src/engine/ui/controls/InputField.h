#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/text/TextWindow.h"
#include "engine/text/TypingRules.h"
#include "engine/ui/controls/Selectable.h"

class InputCaret;
class Text;
struct Keystroke;

/// A field in which the player can edit a text. The label shows the part of the text that fits, without interpreting
/// markup. A password is shown as dots and cannot be copied to the clipboard.
///
/// The field gets the focus when it is selected or clicked. It loses the focus when it is deselected or no longer
/// usable, and when the player presses Return or Escape. Escape also restores the text that the field had when it got
/// the focus. In the line type `Paragraphs`, Return inserts a line feed and does not remove the focus.
class InputField : public Selectable, public ClickHandler, public DragHandler {
public:
    static void Describe(Fields& fields);

    Ref<Text> label;
    /// Visible while the text is empty.
    Ref<Graphic> placeholder;
    Color caretColor{0.18f, 0.49f, 0.96f};
    Color selectionColor{0.18f, 0.49f, 0.96f, 0.3f};
    StoredEvent<const std::string&> onValueChanged;
    /// Invoked when the field loses the focus.
    StoredEvent<const std::string&> onEndEdit;

    const std::string& GetText() const { return text_; }
    void SetText(std::string_view text);
    void SetTextWithoutEvent(std::string_view text);

    void SetContentType(InputContentType type);
    void SetLineType(InputLineType type);
    /// In UTF-16 units; 0 means `TypingRules::kMaxLength`.
    void SetCharacterLimit(int limit);
    void SetValidator(TypingRules::Validator validator) { validator_ = std::move(validator); }

    bool IsFocused() const { return focused_; }
    /// Selects the field and moves the caret to the end. Does nothing if the field has the focus or is not usable.
    void Focus();
    void Unfocus();
    void SelectAll();
    const TextEditor& Editor() const { return editor_; }

    void WhenPressed(const PointerEvent& event) override;
    void WhenClicked(const PointerEvent& event) override;
    void WhenDragged(const PointerEvent& event) override;
    void WhenSelected(const SelectionEvent& event) override;
    void WhenDeselected(const SelectionEvent& event) override;

protected:
    bool ShowsFocus() const override { return IsFocused(); }

    void WhenEnabled() override;
    void WhenDisabled() override;
    void LateInFrame() override;

private:
    TypingRules Rules() const { return {contentType_, lineType_, characterLimit_, validator_}; }
    void MoveCaretTo(const PointerEvent& event, TextEditor::Selecting selecting);
    void HandleKeystroke(const Keystroke& stroke);
    void HandleShortcut(const Keystroke& stroke);
    void HandleCaretKey(const Keystroke& stroke);
    /// Copies the text from the editor, shows it and invokes `onValueChanged` if the text has changed.
    void Commit();
    void Show();
    void ShowCaret();

    std::string text_;
    InputContentType contentType_ = InputContentType::Standard;
    InputLineType lineType_ = InputLineType::SingleLine;
    int characterLimit_ = 0;
    TypingRules::Validator validator_;

    bool focused_ = false;
    std::string textAtFocus_;
    TextEditor editor_;
    TextWindow window_;
    /// The size and the font size of the label when `window_` was last updated.
    Vector2 shownSize_;
    int shownFontSize_ = 0;
    Ref<InputCaret> caret_;
};
