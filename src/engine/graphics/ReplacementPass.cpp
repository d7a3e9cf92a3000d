/*
 * Changes the scene for the length of one draw: matching renderers get a cloned material with the
 * replacement shader, and the other drawables that the camera would draw are disabled. Afterwards
 * both changes are undone.
 */
#include "engine/graphics/ReplacementPass.h"

#include "engine/graphics/Camera.h"
#include "engine/graphics/Renderer.h"
#include "engine/scene/SceneObject.h"

std::string_view ReplacementPass::RenderTypeOf(const Shader& shader) {
    constexpr std::string_view kMark = "#pragma rendertype ";
    const std::string_view code = shader.Source().code;
    const size_t mark = code.find(kMark);
    if (mark == code.npos) return shader.Source().blend == Blend::Solid ? "Opaque" : "Transparent";
    const std::string_view rest = code.substr(mark + kMark.size());
    // If no line break follows, find returns npos and the name runs to the end of the code. The
    // result points into the shader's source.
    return rest.substr(0, rest.find('\n'));
}

void ReplacementPass::Render(const Camera& camera, Ref<Shader> replacement) {
    // Both lists are filled before anything is switched, because SetEnabled can change what
    // AllRunning returns during the loop.
    std::vector<Ref<Drawable>> leftOut;
    std::vector<std::pair<Ref<Renderer>, Ref<Material>>> replaced;
    for (Drawable* drawable : Drawable::AllRunning()) {
        if (!drawable->OrderFor(camera)) continue;
        auto* const renderer = dynamic_cast<Renderer*>(drawable);
        if (renderer && RenderTypeOf(Material::ShaderOf(renderer->SharedMaterial())) == RenderTypeOf(*replacement)) {
            replaced.emplace_back(renderer, renderer->SharedMaterial());
        } else {
            leftOut.emplace_back(drawable);
        }
    }

    for (const Ref<Drawable>& drawable : leftOut) drawable->SetEnabled(false);
    for (const auto& [renderer, material] : replaced) {
        // The clone keeps the material's values, and the original, which others may share, stays
        // unchanged.
        renderer->SetSharedMaterial((material ? material : Material::Default())->Clone());
        renderer->SharedMaterial()->SetShader(replacement);
    }
    camera.Render();
    for (const auto& [renderer, material] : replaced) {
        // The clone must go before the original is set again, as only the renderer refers to it.
        Destroy(renderer->SharedMaterial());
        renderer->SetSharedMaterial(material);
    }
    for (const Ref<Drawable>& drawable : leftOut) drawable->SetEnabled(true);
}
