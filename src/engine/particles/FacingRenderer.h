#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

class Canvas;

/// Base of flat things that turn towards the camera: particles, trails, ribbons and billboards. Sizes are in the
/// object's units, so they are scaled with it.
///
/// If the object is below a canvas in the tree, it is part of the UI: the cameras that draw the canvas also draw the
/// object, after the canvas and with the higher of the two sorting orders. The object's layer is then ignored. Canvas
/// groups and rect masks apply to it.
class FacingRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    /// If true, the effect keeps running while the game is paused.
    bool unscaled = false;

    std::optional<DrawOrder> OrderFor(const Camera& camera) final;
    void Draw(const Camera& camera, DrawList& list) final;

    void WhenEnabled() override;
    void WhenParentChanged() override { canvas_.reset(); }

protected:
    class Brush;

    virtual bool HasSomethingToDraw() const = 0;
    virtual void Paint(Brush& brush) const = 0;

    float FrameTime() const;
    /// The length of one of the object's units in world units.
    float UnitLength() const;

private:
    Ref<Canvas> CanvasAround();

    /// The nearest canvas above this object in the tree, cached at the first use.
    std::optional<Ref<Canvas>> canvas_;
};
