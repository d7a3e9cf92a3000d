#include "engine/graphics/SpriteRenderer.h"

#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(SpriteRenderer);

void SpriteRenderer::Describe(Fields& fields) {
    Renderer::Describe(fields);
    fields.Field("sprite", &SpriteRenderer::sprite);
    fields.Field("color", &SpriteRenderer::color);
    fields.Field("inCrowd", &SpriteRenderer::inCrowd);
}

Bounds SpriteRenderer::WorldBounds() const {
    const Rect area = sprite ? sprite->Bounds() : Rect();
    return Bounds{Vector3::FromXY(area.Center()), Vector3::FromXY(area.Size())}.Transformed(Owner().LocalToWorld());
}

std::optional<DrawOrder> SpriteRenderer::OrderFor(const Camera& camera) {
    return sprite && color.a > 0 ? OrderAt(Owner().Position(), camera) : std::nullopt;
}

void SpriteRenderer::Draw(const Camera&, DrawList& list) {
    const Ref<Texture> texture = sprite->GetTexture();
    if (!texture) return;
    list.AddQuads(StateWith(texture), QuadOf(sprite->Bounds(), sprite->Uv()), Owner().LocalToWorld(), color);
}
