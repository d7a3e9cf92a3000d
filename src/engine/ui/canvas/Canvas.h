#pragma once

#include <vector>

#include "engine/graphics/Drawable.h"
#include "engine/ui/canvas/CanvasPicture.h"

/// A `Screen` canvas covers the view of its camera. A `World` canvas is an object in the scene, drawn by every camera
/// that sees its layer.
DESCRIBED_ENUM(CanvasSpace, Screen, World);

/// Draws the graphics on its object and on all objects below, in tree order. The list of meshes is cached until
/// something changes.
///
/// The outermost canvas determines the camera and the scale. An inner canvas is normally drawn as a part of the canvas
/// around it. An inner canvas that overrides the sorting is drawn separately: its own `sortingOrder` determines what is
/// in front, also for pointer hits, and the masks around it do not apply.
class Canvas : public Drawable {
public:
    static void Describe(Fields& fields);

    /// Returns the outermost canvas at or above `object`, or null.
    static Ref<Canvas> Around(SceneObject& object);
    /// Call this when the appearance of `object` changes. Changes of positions and of the tree are detected
    /// automatically.
    static void MarkChanged(SceneObject& object);
    /// Returns whether the canvas that draws the parent also draws `child`. False if `child` is inactive or has a
    /// canvas that is disabled or overrides the sorting.
    static bool DrawsChild(SceneObject& child);
    /// Returns the canvases in tree order.
    static const std::vector<Ref<Canvas>>& AllEnabled();
    static void FitAll();

    CanvasSpace space = CanvasSpace::Screen;
    int sortingOrder = 0;
    /// The distance between the camera and a `Screen` canvas.
    float cameraDistance = 100;

    /// Returns the camera of the outermost canvas. If it has none, returns the UI camera, which may be null. Without a
    /// camera, one world unit is one pixel.
    Ref<Camera> GetCamera();
    void SetCamera(Ref<Camera> camera);

    bool OverridesSorting() const { return overrideSorting_; }
    void SetOverrideSorting(bool overrides);
    bool IsOutermost();
    /// True if the canvas is not drawn as a part of another canvas, because it is the outermost canvas or overrides the
    /// sorting. False if a canvas above it is disabled.
    bool IsDrawnSeparately();

    uint64_t Revision() const { return revision_; }

    /// The number of screen pixels per unit of a `Screen` canvas.
    float ScaleFactor();
    /// Fits the size, scale and position of the canvas to its camera. Called automatically in every frame. Does nothing
    /// for a `World` or an inner canvas, and while the screen has no area.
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
    void PlaceBeforeCamera(const Ref<Camera>& camera, float height);

    Ref<Camera> camera_;
    bool overrideSorting_ = false;

    float scaleFactor_ = 1;
    /// Used only on the outermost canvas. Counts the calls of `MarkChanged` and the changes of the scale factor.
    uint64_t revision_ = 0;
    CanvasPicture picture_;
};
