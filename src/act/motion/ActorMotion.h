#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class StateAnimator;

/// Tells the animators of a vehicle where it drives and where it aims: "move_dir_x" and "move_dir_z" go to that of the
/// child "base", "fire_dir_x" and "fire_dir_z" to that of the child "gun". One on the object itself serves as both.
class ActorMotion : public Component {
public:
    /// Does nothing without an animator of the base.
    void SetMoveDirection(float x, float z);
    /// Does nothing without an animator of the gun.
    void SetFireDirection(float x, float z);

private:
    void WhenCreated() override;
    void WhenEnabled() override;

    Ref<StateAnimator> baseAnimator_;
    Ref<StateAnimator> gunAnimator_;
    Vector2 moveDirection_{0, 1};
    Vector2 fireDirection_{0, 1};
};
