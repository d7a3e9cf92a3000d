#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

class AutoAnimator;

/// The animation state and the facing of a unit. When either changes, the matching animation starts, if it exists.
class SpriteAnimComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    /// Sets the animator. The last frame of an attack animation also ends the unit's attack, except in the idle battle
    /// on the home screen.
    void Init(Ref<AutoAnimator> anim);
    Ref<AutoAnimator> Anim() const { return anim_; }

    SpriteAnimStateEnum AnimState() const { return animState_; }
    void SetAnimState(SpriteAnimStateEnum state);
    SpriteDirectionEnum AnimDirection() const { return animDirection_; }
    void SetAnimDirection(SpriteDirectionEnum direction);
    /// Turns the unit to a point in world space.
    void Face(Vector3 point);
    /// Starts the animation of the current state and facing, if it exists.
    void UpdateAnim();
    /// Turns the unit's picture, which is flat, towards a camera with these Euler angles.
    void SetAnimRotation(Vector3 eulerAngles);
    /// If true, turns the picture to the camera above the board and shrinks it, so that an army fits into its cell. If
    /// false, turns it to the battle camera and restores its size.
    void SetSeenFromAbove(bool fromAbove);

    /// The direction in world space in which group skills search for enemies. On the screen, this direction is 45
    /// degrees to the left of the unit's facing. For example, a unit that faces up searches towards the upper left.
    Vector3 Forward() const { return forward_; }
    Vector3 Right() const { return {forward_.z, 0, -forward_.x}; }
    void UpdateDir(SpriteDirectionEnum animDirection);

    void Dispose() override { anim_ = nullptr; }

private:
    void OnFramesEnd();

    Ref<AutoAnimator> anim_;
    SpriteAnimStateEnum animState_{};
    SpriteDirectionEnum animDirection_{};
    Vector3 forward_;
};
