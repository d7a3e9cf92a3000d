/*
 * Renders cameras into a texture and blurs textures. `TakePicture` renders the scene first and the
 * UI second into the same picture, and `Apply` blurs a texture with a vertical and a horizontal
 * pass through a pooled texture.
 */
#include "ui/blur/Blur.h"

#include "engine/graphics/Graphics.h"
#include "ui/panels/GameHooks.h"

namespace Blur {
namespace {

constexpr int kVerticalPass = 14;
constexpr int kHorizontalPass = 15;

// Creates the material at the first call and shares it between later calls, so `Apply` sets the
// spread anew each time.
Ref<Material> BlurMaterial() {
    static constinit Ref<Material> material;
    if (!material) {
        material = Material::Create(Shader::Find("tesk/post_process_stack/tesk_after_effect"));
        material->SetName("MatUIBlur");
    }
    return material;
}

void RenderInto(Ref<RenderTexture> picture, Camera& camera, int lastOrder) {
    const Ref<RenderTexture> usualTarget = std::exchange(camera.targetTexture, picture);
    try {
        Graphics::Render(camera, lastOrder);
    } catch (...) {
        // Restores the target after a failure too. Otherwise the camera would go on drawing into a
        // picture that belongs to the caller.
        camera.targetTexture = usualTarget;
        throw;
    }
    camera.targetTexture = usualTarget;
}

}  // namespace

Ref<Camera> SceneCamera() {
    const Ref<Camera> main = Camera::Main();
    return main ? main : UI::GameHooks::Get().map.camera;
}

void TakePicture(Ref<RenderTexture> picture, Ref<Camera> scene, int lastOrder) {
    if (scene) RenderInto(picture, *scene, std::numeric_limits<int>::max());
    if (const Ref<Camera> uiCamera = Camera::ForUi()) RenderInto(picture, *uiCamera, lastOrder);
}

void Apply(Ref<Texture> source, RenderTexture& result, float spread) {
    const Ref<Material> material = BlurMaterial();
    material->SetVector("_Parameter", {spread});
    const Ref<RenderTexture> between = RenderTexture::FromPool(result.Width(), result.Height());
    // Blurs twice: the first round reads `source`, and the second reads the result of the first,
    // which widens the blur. Each pass reads one texture and writes another, so `source` and
    // `result` may be the same.
    for (const Ref<Texture>& from : {source, Ref<Texture>(result)}) {
        Graphics::Copy(from, *between, material, kVerticalPass);
        Graphics::Copy(between, result, material, kHorizontalPass);
    }
    RenderTexture::ReturnToPool(between);
}

}  // namespace Blur
