#pragma once

#include "engine/ui/controls/Slider.h"

namespace Qelt::UI {

/// A slider that also reports when it is dragged or selected.
class QeltSlider : public Slider {
public:
    CallbackList<> onDrag;
    CallbackList<> onSelect;

    void WhenDragged(const PointerEvent& event) override;
    void WhenSelected(const SelectionEvent& event) override;
};

}  // namespace Qelt::UI
