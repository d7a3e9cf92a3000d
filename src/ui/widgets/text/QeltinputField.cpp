/*
 * Filters pointer events so that drags do not reach the base class, and adapts a validator that
 * works with strings to one that works with characters. Selecting the field just sets a flag,
 * which `LateInFrame` acts on later.
 */
#include "ui/widgets/text/QeltinputField.h"

#include "base/Utf.h"
#include "engine/platform/Screen.h"
#include "engine/platform/ScreenDevice.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltinputField);

void QeltinputField::Describe(Fields& fields) {
    InputField::Describe(fields);
    fields.Field("SelectAllFlag", &QeltinputField::SelectAllFlag);
}

void QeltinputField::SetOnValidateInput(ValidateInput callback) {
    if (!callback) return SetValidator(nullptr);
    SetValidator([callback = std::move(callback)](const std::string& text, int index, char32_t character) {
        std::string typed;
        Utf::Append(typed, character);
        const std::string answer = callback(text, index, typed);
        size_t start = 0;
        // Uses the first character of the answer and ignores the rest.
        return answer.empty() ? U'\0' : Utf::Next(answer, start);
    });
}

int QeltinputField::CharacterLength() const { return static_cast<int>(Utf::Length(GetText())); }

void QeltinputField::WhenPressed(const PointerEvent& event) {
    if (!event.dragging) InputField::WhenPressed(event);
}

void QeltinputField::WhenClicked(const PointerEvent& event) {
    if (!event.dragging) InputField::WhenClicked(event);
}

void QeltinputField::WhenSelected(const SelectionEvent&) {
    if (SelectAllFlag) shouldSelectAll_ = true;
}

void QeltinputField::LateInFrame() {
    InputField::LateInFrame();
    // The exchange comes first, so the request is dropped even if the keyboard is closed, and does
    // not take effect when it opens later.
    if (!std::exchange(shouldSelectAll_, false) || !Screen::Device().IsKeyboardOpen()) return;
    Screen::Device().SetKeyboardSelection(0, CharacterLength());
    SelectAll();
}

}  // namespace Qelt::UI
