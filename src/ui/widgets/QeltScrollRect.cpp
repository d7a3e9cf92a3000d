/*
 * Runs the base class's scrolling first, then forwards the drag step to an ancestor, and then
 * calls the callback, if the step has one. `drag_` remembers a drag in progress, so that
 * `WhenDisabled` can still end it for the ancestor.
 */
#include "ui/widgets/QeltScrollRect.h"

#include "engine/ui/pointer/UiEvents.h"

namespace Qelt::UI {

REGISTER_TYPE(QeltScrollRect);

void QeltScrollRect::Describe(Fields& fields) {
    ScrollArea::Describe(fields);
    fields.Field("handleDrag", &QeltScrollRect::handleDrag);
}

void QeltScrollRect::WhenDragBegan(const PointerEvent& event) {
    ScrollArea::WhenDragBegan(event);
    drag_ = event;
    ForwardToParent(&DragHandler::WhenDragBegan, event);
}

void QeltScrollRect::WhenDragged(const PointerEvent& event) {
    ScrollArea::WhenDragged(event);
    // After a second finger has taken over, moves of the first one leave `drag_` alone.
    if (drag_ && drag_->pointerId == event.pointerId) drag_ = event;
    ForwardToParent(&DragHandler::WhenDragged, event);
    onDrag(event);
}

void QeltScrollRect::WhenDragEnded(const PointerEvent& event) {
    ScrollArea::WhenDragEnded(event);
    if (drag_ && drag_->pointerId == event.pointerId) drag_.reset();
    ForwardToParent(&DragHandler::WhenDragEnded, event);
    onEndDrag(event);
}

// Inactive objects do not receive the end of a drag.
void QeltScrollRect::WhenDisabled() {
    ScrollArea::WhenDisabled();
    // `drag_` is emptied before the event goes out, so disabling again sends no second end.
    // `onEndDrag` is not called here.
    if (const auto drag = std::exchange(drag_, std::nullopt)) ForwardToParent(&DragHandler::WhenDragEnded, *drag);
}

void QeltScrollRect::ForwardToParent(void (DragHandler::*step)(const PointerEvent&), const PointerEvent& event) {
    // The search must start at the parent, because this object handles drags itself and would be
    // found first.
    if (!handleDrag) UiEvents::SendUpwards(Owner().Parent(), step, event);
}

}  // namespace Qelt::UI
