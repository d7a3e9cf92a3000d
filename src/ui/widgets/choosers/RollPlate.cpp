#include "ui/widgets/choosers/RollPlate.h"

#include "core/log/D.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/pointer/UiEvents.h"
#include "ui/root/UIMgr.h"

namespace Qelt {

REGISTER_TYPE(RollPlate);

namespace {

constexpr float kFullTurn = 2 * Maths::kPi;

}  // namespace

void RollPlate::Describe(Fields& fields) {
    fields.Field("Buttons", &RollPlate::Buttons);
    fields.Field("views", &RollPlate::views);
    fields.Field("rollPlate", &RollPlate::rollPlate);
    fields.Field("sizeScale", &RollPlate::sizeScale);
    fields.Field("BtnHide", &RollPlate::BtnHide);
    fields.Field("slices", &RollPlate::slices);
}

void RollPlate::FirstFrame() {
    D::Assert(!views.empty(), "谁忘记拖控件了？");
    if (views.empty()) return;
    slices = std::max(slices, 1);
    currentSlice_ = shownView_ = views.size() > 1 ? 1 : 0;
    fullSizeDifference_ = views.front()->GetComponent<UiRect>()->SizeDifference();
    ResizeViews(sizeScale);

    for (int index = 0; index < std::ssize(views); ++index) {
        Buttons.at(index)->GetComponent<Button>()->onClick.Add([dial = Ref(this), index] {
            if (dial) dial->ShowView(index);
        });
    }
    Buttons.at(currentSlice_)->GetComponent<Button>()->onClick.Invoke();
    if (BtnHide) BtnHide->onClick.Add(Bind(this, &RollPlate::HideRollPlate));
}

void RollPlate::WhenEnabled() {
    ResizeViews(sizeScale);
    // If the menu was disabled during a drag, it did not receive the end of the drag, and the plate may be between two
    // slices. Rotates the plate back to the shown view.
    if (std::exchange(dragPointer_, std::nullopt) && fullSizeDifference_) ShowView(shownView_);
}

void RollPlate::ShowView(int index) {
    const Ref<SceneObject> button = Buttons.at(index);
    rollPlate->SetEulerAngles({0, 0, 360.0f / static_cast<float>(slices) * static_cast<float>(index - 1)});
    Buttons.at(shownView_)->Find("Text")->SetActive(false);
    views.at(shownView_)->SetActive(false);

    UiEvents::Select(button);
    button->Find("Text")->SetActive(true);
    button->Find("Icon")->SetRotation({});
    views.at(index)->SetActive(true);
    shownView_ = index;
}

void RollPlate::HideRollPlate() {
    ResizeViews(Vector2::One());
    Owner().SetActive(false);
}

void RollPlate::ResizeViews(Vector2 scale) {
    if (!fullSizeDifference_) return;
    for (const Ref<SceneObject>& view : views) {
        UiRect& rect = *view->GetComponent<UiRect>();
        rect.SetSizeDifference(*fullSizeDifference_);
        for (const int axis : {0, 1}) rect.SetSize(axis, rect.Size()[axis] * scale[axis]);
    }
}

float RollPlate::AngleOf(const PointerEvent& event) {
    const Vector2 arm = event.position - UIMgr::CameraOf(Owner())->WorldToScreen(Owner().Position()).XY();
    return std::atan2(arm.x, arm.y);
}

void RollPlate::WhenDragBegan(const PointerEvent& event) {
    dragPointer_ = event.pointerId;
    beginAngle_ = lastAngle_ = AngleOf(event);
}

void RollPlate::WhenDragged(const PointerEvent& event) {
    if (dragPointer_ != event.pointerId) return;
    const float angle = AngleOf(event);
    const float degrees = (std::exchange(lastAngle_, angle) - angle) * Maths::kRadiansToDegrees;
    rollPlate->SetLocalRotation(rollPlate->LocalRotation() * Quaternion::Euler({0, 0, degrees}));
}

void RollPlate::WhenDragEnded(const PointerEvent& event) {
    if (dragPointer_ != event.pointerId) return;
    dragPointer_.reset();
    if (!fullSizeDifference_) return;
    const float turns = (beginAngle_ - AngleOf(event) + kFullTurn) / kFullTurn;
    currentSlice_ = (Maths::RoundToInt(turns * static_cast<float>(slices)) + currentSlice_) % slices;
    if (currentSlice_ < std::ssize(views)) ShowView(currentSlice_);
}

}  // namespace Qelt
