#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class StateAnimator;

/// Passes the directions in which a vehicle moves and fires to its animators. The animator of the child "base" gets the
/// parameters "move_dir_x" and "move_dir_z", and the animator of the child "gun" gets "fire_dir_x" and "fire_dir_z". If
/// the object itself has an animator, that animator gets all four parameters instead.
class ActorMotion : public Component {
public:
    /// Does nothing if the base has no animator.
    void SetMoveDirection(float x, float z);
    /// Does nothing if the gun has no animator.
    void SetFireDirection(float x, float z);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    Ref<StateAnimator> baseAnimator_;
    Ref<StateAnimator> gunAnimator_;
    Vector2 moveDirection_{0, 1};
    Vector2 fireDirection_{0, 1};
};
