#pragma once

#include "engine/scene/Component.h"

class UiRect;

/// Turns and stretches a UI arrow, so that it reaches the edge of a round target. The arrow's anchored position must be
/// (0, 0).
class ArrowController final : public Component {
public:
    static void Describe(Fields& fields);
    /// Returns the angle of the direction (x, y), in radians, counter-clockwise from straight up. If `y` is 0, returns
    /// pi / 2 for both left and right.
    static float GetAngleInY(float x, float y);

    void SetArrowPosition();

    /// The target's parent must have a `UiRect` too.
    Ref<UiRect> target;
    float radius = 0;

private:
    void EachFrame() override { SetArrowPosition(); }
};
