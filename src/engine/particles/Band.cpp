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
    const std::vector<Station>& stations = Stations();
    Bounds bounds{stations.empty() ? Owner().Position() : stations.front().position, {}};
    for (const Station& station : stations) bounds.Include(station.position);
    bounds.size += Vector3::One() * (std::max(width, endWidth.value_or(width)) * UnitLength());
    return bounds;
}

// All bands share the two static buffers in this file, so that drawing needs no allocation.
const std::vector<Band::Station>& Band::Stations() const {
    static Immortal<std::vector<Station>> scratch;
    std::vector<Station>& stations = *scratch;
    stations.clear();
    ListStations(stations);
    return stations;
}

void Band::Paint(Brush& brush) const {
    static Immortal<std::vector<RibbonPoint>> scratch;
    std::vector<RibbonPoint>& points = *scratch;
    points.clear();
    const float unit = UnitLength();
    for (const auto& [position, along] : Stations()) {
        points.push_back({position, Maths::Lerp(width, endWidth.value_or(width), along) * unit,
                          Lerp(color, endColor.value_or(color), along), along});
    }
    brush.Stroke(sprite, points);
}
