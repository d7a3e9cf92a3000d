/*
 * Keeps three lists of objects in step with one flag. A click flips `Selected`, and
 * `ApplySelection` then switches the objects of all lists. At creation the flag is worked out
 * first, then applied, and only then is the click listener attached.
 */
#include "ui/widgets/QeltContainerItem.h"

#include "core/log/D.h"
#include "ui/input/EventTriggerListener.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltContainerItem);

namespace {

// Takes a copy of the list, so a call to `RemoveControlChild` during `SetActive` cannot disturb
// the loop.
void SetAllActive(std::vector<Ref<UiRect>> rects, bool active) {
    for (const Ref<UiRect>& rect : rects) {
        if (rect) rect->Owner().SetActive(active);
    }
}

}  // namespace

void QeltContainerItem::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("ControlChildsOn", &QeltContainerItem::ControlChildsOn);
    fields.Field("ControlChildsOff", &QeltContainerItem::ControlChildsOff);
    fields.Field("ControlChilds", &QeltContainerItem::ControlChilds);
    fields.Field("m_Selected", &QeltContainerItem::Selected);
}

void QeltContainerItem::Click(Ref<SceneObject>, const PointerEvent&) {
    Selected = !Selected;
    ApplySelection();
}

void QeltContainerItem::RemoveControlChild(Ref<SceneObject> go) {
    const Ref<UiRect> rect = go ? go->GetComponent<UiRect>() : nullptr;
    if (!rect) D::Warning("[QeltContainerItem] RemoveControlChild : remove item is not has RectTransform");
    // Removes every matching entry, so duplicates disappear too.
    if (std::erase(ControlChilds, rect) == 0) {
        D::Warning("[QeltContainerItem] RemoveControlChild : remove item is not exist in list");
    }
    std::erase(ControlChildsOn, rect);
    std::erase(ControlChildsOff, rect);
}

void QeltContainerItem::WhenCreated() {
    // With `|=`, a `Selected` that is already true stays true even if no object is active.
    Selected |= std::ranges::any_of(ControlChilds,
                                    [](const Ref<UiRect>& rect) { return rect && rect->Owner().IsActiveItself(); });
    ApplySelection();
    if (const Ref<EventTriggerListener> listener = Owner().GetComponent<EventTriggerListener>()) {
        listener->AddListener("onClick", Bind(this, &QeltContainerItem::Click));
    }
}

void QeltContainerItem::ApplySelection() {
    SetAllActive(ControlChilds, Selected);
    SetAllActive(ControlChildsOn, Selected);
    // This list comes last, so an object that is also in another list ends up with the state set
    // here.
    SetAllActive(ControlChildsOff, !Selected);
}

}  // namespace Qelt::UI
