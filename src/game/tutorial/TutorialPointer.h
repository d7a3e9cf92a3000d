#pragma once

#include "engine/maths/Vector2.h"
#include "engine/scene/Component.h"

class UiRect;

/// Keeps its object at the middle of another rect, however that moves and whatever shape the screen takes.
class TutorialPointer final : public Component {
public:
    static void Describe(Fields& fields);

    /// Without a target the object stays where it is put.
    void PointAt(Ref<SceneObject> target);

private:
    void LateInFrame() override { Follow(); }
    void Follow();

    /// In the units of the object's parent.
    Vector2 offset_;
    Ref<UiRect> target_;
};
