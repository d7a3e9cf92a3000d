#pragma once

#include "engine/scene/Component.h"

class UiRect;

/// An arrow on a UI rect that turns towards a round target and stretches to reach its edge.
class ArrowController final : public Component {
public:
    static void Describe(Fields& fields);
    /// In radians, anticlockwise from straight up. Both level directions give a quarter turn.
    static float GetAngleInY(float x, float y);

    void SetArrowPosition();

    /// Its parent is a UI rect too.
    Ref<UiRect> target;
    float radius = 0;

private:
    void EachFrame() override { SetArrowPosition(); }
};
