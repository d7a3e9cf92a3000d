#pragma once

#include "engine/ui/controls/InputField.h"

namespace Qelt::UI {

/// An input field for scrolling lists: only a true click gives it the focus, not a press or the end of a drag.
class QeltinputField : public InputField {
public:
    /// Gets the text, the UTF-16 index and one whole typed character. The first character of the answer goes in; an
    /// empty answer drops it.
    using ValidateInput = std::function<std::string(const std::string& text, int index, const std::string& typed)>;

    static void Describe(Fields& fields);

    /// Being selected while the touch keyboard is open selects the whole text.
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
