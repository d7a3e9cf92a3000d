#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class UiRect;

/// Keeps its object at the distance `offset_` from the centre of another rect, also when that rect moves or the screen
/// size changes.
class TutorialPointer final : public Component {
public:
    static void Describe(Fields& fields);

    /// With a null target, the object keeps its position.
    void PointAt(Ref<SceneObject> target);

private:
    void LateInFrame() override { Follow(); }
    void Follow();

    /// Distance from the target's centre, in units of the object's parent.
    Vector2 offset_;
    Ref<UiRect> target_;
};
