#pragma once

#include "engine/scene/Component.h"

class UiRect;

/// An arrow on a UI rect that turns towards a round target and stretches to reach its edge.
class ArrowController final : public Component {
public:
    static void Describe(Fields& fields);
    /// Returns the angle of the direction (x, y), in radians, counter-clockwise from straight up. If `y` is 0, returns
    /// pi / 2 for both left and right.
    static float GetAngleInY(float x, float y);

    void SetArrowPosition();

    /// Its parent must have a `UiRect` too.
    Ref<UiRect> target;
    float radius = 0;

private:
    void EachFrame() override { SetArrowPosition(); }
};
