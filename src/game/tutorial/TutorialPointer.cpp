/*
 * Puts the object at the centre of a target rect plus an offset, when the target is set and again
 * late in each frame, and writes the position only if it changed.
 */
#include "game/tutorial/TutorialPointer.h"

#include "engine/scene/SceneObject.h"
#include "engine/ui/UiRect.h"

REGISTER_TYPE(TutorialPointer);

void TutorialPointer::Describe(Fields& fields) { fields.Field("offset", &TutorialPointer::offset_); }

void TutorialPointer::PointAt(Ref<SceneObject> target) {
    target_ = target ? target->GetComponent<UiRect>() : nullptr;
    Follow();
}

void TutorialPointer::Follow() {
    if (!target_) return;
    const Vector2 place = target_->ExtentIn(*Owner().Parent()).Center() + offset_;
    const Vector3 position{place.x, place.y, 0};
    if (Owner().LocalPosition() != position) Owner().SetLocalPosition(position);
}
