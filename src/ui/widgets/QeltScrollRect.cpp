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
    ForwardToParent(&DragHandler::WhenDragBegan, event);
}

void QeltScrollRect::WhenDragged(const PointerEvent& event) {
    ScrollArea::WhenDragged(event);
    ForwardToParent(&DragHandler::WhenDragged, event);
    onDrag(event);
}

void QeltScrollRect::WhenDragEnded(const PointerEvent& event) {
    ScrollArea::WhenDragEnded(event);
    ForwardToParent(&DragHandler::WhenDragEnded, event);
    onEndDrag(event);
}

void QeltScrollRect::ForwardToParent(void (DragHandler::*step)(const PointerEvent&), const PointerEvent& event) {
    if (!handleDrag) UiEvents::SendUpwards(Owner().Parent(), step, event);
}

}  // namespace Qelt::UI
