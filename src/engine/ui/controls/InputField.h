#pragma once

#include "engine/scene/StoredEvent.h"
#include "engine/text/TextWindow.h"
#include "engine/text/TypingRules.h"
#include "engine/ui/controls/Selectable.h"

class InputCaret;
class Text;
struct Keystroke;

/// A text that the player edits. It drives its label, which shows the part around the caret and never reads markup.
/// It gains the focus by being selected or clicked, and loses it by Return, by Escape, which takes back what was
/// typed, or when something else is selected. A password never reaches the label or the clipboard.
class InputField : public Selectable, public ClickHandler, public DragHandler {
public:
    static void Describe(Fields& fields);

    Ref<Text> label;
    /// Shown while the text is empty.
    Ref<Graphic> placeholder;
    Color caretColor{0.18f, 0.49f, 0.96f};
    Color selectionColor{0.18f, 0.49f, 0.96f, 0.3f};
    StoredEvent<const std::string&> onValueChanged;
    /// Raised whenever the field loses the focus.
    StoredEvent<const std::string&> onEndEdit;

    const std::string& GetText() const { return text_; }
    void SetText(std::string_view text);
    void SetTextWithoutEvent(std::string_view text);

    void SetContentType(InputContentType type);
    void SetLineType(InputLineType type);
    /// In UTF-16 units; 0 for none.
    void SetCharacterLimit(int limit);
    void SetValidator(TypingRules::Validator validator) { validator_ = std::move(validator); }

    bool IsFocused() const { return focused_; }
    /// Selects the field and puts the caret at the end, unless it has the focus or cannot be used.
    void Focus();
    void Unfocus();
    void SelectAll();
    /// For the caret and the selection.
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
    void Obey(const Keystroke& stroke);
    void ObeyShortcut(const Keystroke& stroke);
    void ObeyMove(const Keystroke& stroke);
    /// Takes the editor's content as the text, shows it and announces a change.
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
    /// What the label's size and font size were when the window was last fitted to them.
    Vector2 shownSize_;
    int shownFontSize_ = 0;
    Ref<InputCaret> caret_;
};
