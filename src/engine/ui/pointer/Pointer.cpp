/*
 * Turns the positions of one touch into hover, press, click, drag and drop events. A press looks
 * up separate receivers for pressing, clicking and dragging, which may be different ancestors of
 * the object that was hit. Movement updates the hovered objects and may begin a drag, which can
 * pass to a claimer and take the click away. Release and cancellation both end the press first,
 * then the drag, then the hovering.
 */
#include "engine/ui/pointer/Pointer.h"

#include "engine/ui/pointer/ColliderPicker.h"
#include "engine/ui/pointer/DragClaimer.h"
#include "engine/ui/pointer/LastClick.h"
#include "engine/ui/pointer/UiEvents.h"

namespace {

/// Returns the nearest ancestor of the dragged object that may take over the drag, or null.
Ref<SceneObject> FindDragClaimer(const PointerEvent& event) {
    return event.dragged ? UiEvents::NearestWith<DragClaimer>(event.dragged->Parent()) : nullptr;
}

}  // namespace

UiHit Pointer::TargetAt(Vector2 position) {
    const UiHit graphic = UiHits::FrontMost(position);
    return graphic.object ? graphic : ColliderPicker::HitAt(position);
}

void Pointer::Press(Vector2 position) {
    const UiHit hit = TargetAt(position);
    event_.position = event_.pressPosition = position;
    event_.pressCamera = hit.camera;
    event_.pressedOver = hit.object;
    event_.dragged = UiEvents::NearestWith<DragHandler>(hit.object);
    clickable_ = UiEvents::NearestWith<ClickHandler>(hit.object);
    pressed_ = UiEvents::NearestWith<PressHandler>(hit.object);

    Hover(hit.object);
    // A press inside the selected object keeps the selection. Any other press clears it, and
    // selecting something new is left to the handlers.
    if (UiEvents::NearestWith<SelectHandler>(hit.object) != UiEvents::Selected()) UiEvents::SelectByPointer(nullptr);
    UiEvents::Send(pressed_, &PressHandler::WhenPressed, event_);
    UiEvents::Send(event_.dragged, &DragHandler::WhenDragPossible, event_);
    // The claimer is told too, because it may become the dragged object in `BeginDrag`.
    UiEvents::Send(FindDragClaimer(event_), &DragHandler::WhenDragPossible, event_);
    if (!event_.dragged) return;
    ForEachEnabled<DragHandler>(*event_.dragged, [&](const DragHandler& handler) {
        // One handler without a threshold is enough to remove it for the whole touch.
        if (!handler.HasDragThreshold()) dragThreshold_ = 0;
    });
}

void Pointer::Move(Vector2 position) {
    event_.delta = position - std::exchange(event_.position, position);
    Hover(TargetAt(position).object);
    if (!event_.dragged || event_.delta == Vector2::Zero()) return;
    // The movement that begins the drag is also sent as its first `WhenDragged`.
    if (!event_.dragging && HasMovedEnough()) BeginDrag();
    if (event_.dragging) UiEvents::Send(event_.dragged, &DragHandler::WhenDragged, event_);
}

void Pointer::Release() {
    ReleasePressed();
    // This compares handlers, not the objects hit, so a release over another child of the same
    // button still clicks. `event_.over` comes from the last `Move`, which must therefore precede
    // the release.
    if (clickable_ && clickable_ == UiEvents::NearestWith<ClickHandler>(event_.over)) {
        if (LastClick::AcceptClick(clickable_, event_.position))
            UiEvents::Send(clickable_, &ClickHandler::WhenClicked, event_);
    } else if (event_.dragging) {
        UiEvents::SendUpwards(event_.over, &DropHandler::WhenDroppedOn, event_);
    }
    End();
}

void Pointer::Cancel() {
    ReleasePressed();
    End();
}

void Pointer::CancelPressOn(const SceneObject& object) {
    if (clickable_.Get() == &object) clickable_ = nullptr;
    // A drag that has already begun goes on, so that its handler still receives the end.
    if (event_.dragged.Get() == &object && !event_.dragging) event_.dragged = nullptr;
}

void Pointer::Hover(Ref<SceneObject> object) {
    event_.over = object;
    std::vector<Ref<SceneObject>> now;
    for (; object; object = object->Parent()) now.push_back(object);
    // If the pointer goes from one child to its sibling, their parent is in both lists and
    // receives no event.
    const std::vector<Ref<SceneObject>> before = std::exchange(hovered_, now);
    for (const Ref<SceneObject>& left : before) {
        if (std::ranges::count(now, left) == 0) UiEvents::Send(left, &HoverHandler::WhenPointerLeft, event_);
    }
    for (const Ref<SceneObject>& entered : now) {
        if (std::ranges::count(before, entered) == 0)
            UiEvents::Send(entered, &HoverHandler::WhenPointerEntered, event_);
    }
}

bool Pointer::HasMovedEnough() const { return Distance(event_.position, event_.pressPosition) >= dragThreshold_; }

void Pointer::BeginDrag() {
    const Ref<SceneObject> rival = FindDragClaimer(event_);
    // `event_.dragged` is still the original object while the claimer decides.
    if (rival && FindEnabled<DragClaimer>(*rival)->ClaimsDrag(event_)) event_.dragged = rival;
    event_.dragging = true;
    UiEvents::Send(event_.dragged, &DragHandler::WhenDragBegan, event_);
    // Cancel the click, unless the clickable object is the dragged object itself. For example, a drag that begins on a
    // button and scrolls the list around the button must not click the button.
    if (clickable_ != event_.dragged) clickable_ = nullptr;
    if (pressed_ != event_.dragged) ReleasePressed();
}

void Pointer::ReleasePressed() {
    // Clearing `pressed_` ensures that the release is sent once, even if a drag has already ended
    // the press.
    UiEvents::Send(std::exchange(pressed_, nullptr), &PressHandler::WhenReleased, event_);
}

void Pointer::End() {
    if (event_.dragging) UiEvents::Send(event_.dragged, &DragHandler::WhenDragEnded, event_);
    event_.dragging = false;
    Hover(nullptr);
}
