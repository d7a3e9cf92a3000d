/*
 * Holds the selected object for the whole program and notifies the old and the new object of a
 * change.
 */
#include "engine/ui/pointer/UiEvents.h"

#include "base/Immortal.h"

namespace {

Immortal<Ref<SceneObject>> gSelection;

void MoveSelection(const SelectionEvent& event) {
    Ref<SceneObject>& selected = *gSelection;
    if (selected == event.selected) return;
    // The selection is already empty when the handlers run, so a nested `Select` does not deselect
    // the same object again.
    UiEvents::Send(std::exchange(selected, nullptr), &SelectHandler::WhenDeselected, event);
    // A `WhenDeselected` handler may have selected another object, which then stays selected.
    if (selected) return;
    selected = event.selected;
    UiEvents::Send(selected, &SelectHandler::WhenSelected, event);
}

}  // namespace

Ref<SceneObject> UiEvents::Selected() { return *gSelection; }
void UiEvents::Select(Ref<SceneObject> object) { MoveSelection({.selected = object, .byPointer = false}); }
void UiEvents::SelectByPointer(Ref<SceneObject> object) { MoveSelection({.selected = object, .byPointer = true}); }
