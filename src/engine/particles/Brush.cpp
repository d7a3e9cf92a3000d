/*
 * Builds quads in world space from sprites and ribbon points and adds them to a draw list. The
 * screen axes come from the camera once, in the constructor. Both draw methods first call
 * `SelectTexture`, which changes the draw state that the shapes share and can cancel the drawing.
 */
#include "engine/particles/Brush.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

Vector3 FacingRenderer::Brush::Axes::Towards(float angle) const {
    const float radians = angle * Maths::kDegreesToRadians;
    return right * std::cos(radians) + up * std::sin(radians);
}

FacingRenderer::Brush::Axes FacingRenderer::Brush::Axes::Turned(float angle) const {
    return angle == 0 ? *this : Axes{Towards(angle), Towards(angle + 90)};
}

FacingRenderer::Brush::Brush(const Camera& camera, DrawList& list, DrawState state, float alpha)
    : list_(list), state_(std::move(state)), alpha_(alpha) {
    const Matrix4& placement = camera.Owner().LocalToWorld();
    // Normalizing removes the scale of the camera's object, which would otherwise change the size
    // of the shapes.
    screen_ = {placement.columns[0].XYZ().Normalized(), placement.columns[1].XYZ().Normalized()};
}

FacingRenderer::Brush::Axes FacingRenderer::Brush::ScreenAlong(Vector3 direction) const {
    const Vector2 seen = Vector2{Dot(direction, screen_.right), Dot(direction, screen_.up)}.Normalized();
    if (seen == Vector2()) return screen_;
    // `up` stays a quarter turn ahead of `right`: for a direction seen as (0, 1), `right` becomes
    // the old `up`, and `up` the reverse of the old `right`.
    return {screen_.right * seen.x + screen_.up * seen.y, screen_.up * seen.x - screen_.right * seen.y};
}

void FacingRenderer::Brush::DrawSprite(const Ref<Sprite>& sprite, Vector3 position, const Axes& axes, Vector2 size,
                                  Color color) {
    const std::optional<Rect> uv = SelectTexture(sprite);
    if (!uv) return;
    const Rect shape = sprite ? sprite->Bounds() : Rect{-0.5f, -0.5f, 1, 1};
    if (shape.IsEmpty()) return;
    const Vector3 right = axes.right * (size.x / shape.width);
    // Dividing by the width here too keeps the sprite's proportions: bounds 2 wide and 4 high with
    // a size of (10, 10) give 10 by 20.
    const Vector3 up = axes.up * (size.y / shape.width);
    std::array<Vertex, 4> quad = QuadOf(shape, *uv, Faded(color));
    for (Vertex& corner : quad) corner.position = position + right * corner.position.x + up * corner.position.y;
    list_.AddQuads(state_, quad, Matrix4::Identity());
}

void FacingRenderer::Brush::DrawRibbon(const Ref<Sprite>& sprite, std::span<const RibbonPoint> points) {
    const std::optional<Rect> uv = SelectTexture(sprite);
    if (!uv) return;
    std::array<Vertex, 4> quad;
    for (size_t index = 0; index < points.size(); ++index) {
        const RibbonPoint& point = points[index];
        // The direction runs between the two neighbours. At either end, the point itself replaces
        // the missing neighbour.
        const Vector3 before = points[index == 0 ? 0 : index - 1].position;
        const Vector3 after = points[std::min(index + 1, points.size() - 1)].position;
        const Vector3 aside = ScreenAlong(after - before).up * (point.width / 2);
        const float u = uv->x + uv->width * point.along;
        const Color32 color = Faded(point.color);
        // The last two corners of the previous quad become the first two of this one, so adjoining
        // segments share an edge without a gap. At index 0 they are still default vertices, which
        // is why that quad is not drawn.
        quad = {quad[3], quad[2], Vertex{point.position + aside, color, {u, uv->YMax()}},
                Vertex{point.position - aside, color, {u, uv->y}}};
        if (index > 0) list_.AddQuads(state_, quad, Matrix4::Identity());
    }
}

std::optional<Rect> FacingRenderer::Brush::SelectTexture(const Ref<Sprite>& sprite) {
    state_.texture = sprite ? sprite->GetTexture() : nullptr;
    if (!sprite) return Rect{0, 0, 1, 1};
    return state_.texture ? std::optional(sprite->Uv()) : std::nullopt;
}
