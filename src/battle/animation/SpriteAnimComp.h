#pragma once

#include "battle/animation/SpriteAnimEnums.h"
#include "battle/units/SpriteComp.h"
#include "engine/maths/Vector3.h"

class AutoAnimator;

/// The animation state and the facing of a unit. A change of either restarts the animation.
class SpriteAnimComp final : public SpriteComp {
public:
    using SpriteComp::SpriteComp;

    /// Sets the animator. In the real battle, an attack ends with the animator's last attack frame.
    void Init(Ref<AutoAnimator> anim);
    Ref<AutoAnimator> Anim() const { return anim_; }

    SpriteAnimStateEnum AnimState() const { return animState_; }
    void SetAnimState(SpriteAnimStateEnum state);
    SpriteDirectionEnum AnimDirection() const { return animDirection_; }
    void SetAnimDirection(SpriteDirectionEnum direction);
    /// Turns the unit to a point in world space.
    void Face(Vector3 point);
    /// Shows the current state and facing, if there are frames for them.
    void UpdateAnim();
    /// Turns the flat picture to a camera with these angles.
    void SetAnimRotation(Vector3 eulerAngles);
    /// Turns the picture to the board's camera above, or to the battle's. For the board it is also smaller, so that an
    /// army fits into its cell.
    void SetSeenFromAbove(bool fromAbove);

    /// The facing as a direction on the ground, as if up on the screen were the world's z axis. In fact the battle
    /// camera is turned by 45 degrees, so a box ahead of an attacker is beside its line to the target. Skills are wide
    /// enough for that.
    Vector3 Forward() const { return forward_; }
    /// The direction to the right of `Forward`.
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
