#pragma once

#include "engine/ui/graphics/Graphic.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Qelt {

/// Changes the colour of a graphic when this object is selected or deselected.
class ColorInferer final : public Component {
public:
    static void Describe(Fields& fields);

    Ref<Graphic> target;
    Color onSelectColor = Color::White();
    Color deSelectColor = Color::White();

    void OnSelect(Ref<SceneObject>, const SelectionEvent&) { target->SetColor(onSelectColor); }
    void OnDeselect(Ref<SceneObject>, const SelectionEvent&) { target->SetColor(deSelectColor); }

private:
    void FirstFrame() override;
};

}  // namespace Qelt
