/*
 * Tests pointer hits by the rect alone, without reading the texture's alpha, and stores the
 * `showGraphic` setting.
 */
#include "engine/ui/graphics/StencilMask.h"

REGISTER_TYPE(StencilMask);

void StencilMask::Describe(Fields& fields) {
    UiComponent::Describe(fields);
    fields.Field("showGraphic", &StencilMask::showGraphic_);
}

bool StencilMask::AcceptsHit(Vector2 screenPoint, const Ref<Camera>& camera) {
    return GetRect().Contains(screenPoint, camera);
}
