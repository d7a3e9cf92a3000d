#pragma once

#include "engine/particles/FacingRenderer.h"

/// One sprite that faces the camera however its object is turned: an arrow, a thrown axe, a glow.
class Billboard : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();
    /// The sprite's width.
    float size = 1;
    /// The sprite's right side points where the object's forward axis is seen to point.
    bool pointsForward = false;
    /// Degrees a second, counterclockwise.
    float spin = 0;

    Bounds WorldBounds() const override;
    void LateInFrame() override;

private:
    bool HasSomethingToDraw() const override { return sprite && color.a > 0; }
    void Paint(Brush& brush) const override;

    float turn_ = 0;
};
