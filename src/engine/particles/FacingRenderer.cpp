/*
 * Decides when a flat effect is drawn and prepares the brush with which the subclass paints it.
 * `OrderFor` and `Draw` both depend on `CanvasAround`: outside a canvas the renderer is ordered by
 * its position, inside one it follows the canvas that determines the sorting and takes on masks
 * and group alpha. The canvas found is cached until the component is enabled again or its parent
 * changes.
 */
#include "engine/particles/FacingRenderer.h"

#include "engine/graphics/Camera.h"
#include "engine/loop/Time.h"
#include "engine/particles/Brush.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/Canvas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/RectMask.h"

namespace {

/// The canvas that determines the drawing order of content in `inner`.
Ref<Canvas> SortingCanvas(Ref<Canvas> inner) {
    while (inner->Enabled() && !inner->OverridesSorting() && !inner->IsOutermost()) {
        // The search starts at the parent because `GetComponentAbove` also considers the object
        // itself and would return the same canvas again.
        inner = inner->Owner().Parent()->GetComponentAbove<Canvas>();
    }
    return inner;
}

std::optional<Rect> ClipBetween(Ref<SceneObject> object, const Canvas& canvas) {
    std::optional<Rect> clip;
    for (; object; object = object->Parent()) {
        if (RectMask* mask = FindEnabled<RectMask>(*object)) {
            const Rect area = mask->GetRect().WorldExtent();
            clip = clip ? clip->Intersection(area) : area;
        }
        // Checked after the mask, so that a mask on the canvas's own object still clips.
        if (object.Get() == &canvas.Owner()) break;
    }
    return clip;
}

}  // namespace

void FacingRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields.Field("unscaled", &FacingRenderer::unscaled);
}

std::optional<DrawOrder> FacingRenderer::OrderFor(const Camera& camera) {
    if (!HasSomethingToDraw()) return std::nullopt;
    const Ref<Canvas> around = CanvasAround();
    if (!around) return OrderAt(Owner().Position(), camera);

    const Ref<Canvas> canvas = SortingCanvas(around);
    std::optional<DrawOrder> order = canvas->IsRunning() ? canvas->OrderFor(camera) : std::nullopt;
    if (order) {
        // With 5 on the canvas, a renderer's own 3 becomes 5, while 8 stays 8.
        order->sortingOrder = std::max(order->sortingOrder, sortingOrder);
        order->rank = InstanceId();
    }
    return order;
}

DrawOrder FacingRenderer::OrderForMaterial(size_t index, const DrawOrder& whole) {
    return CanvasAround() ? whole : Renderer::OrderForMaterial(index, whole);
}

void FacingRenderer::Draw(const Camera& camera, DrawList& list) {
    DrawState state = StateWith(nullptr);
    float alpha = 1;
    if (const Ref<Canvas> around = CanvasAround()) {
        state.clip = ClipBetween(Owner(), *SortingCanvas(around));
        alpha = CanvasGroup::EffectAt(Owner()).alpha;
    }
    if (alpha <= 0) return;
    Brush brush(camera, list, std::move(state), alpha);
    Paint(brush);
}

void FacingRenderer::WhenEnabled() {
    Renderer::WhenEnabled();
    canvas_.reset();
}

float FacingRenderer::FrameTime() const { return unscaled ? Time::UnscaledDelta() : Time::Delta(); }

float FacingRenderer::UnitLength() const { return Owner().LocalToWorld().columns[0].XYZ().Length(); }

Ref<Canvas> FacingRenderer::CanvasAround() {
    // A search without a result is cached too, as an empty reference, so a renderer outside a
    // canvas does not climb the tree at each call.
    if (!canvas_) canvas_ = Owner().GetComponentAbove<Canvas>();
    return *canvas_;
}
