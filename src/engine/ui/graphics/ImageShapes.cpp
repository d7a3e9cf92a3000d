/*
 * Turns a rect, a colour and a part of a texture into triangles for sliced and partly filled
 * images. Positions and texture coordinates are derived in step, so a partial fill crops the
 * picture instead of squeezing it. Straight fills become one quad, and clock fills become a fan of
 * triangles around the centre. The result is appended to the given mesh.
 */
#include "engine/ui/graphics/ImageShapes.h"

namespace {

constexpr uint32_t kLinesPerAxis = 4;

// Returns a factor of at most 1: a border of 40 in a room of 20 gives 0.5. Negative room counts as
// 0.
float ShrinkToFit(float wanted, float room) { return wanted > room && wanted > 0 ? std::max(room, 0.0f) / wanted : 1; }

/// Returns the point where a clock hand, turned by `degrees` from twelve o'clock, meets the edge of the unit square.
/// `direction` is 1 for clockwise and -1 for counter-clockwise.
Vector2 EdgePoint(float degrees, float direction) {
    const float radians = degrees * Maths::kDegreesToRadians;
    const Vector2 hand{std::sin(radians) * direction, std::cos(radians)};
    // Dividing by twice the longer component moves the hand's end to the edge. At 45 degrees
    // clockwise, (0.71, 0.71) becomes (0.5, 0.5), which gives the corner (1, 1).
    return Vector2{0.5f, 0.5f} + hand / (2 * std::max(std::abs(hand.x), std::abs(hand.y)));
}

}  // namespace

void ImageShapes::AddSliced(UiMesh& mesh, const SpriteBorder& border, const Rect& innerUv) const {
    const float shrink = std::min(ShrinkToFit(border.left + border.right, area.width),
                                  ShrinkToFit(border.bottom + border.top, area.height));
    const Vector2 lines[] = {area.Min(), area.Min() + Vector2{border.left, border.bottom} * shrink,
                             area.Max() - Vector2{border.right, border.top} * shrink, area.Max()};
    const Vector2 uvs[] = {uv.Min(), innerUv.Min(), innerUv.Max(), uv.Max()};

    for (uint32_t row = 0; row < kLinesPerAxis; ++row) {
        for (uint32_t column = 0; column < kLinesPerAxis; ++column) {
            const uint32_t topRight =
                mesh.AddVertex({{lines[column].x, lines[row].y, 0}, color, {uvs[column].x, uvs[row].y}});
            if (row == 0 || column == 0) continue;
            // Each row adds four vertices, so the vertex one row below has an index smaller by 4.
            // The first row and column have no cell before them and only add vertices.
            const uint32_t bottomRight = topRight - kLinesPerAxis;
            mesh.AddTriangle(bottomRight - 1, topRight - 1, topRight);
            mesh.AddTriangle(topRight, bottomRight, bottomRight - 1);
        }
    }
}

void ImageShapes::AddFilled(UiMesh& mesh, FillMethod method, float amount) const {
    // Written as a negation so that NaN draws nothing either.
    if (!(amount > 0)) return;
    if (amount >= 1) return mesh.AddRect(area, color, uv);
    switch (method) {
        case FillMethod::FromLeft: return AddPart(mesh, {0, 0}, {amount, 1});
        case FillMethod::FromRight: return AddPart(mesh, {1 - amount, 0}, {1, 1});
        case FillMethod::FromBottom: return AddPart(mesh, {0, 0}, {1, amount});
        case FillMethod::FromTop: return AddPart(mesh, {0, 1 - amount}, {1, 1});
        case FillMethod::Clockwise: return AddSector(mesh, amount * 360, 1);
        case FillMethod::CounterClockwise: return AddSector(mesh, amount * 360, -1);
    }
}

void ImageShapes::AddPart(UiMesh& mesh, Vector2 from, Vector2 to) const {
    mesh.AddRect(Rect::FromMinMax(area.PointAt(from), area.PointAt(to)), color,
                 Rect::FromMinMax(uv.PointAt(from), uv.PointAt(to)));
}

void ImageShapes::AddSector(UiMesh& mesh, float degrees, float direction) const {
    const auto add = [&](Vector2 at) {
        return mesh.AddVertex({Vector3::FromXY(area.PointAt(at)), color, uv.PointAt(at)});
    };
    const uint32_t center = add({0.5f, 0.5f});
    // Joins each tip to the vertex added just before it, so the point at twelve o'clock must be
    // added first and nothing else in between.
    const auto sweepTo = [&](float angle) {
        const uint32_t tip = add(EdgePoint(angle, direction));
        mesh.AddTriangle(center, tip - 1, tip);
    };
    add(EdgePoint(0, direction));
    // The fan needs a tip at each corner it passes, or a triangle would cut that corner off. For
    // 120 degrees, the tips are at 45 and 120.
    for (float corner = 45; corner < degrees; corner += 90) sweepTo(corner);
    sweepTo(degrees);
}
