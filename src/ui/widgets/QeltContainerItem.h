#pragma once

#include <vector>

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Qelt::UI {

/// A fold-out entry: a click on its listener shows or hides groups of objects.
class QeltContainerItem : public UiComponent {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<UiRect>> ControlChildsOn;
    std::vector<Ref<UiRect>> ControlChildsOff;
    /// Shown while selected; one that is active in the template makes the item start selected.
    std::vector<Ref<UiRect>> ControlChilds;
    /// Setting it shows or hides nothing.
    bool Selected = false;

    void Click(Ref<SceneObject> sender, const PointerEvent& data);
    /// Warns when the object is not among ControlChilds.
    void RemoveControlChild(Ref<SceneObject> go);

protected:
    void WhenCreated() override;

private:
    void ApplySelection();
};

}  // namespace Qelt::UI
