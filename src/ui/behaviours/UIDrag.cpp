/*
 * Passes the drag of one pointer on to three handlers. `drag_` is set from the start to the end of
 * a drag, and while it is set, events of other pointers are ignored.
 */
#include "ui/behaviours/UIDrag.h"

REGISTER_TYPE(UIDrag);

void UIDrag::Init(Handler dragStartCallBack, Handler dragCallBack, Handler dragEndCallBack, int id) {
    if (dragStartCallBack) onStart_ = std::move(dragStartCallBack);
    if (dragCallBack) onDrag_ = std::move(dragCallBack);
    if (dragEndCallBack) onEnd_ = std::move(dragEndCallBack);
    armyId = id;
}

void UIDrag::WhenDragBegan(const PointerEvent& event) {
    if (drag_) return;
    drag_ = event;
    onStart_(Owner(), event);
}

void UIDrag::WhenDragged(const PointerEvent& event) {
    if (!drag_ || drag_->pointerId != event.pointerId) return;
    drag_ = event;
    onDrag_(Owner(), event);
}

void UIDrag::WhenDragEnded(const PointerEvent& event) {
    if (!drag_ || drag_->pointerId != event.pointerId) return;
    // Cleared before the handler runs, so that a handler that deactivates the object does not
    // cause a second report.
    drag_.reset();
    onEnd_(Owner(), event);
}

void UIDrag::WhenDisabled() {
    // Passes a copy, because `WhenDragEnded` resets `drag_` while it still uses its parameter.
    if (drag_) WhenDragEnded(PointerEvent(*drag_));
}
