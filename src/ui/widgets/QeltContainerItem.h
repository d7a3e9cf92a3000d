#pragma once

#include <vector>

#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Qelt::UI {

/// A list item that shows or hides groups of objects at a click.
class QeltContainerItem : public UiComponent {
public:
    static void Describe(Fields& fields);

    std::vector<Ref<UiRect>> ControlChildsOn;
    std::vector<Ref<UiRect>> ControlChildsOff;
    /// Shown while selected. If one of these objects is active in the template, the item starts selected.
    std::vector<Ref<UiRect>> ControlChilds;
    /// Setting this field does not show or hide the objects.
    bool Selected = false;

    void Click(Ref<SceneObject> sender, const PointerEvent& data);
    /// Removes the object from all three lists. Logs a warning if the object is not in `ControlChilds`.
    void RemoveControlChild(Ref<SceneObject> go);

protected:
    void WhenCreated() override;

private:
    void ApplySelection();
};

}  // namespace Qelt::UI
