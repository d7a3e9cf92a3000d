#pragma once

#include "engine/particles/FacingRenderer.h"

/// A sprite that faces the camera, for example an arrow, a thrown axe or a glow.
class Billboard : public FacingRenderer {
public:
    static void Describe(Fields& fields);

    Ref<Sprite> sprite;
    Color color = Color::White();
    /// The sprite's width, in the object's units.
    float size = 1;
    /// Turns the sprite on the screen, so that its right side points along the object's forward axis.
    bool pointsForward = false;
    /// Degrees per second, counterclockwise.
    float spin = 0;

    Bounds WorldBounds() const override;
    void LateInFrame() override;

private:
    bool HasSomethingToDraw() const override { return sprite && color.a > 0; }
    void Paint(Brush& brush) const override;

    float turn_ = 0;
};
