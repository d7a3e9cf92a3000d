#include "engine/ui/graphics/StencilMask.h"

#include "engine/ui/canvas/Canvas.h"

REGISTER_TYPE(StencilMask);

void StencilMask::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("showGraphic", &StencilMask::showGraphic_);
}

void StencilMask::SetShowGraphic(bool show) {
    showGraphic_ = show;
    Canvas::MarkChanged(Owner());
}

bool StencilMask::AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) {
    return GetRect().Contains(screenPoint, camera);
}
