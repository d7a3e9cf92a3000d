#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Sprite.h"

class Canvas;

/// Flat things that turn towards whichever camera draws them: particles, trails, ribbons and billboards. Their sizes
/// are in the units of their object, and grow with it.
///
/// Below a canvas they belong to it, whatever their layer: its camera draws them right after it (or later, with a
/// higher sorting order than the canvas's), canvas groups fade them and rect masks cut them.
class FacingRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    /// Goes on while the game is paused.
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
    /// World units to one unit of the object.
    float UnitLength() const;

private:
    Ref<Canvas> CanvasAround();

    /// Looked up when it is first needed, so that what is never drawn never asks.
    std::optional<Ref<Canvas>> canvas_;
};
