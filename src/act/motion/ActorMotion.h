#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class StateAnimator;

/// Passes the directions of a vehicle to its animators, as the parameters "move_dir_x" and "move_dir_z" of the child
/// "base", and "fire_dir_x" and "fire_dir_z" of the child "gun". If the object itself has an animator, that animator
/// gets all four parameters instead.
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
