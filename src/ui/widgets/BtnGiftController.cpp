/*
 * Looks up the arrow once, in the first frame, and turns it at each click.
 */
#include "ui/widgets/BtnGiftController.h"

#include "engine/scene/Scenes.h"
#include "engine/ui/controls/Button.h"

REGISTER_TYPE(BtnGiftController);

void BtnGiftController::FirstFrame() {
    arrow_ = Scenes::Find("IconArrow");
    Owner().GetComponent<Button>()->onClick.Add(Bind(this, &BtnGiftController::FlipArrow));
}

void BtnGiftController::FlipArrow() {
    // Turns add up, so a second click restores the first direction.
    arrow_->SetLocalRotation(arrow_->LocalRotation() * Quaternion::Euler({0, 0, 180}));
}
