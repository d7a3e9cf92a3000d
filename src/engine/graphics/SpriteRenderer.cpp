/*
 * Turns a sprite, a colour and the object's transform into one textured quad. OrderFor decides
 * whether a camera draws it and where in the order, and Draw then adds the quad to the list. Draw
 * needs a sprite, which OrderFor has already checked.
 */
#include "engine/graphics/SpriteRenderer.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/pipeline/CrowdPage.h"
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
    // The sprite is tested before the costlier bounds test. `!(color.a > 0)` also turns away an
    // alpha that is not a number.
    if (!camera.Sees(Owner().Layer()) || !sprite || !(color.a > 0) || !camera.MaySee(WorldBounds()))
        return std::nullopt;
    // Sorting uses the object's position, thus the pivot, not the centre of the bounds.
    return OrderAt(Owner().Position(), camera);
}

void SpriteRenderer::Draw(const Camera&, DrawList& list) {
    // Without a place on the page, the sprite's own texture is used. GetTexture has to run before
    // Uv, which is valid only afterwards.
    const std::optional<Rect> onPage = inCrowd ? CrowdPage::Current().Add(*sprite) : std::nullopt;
    const Ref<Texture> texture = onPage ? Ref<Texture>(CrowdPage::Current()) : sprite->GetTexture();
    if (!texture) return;
    list.AddQuads(StateWith(texture), QuadOf(sprite->Bounds(), onPage.value_or(sprite->Uv())), Owner().LocalToWorld(),
                  color);
}
