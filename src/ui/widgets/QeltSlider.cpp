/*
 * Lets the base slider handle each event first, so listeners run after its value and state are
 * updated.
 */
#include "ui/widgets/QeltSlider.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltSlider);

void QeltSlider::WhenDragged(const PointerEvent& event) {
    Slider::WhenDragged(event);
    onDrag.Invoke();
}

void QeltSlider::WhenSelected(const SelectionEvent& event) {
    Slider::WhenSelected(event);
    onSelect.Invoke();
}

}  // namespace Qelt::UI
