/*
 * Follows the main camera: LateInFrame picks it, and its BeforeDraw event then runs DrawMask.
 * DrawMask renders the casting sprites through a disabled helper camera into mask_, and Draw
 * stretches that mask over the same camera's view. Mask, material and helper camera are created on
 * first use and destroyed in WhenDisabled.
 */
#include "engine/graphics/GroundShadows.h"

#include "engine/graphics/Graphics.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(GroundShadows);

namespace {

/// The size of the shadow mask relative to the view, for soft shadows. Stretching the small mask over the view blurs
/// the shadows.
constexpr float kSoftMaskScale = 0.25f;

// Forward().y is the cosine of the angle to the vertical, so sprites within about 11 degrees of
// lying flat are left out.
bool CastsGroundShadow(const Renderer& renderer) {
    constexpr float kFlat = 0.98f;
    return renderer.castsShadow && dynamic_cast<const SpriteRenderer*>(&renderer) &&
           std::abs(renderer.Owner().Forward().y) < kFlat;
}

}  // namespace

// The helper camera is not watched_, so the mask is never drawn into itself.
std::optional<DrawOrder> GroundShadows::OrderFor(const Camera& camera) {
    if (&camera != watched_.Get() || !mask_) return std::nullopt;
    return DrawOrder{kSortingOrder, camera.farClip};
}

void GroundShadows::Draw(const Camera& camera, DrawList& list) {
    // Draw the mask over the whole view, near the far plane, so that solid objects in front of the mask hide it.
    const float distance = std::lerp(camera.nearClip, camera.farClip, 0.9f);
    // The uv doubles as the viewport position: the corner with uv (1, 1) goes to viewport point
    // (1, 1).
    std::array<Vertex, 4> corners = QuadOf({0, 0, 1, 1}, {0, 0, 1, 1});
    for (Vertex& corner : corners) corner.position = camera.ViewportToWorld(Vector3::FromXY(corner.uv, distance));
    list.AddQuads({material_, mask_}, corners, Matrix4::Identity());
}

void GroundShadows::LateInFrame() { Watch(Camera::Main()); }

void GroundShadows::WhenDisabled() {
    Drawable::WhenDisabled();
    // Unhooks DrawMask first, since it would create the destroyed objects again.
    Watch(nullptr);
    if (maskCamera_) Destroy(&std::exchange(maskCamera_, nullptr)->Owner());
    Destroy(std::exchange(mask_, nullptr));
    Destroy(std::exchange(material_, nullptr));
}

void GroundShadows::Watch(Ref<Camera> camera) {
    if (camera == watched_) return;
    if (watched_) watched_->BeforeDraw().Remove(Bind(this, &GroundShadows::DrawMask));
    watched_ = camera;
    if (watched_) watched_->BeforeDraw().Add(Bind(this, &GroundShadows::DrawMask));
}

void GroundShadows::DrawMask() {
    const Vector2 size = watched_->PixelSize() * (soft ? kSoftMaskScale : 1);
    // A soft 1920 x 1080 view gives a 480 x 270 mask. The minimum of 1 keeps tiny views from
    // rounding to 0.
    const int width = std::max(Maths::RoundToInt(size.x), 1);
    const int height = std::max(Maths::RoundToInt(size.y), 1);
    if (!mask_ || mask_->Width() != width || mask_->Height() != height)
        Destroy(std::exchange(mask_, RenderTexture::Create("Ground shadows", width, height, {.depthBits = 0})));
    if (!material_) material_ = Material::Create(Shader::Find("Shadow/Ground"));
    material_->SetKeyword("SOFT", soft);
    Material::Globals().SetVector("_GroundShadowWay", Vector4::FromXYZ(Owner().Forward(), 0));

    if (!maskCamera_) maskCamera_ = Camera::CreateDisabled("Ground shadows");
    // Copying comes first, because the lines below replace copied values such as the target.
    maskCamera_->CopyFrom(*watched_);
    maskCamera_->fixedAspect = watched_->Aspect();
    maskCamera_->targetTexture = mask_;
    maskCamera_->clear = CameraClear::Color;
    maskCamera_->background = Color::Clear();
    maskCamera_->replacement = {.shader = Shader::Find("Shadow/Outline"), .accepts = CastsGroundShadow};
    maskCamera_->Render();
}
