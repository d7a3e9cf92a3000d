#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

class AutoAnimator;

/// What a unit is seen doing, and which way it faces. A change of either begins its frames anew.
class SpriteAnimComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    /// From now on the end of the attack frames ends the attack, but not in the idle battle.
    void Init(Ref<AutoAnimator> anim);
    Ref<AutoAnimator> Anim() const { return anim_; }

    SpriteAnimStateEnum AnimState() const { return animState_; }
    void SetAnimState(SpriteAnimStateEnum state);
    SpriteDirectionEnum AnimDirection() const { return animDirection_; }
    void SetAnimDirection(SpriteDirectionEnum direction);
    /// Turns the unit to a point of the world, as its camera sees the two.
    void Face(Vector3 point);
    /// Applies state and facing, if there are frames for them.
    void UpdateAnim();
    /// Turns the picture, which is flat, to a camera of these angles.
    void SetAnimRotation(Vector3 eulerAngles);
    /// Turns the picture to the board's camera or to the battle's. From above it is smaller, so that an army keeps to
    /// its cell.
    void SetSeenFromAbove(bool fromAbove);

    /// The facing on the ground, as if the screen's up were the world's z. The battle camera is turned by 45 degrees,
    /// so the box ahead of an attacker lies beside his line of sight; skills are made wide enough for that.
    Vector3 Forward() const { return forward_; }
    /// To the right of `Forward`.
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
