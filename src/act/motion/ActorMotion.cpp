/*
 * Stores the move and fire directions and passes them to the animators of the children "base" and
 * "gun". The setters also work without an animator: the value is kept, and `WhenEnabled` sends it
 * again.
 */
#include "act/motion/ActorMotion.h"

#include "core/toolbox/CommonScene.h"
#include "engine/animation/StateAnimator.h"

REGISTER_TYPE(ActorMotion);

void ActorMotion::SetMoveDirection(float x, float z) {
    moveDirection_ = {x, z};
    if (!baseAnimator_) return;
    baseAnimator_->SetParameter("move_dir_x", x);
    baseAnimator_->SetParameter("move_dir_z", z);
}

void ActorMotion::SetFireDirection(float x, float z) {
    fireDirection_ = {x, z};
    if (!gunAnimator_) return;
    gunAnimator_->SetParameter("fire_dir_x", x);
    gunAnimator_->SetParameter("fire_dir_z", z);
}

void ActorMotion::WhenCreated() {
    baseAnimator_ = Qelt::Common::FindComponentInObjChild<StateAnimator>(Owner(), "base");
    gunAnimator_ = Qelt::Common::FindComponentInObjChild<StateAnimator>(Owner(), "gun", /*doCheck=*/false);
}

void ActorMotion::WhenEnabled() {
    // The stored pair holds x and z, so its `y` is the z direction.
    SetMoveDirection(moveDirection_.x, moveDirection_.y);
    SetFireDirection(fireDirection_.x, fireDirection_.y);
}
