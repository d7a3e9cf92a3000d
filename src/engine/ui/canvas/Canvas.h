#pragma once

#include <vector>

#include "engine/graphics/Drawable.h"
#include "engine/ui/canvas/CanvasPicture.h"

/// `Screen`: covers the view of its camera. `World`: stands where it is put, for every camera that sees its layer.
DESCRIBED_ENUM(CanvasSpace, Screen, World);

/// Draws the graphics below it in tree order, from a list that is put together again only after a change.
///
/// The outermost canvas decides camera and scale. One inside it is a plain part of it unless it overrides the sorting:
/// then it is drawn and hit in its own order, outside of all masks around it.
class Canvas : public Drawable {
public:
    static void Describe(Fields& fields);

    /// The outermost canvas at or above `object`, or empty.
    static Ref<Canvas> Around(SceneObject& object);
    /// Something at `object` looks different now. Moves and changes of the tree are noticed without this.
    static void MarkChanged(SceneObject& object);
    /// Whether a walk through a canvas goes on into this child: not when it is inactive, hidden by a disabled canvas
    /// or a canvas that sorts by itself.
    static bool ContinuesAt(SceneObject& child);
    /// In tree order.
    static const std::vector<Ref<Canvas>>& AllEnabled();
    static void FitAll();

    CanvasSpace space = CanvasSpace::Screen;
    int sortingOrder = 0;
    /// How far in front of the camera a screen canvas stands.
    float cameraDistance = 100;

    /// The outermost canvas's camera, or else the UI camera. With neither, one world unit is one pixel.
    Ref<Camera> GetCamera();
    void SetCamera(Ref<Camera> camera);

    bool OverridesSorting() const { return overrideSorting_; }
    void SetOverrideSorting(bool overrides);
    bool IsOutermost();
    /// Whether it is drawn and hit in its own order: it is the outermost one or overrides the sorting, and no disabled
    /// canvas around it hides it.
    bool ShowsByItself();

    uint64_t Revision() const { return revision_; }

    /// Screen pixels to one unit of the canvas.
    float ScaleFactor();
    /// Takes size, scale and place from the camera now; every frame does so too. A screen without area changes nothing.
    void Fit();

    void AddRequiredComponents(SceneObject& owner) override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;

private:
    Canvas& Outermost();
    void SetScaleFactor(float factor);
    void Stand(const Ref<Camera>& camera, float height);

    Ref<Camera> camera_;
    bool overrideSorting_ = false;

    float scaleFactor_ = 1;
    /// Of the outermost canvas: counts the marked changes below it.
    uint64_t revision_ = 0;
    CanvasPicture picture_;
};
