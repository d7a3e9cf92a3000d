/*
 * Computes the canvas scale from the ratios of screen size to reference size.
 */
#include "engine/ui/canvas/CanvasScaler.h"

REGISTER_TYPE(CanvasScaler);

void CanvasScaler::Describe(Fields& fields) {
    Component::Describe(fields);
    fields.Field("referenceSize", &CanvasScaler::referenceSize);
    fields.Field("match", &CanvasScaler::match);
    fields.Field("expand", &CanvasScaler::expand);
}

float CanvasScaler::ScaleFactorFor(Vector2 pixels) const {
    if (referenceSize.x <= 0 || referenceSize.y <= 0) return 1;
    const float byWidth = pixels.x / referenceSize.x;
    const float byHeight = pixels.y / referenceSize.y;
    if (expand) return std::min(byWidth, byHeight);
    const float weight = Maths::Clamp01(match);
    // Interpolates by powers, so that doubling and halving balance out: the ratios 2 and 0.5 with
    // `match` 0.5 give 1.
    return std::pow(byWidth, 1 - weight) * std::pow(byHeight, weight);
}
