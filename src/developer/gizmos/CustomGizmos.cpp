/*
 * Builds the circle's mesh at the first call and returns the same one afterwards.
 */
#include "developer/gizmos/CustomGizmos.h"

#include <cmath>

namespace Qelt::Map {

Ref<Mesh> CustomGizmos::CreateCircleMesh() {
    constexpr uint32_t kPoints = 16;
    static constinit Ref<Mesh> circle;
    if (circle) return circle;
    std::vector<Vertex> points;
    std::vector<uint32_t> lineEnds;
    for (uint32_t point = 0; point < kPoints; ++point) {
        const float angle = 360.0f / kPoints * point * Maths::kDegreesToRadians;
        points.push_back({{std::cos(angle), 0, std::sin(angle)}});
        // Joins each point to the next. The modulo closes the circle with the pair 15 and 0;
        // without it, the index 16 would refer to no point.
        lineEnds.insert(lineEnds.end(), {point, (point + 1) % kPoints});
    }
    circle = Mesh::Create("Circle");
    circle->SetVertices(std::move(points));
    circle->SetIndices(std::move(lineEnds), Topology::Lines);
    return circle;
}

}  // namespace Qelt::Map
