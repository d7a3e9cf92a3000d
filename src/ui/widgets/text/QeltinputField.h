#pragma once

#include "engine/ui/controls/InputField.h"

namespace Qelt::UI {

/// An input field for scrolling lists. Unlike other input fields, it does not get the focus by a press or at the end of
/// a drag, but only by a click.
class QeltinputField : public InputField {
public:
    /// Receives the text, the position in UTF-16 units and the typed character. Returns the character to insert, or an
    /// empty string to reject the typed character.
    using ValidateInput = std::function<std::string(const std::string& text, int index, const std::string& typed)>;

    static void Describe(Fields& fields);

    /// If true, selecting the field while the touch keyboard is open selects the whole text.
    bool SelectAllFlag = false;

    void SetOnValidateInput(ValidateInput callback);
    /// In UTF-16 units.
    int CharacterLength() const;

    void WhenPressed(const PointerEvent& event) override;
    void WhenClicked(const PointerEvent& event) override;
    void WhenSelected(const SelectionEvent& event) override;

protected:
    void LateInFrame() override;

private:
    bool shouldSelectAll_ = false;
};

}  // namespace Qelt::UI
