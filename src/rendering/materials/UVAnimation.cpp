/*
 * Moves a material's texture offset a little in each frame. `WhenCreated` chooses the material and
 * tints it, `FirstFrame` sets the initial offset and tiling, and `EachFrame` advances `m_offset`
 * by speed times elapsed time. If `_mat` is empty, both frame methods do nothing.
 */
#include "rendering/materials/UVAnimation.h"

#include "engine/graphics/Renderer.h"
#include "engine/loop/Time.h"
#include "engine/maths/MathsFields.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(UVAnimation);

namespace {

// Keeps the offset small, so that floats stay exact; 1.02 becomes 0.02, which looks the same on a
// repeating texture. One call removes at most one texture size: 2.5 becomes 1.5.
float BackByOneTexture(float offset) { return offset > 1 ? offset - 1 : offset < -1 ? offset + 1 : offset; }

}  // namespace

void UVAnimation::Describe(Fields& fields) {
    fields.Field("pauseTimer", &UVAnimation::pauseTimer);
    fields.Field("uvDefaultTiling", &UVAnimation::uvDefaultTiling);
    fields.Field("uvDefaultOffset", &UVAnimation::uvDefaultOffset);
    fields.Field("uvOffsetSpeed", &UVAnimation::uvOffsetSpeed);
    fields.Field("matDefaultColor", &UVAnimation::matDefaultColor);
    fields.Field("matIndex", &UVAnimation::matIndex);
}

void UVAnimation::WhenCreated() {
    const Ref<Renderer> renderer = Owner().GetComponent<Renderer>();
    if (!renderer) return SetEnabled(false);
    if (!renderer->SharedMaterial()) return;
    matIndex = std::min(matIndex, static_cast<int>(renderer->MaterialCount()) - 1);
    // The default index -1 selects material 0. With two materials, an index of 5 was lowered to 1
    // above.
    _mat = &renderer->OwnMaterial(std::max(matIndex, 0));
    _mat->SetColor("_TintColor", matDefaultColor);
}

void UVAnimation::FirstFrame() {
    if (!_mat) return;
    m_offset = uvDefaultOffset;
    _mat->SetTextureOffset(Material::kMainTexture, m_offset);
    _mat->SetTextureScale(Material::kMainTexture, uvDefaultTiling);
}

void UVAnimation::EachFrame() {
    if (!_mat || (uvOffsetSpeed.x == 0 && uvOffsetSpeed.y == 0)) return;
    const Vector2 moved = m_offset + uvOffsetSpeed * (pauseTimer ? Time::Delta() : Time::UnscaledDelta());
    m_offset = {BackByOneTexture(moved.x), BackByOneTexture(moved.y)};
    _mat->SetTextureOffset(Material::kMainTexture, m_offset);
}

void UVAnimation::WhenDestroyed() { DestroyNow(_mat); }
