/*
 * Handles materials, overrides and sorting for the derived renderers. OrderAt places a renderer by
 * its first material, and OrderForMaterial does the same for any other index. Material copies and
 * overrides are created on demand and destroyed with the renderer.
 */
#include "engine/graphics/Renderer.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

void Renderer::Describe(Fields& fields) {
    fields.Field("sortingOrder", &Renderer::sortingOrder);
    fields.Field("castsShadow", &Renderer::castsShadow);
    fields.Field("material", &Renderer::material_);
    fields.Field("moreMaterials", &Renderer::moreMaterials_);
}

Renderer::~Renderer() {
    for (const Ref<Material>& material : ownMaterials_) Destroy(material);
    Destroy(overrides_);
}

Material& Renderer::OwnMaterial(size_t index) {
    // An index beyond the last material throws.
    Ref<Material>& used = index == 0 ? material_ : moreMaterials_.at(index - 1);
    if (ownMaterials_.size() <= index) ownMaterials_.resize(index + 1);
    Ref<Material>& own = ownMaterials_[index];
    // Holds at the first call and after another material was set. The outdated copy is then
    // destroyed, so nothing else should still use it.
    if (!own || own != used) {
        Destroy(own);
        used = own = (used ? used : Material::Default())->Clone();
    }
    return *own;
}

Material& Renderer::Overrides() {
    if (!overrides_) overrides_ = Material::Create(nullptr);
    return *overrides_;
}

std::optional<DrawOrder> Renderer::OrderAt(Vector3 position, const Camera& camera) {
    if (!camera.Sees(Owner().Layer())) return std::nullopt;
    return OrderForMaterial(0, {.distance = camera.DistanceTo(position), .rank = InstanceId()});
}

DrawOrder Renderer::OrderForMaterial(size_t index, const DrawOrder& whole) {
    const ShaderSource& shader = Material::ShaderOf(SharedMaterial(index)).Source();
    // Distance and rank come from `whole`, but the sorting order is computed anew, so that the
    // first material's shader order is not added too.
    return {sortingOrder + shader.order, whole.distance, shader.blend == Blend::Solid, whole.rank};
}

void Renderer::DrawWithMaterial(size_t index, const Camera& camera, DrawList& list) {
    // Separate runs keep the new material away from geometry that was added earlier.
    const std::span<DrawList::Run> runs = list.AddSeparateRuns([&] { Draw(camera, list); });
    for (DrawList::Run& run : runs) run.state.material = SharedMaterial(index);
}
