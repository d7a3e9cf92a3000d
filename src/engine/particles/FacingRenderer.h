#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

class Canvas;

/// Base of particles, trails, ribbons and billboards, which are flat and usually face the camera. Sizes are in the
/// object's units, so they change with the object's scale.
///
/// If the object or an object above it has a canvas, the renderer is part of the UI. The cameras that draw the canvas
/// then also draw the renderer, after the canvas. The object's layer is ignored. The sorting order is at least that of
/// the canvas. Canvas groups and rect masks apply to the renderer.
class FacingRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    /// If true, the effect ignores `Time::Scale`.
    bool unscaled = false;

    std::optional<DrawOrder> OrderFor(const Camera& camera) final;
    DrawOrder OrderForMaterial(size_t index, const DrawOrder& whole) final;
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

    /// The nearest canvas on this object or above it in the tree, cached at the first use.
    std::optional<Ref<Canvas>> canvas_;
};
