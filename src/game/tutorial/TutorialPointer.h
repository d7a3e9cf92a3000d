#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class UiRect;

/// Keeps its object at the distance `offset_` from the centre of another rect, even if that rect moves or the screen
/// size changes.
class TutorialPointer final : public Component {
public:
    static void Describe(Fields& fields);

    /// With a null target, the object keeps its position.
    void PointAt(Ref<SceneObject> target);

private:
    void LateInFrame() override { Follow(); }
    void Follow();

    /// In the coordinates of the object's parent.
    Vector2 offset_;
    Ref<UiRect> target_;
};
