/*
 * Holds the animation state and facing of a unit and passes them to its `AutoAnimator`. The
 * setters lead to `UpdateAnim`, which brings the forward vector, the mirroring and the selected
 * frames into line. In the other direction, the animator's end callback tells the unit's state
 * machine that an attack is complete.
 */
#include "battle/animation/SpriteAnimComp.h"

#include "base/SetIfNew.h"
#include "battle/animation/AnimUtils.h"
#include "battle/animation/AutoAnimator.h"
#include "battle/animation/DirUtils.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "engine/scene/SceneObject.h"

void SpriteAnimComp::Init(Ref<AutoAnimator> anim) {
    // The animator may be null. The setters then still store state and facing, but nothing is
    // shown.
    anim_ = anim;
    if (anim) anim->OnAnimSpriteReachEnd(Bind(this, &SpriteAnimComp::OnFramesEnd));
}

void SpriteAnimComp::OnFramesEnd() {
    // Other states simply loop, so the end of their frames is no event.
    if (animState_ != SpriteAnimStateEnum::ANIM_ATTACK || actor.Data->IsOfIdleBattle()) return;
    actor.StateComp().Fsm().DispatchEvent(StateConfig::EVENT_FSM_ATTACK_COMPLETE);
}

void SpriteAnimComp::SetAnimState(SpriteAnimStateEnum state) {
    if (SetIfNew(animState_, state)) UpdateAnim();
}

void SpriteAnimComp::SetAnimDirection(SpriteDirectionEnum direction) {
    if (SetIfNew(animDirection_, direction)) UpdateAnim();
}

// Passing the actor lets `GetDirNew` choose the camera of the battle the unit belongs to.
void SpriteAnimComp::Face(Vector3 point) { SetAnimDirection(DirUtils::GetDirNew(point, actor.WorldPos(), actor)); }

void SpriteAnimComp::UpdateAnim() {
    // On an early return the new state and facing stay stored, while `forward_`, the scale and the
    // running animation remain as they were. A state without frames, such as dying, therefore
    // leaves the previous animation playing.
    if (!anim_ || !anim_->Enabled() || !anim_->HasState(animState_, animDirection_)) return;
    UpdateDir(animDirection_);
    anim_->Owner().SetLocalScale(AnimUtils::GetSpriteAnimInfo(animState_, animDirection_).scale);
    anim_->SwitchState(animState_, animDirection_);
}

void SpriteAnimComp::SetAnimRotation(Vector3 eulerAngles) {
    if (anim_) anim_->Owner().SetLocalEulerAngles(eulerAngles);
}

void SpriteAnimComp::SetSeenFromAbove(bool fromAbove) {
    using Game::Config::GameConfig;
    constexpr float kSizeFromAbove = 0.8f;
    SetAnimRotation(fromAbove ? GameConfig::MAIN_CAMERA_FORMATION_EULER : GameConfig::MAIN_CAMERA_DEFAULT_EULER);
    // Scale the parent, so that the shadow shrinks too. The scale of `anim_` itself is set by `UpdateAnim`, which
    // mirrors the picture.
    if (anim_) anim_->Owner().Parent()->SetLocalScale(Vector3::One() * (fromAbove ? kSizeFromAbove : 1));
}

void SpriteAnimComp::UpdateDir(SpriteDirectionEnum animDirection) {
    // Close to the sine of 45 degrees, so the slanted vectors are about 0.99 long.
    constexpr float kSlant = 0.7f;
    // In the order of the enumeration from 1, in steps of 45 degrees from +z by way of -x.
    constexpr std::array<Vector3, kAllSpriteDirections.size()> kForwards{{{0, 0, 1},
                                                                          {-kSlant, 0, kSlant},
                                                                          {-1, 0, 0},
                                                                          {-kSlant, 0, -kSlant},
                                                                          {0, 0, -1},
                                                                          {kSlant, 0, -kSlant},
                                                                          {1, 0, 0},
                                                                          {kSlant, 0, kSlant}}};
    // The value 0 wraps to a huge index, fails the check and leaves `forward_` unchanged.
    const size_t index = static_cast<size_t>(animDirection) - 1;
    if (index < kForwards.size()) forward_ = kForwards[index];
}
