/*
 * Turns the centre line that a subclass supplies into a ribbon and into bounds. Both start from
 * `CollectPath`, whose points go into one buffer that is cleared and refilled at each request, so
 * a caller must finish with the points before anything asks for a path again.
 */
#include "engine/particles/Band.h"

#include "base/Immortal.h"
#include "engine/maths/MathsFields.h"
#include "engine/particles/Brush.h"
#include "engine/scene/SceneObject.h"

void Band::Describe(Fields& fields) {
    FacingRenderer::Describe(fields);
    fields.Field("sprite", &Band::sprite);
    fields.Field("width", &Band::width);
    fields.Field("color", &Band::color);
    fields.Field("endWidth", &Band::endWidth);
    fields.Field("endColor", &Band::endColor);
}

Bounds Band::WorldBounds() const {
    const std::vector<PathPoint>& path = Path();
    Bounds bounds{path.empty() ? Owner().Position() : path.front().position, {}};
    for (const PathPoint& pathPoint : path) bounds.Include(pathPoint.position);
    // The box grows by the widest width, half of it on each side: widths of 1 and 3 with a unit
    // length of 2 add 6, which is 3 per side.
    bounds.size += Vector3::One() * (std::max(width, endWidth.value_or(width)) * UnitLength());
    return bounds;
}

// Returns a buffer that all bands share, to avoid allocations. Valid until the next call.
const std::vector<Band::PathPoint>& Band::Path() const {
    static Immortal<std::vector<PathPoint>> scratch;
    std::vector<PathPoint>& path = *scratch;
    path.clear();
    CollectPath(path);
    return path;
}

void Band::Paint(Brush& brush) const {
    static Immortal<std::vector<RibbonPoint>> scratch;
    std::vector<RibbonPoint>& points = *scratch;
    points.clear();
    const float unit = UnitLength();
    for (const auto& [position, along] : Path()) {
        points.push_back({position, Maths::Lerp(width, endWidth.value_or(width), along) * unit,
                          Lerp(color, endColor.value_or(color), along), along});
    }
    brush.DrawRibbon(sprite, points);
}
