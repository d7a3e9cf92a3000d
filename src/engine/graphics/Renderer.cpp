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
    Ref<Material>& used = index == 0 ? material_ : moreMaterials_.at(index - 1);
    if (ownMaterials_.size() <= index) ownMaterials_.resize(index + 1);
    Ref<Material>& own = ownMaterials_[index];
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

std::optional<DrawOrder> Renderer::OrderAt(Vector3 position, const Camera& camera) const {
    if (!camera.Sees(Owner().Layer())) return std::nullopt;
    return OrderOfCoat(0, {.distance = camera.DistanceTo(position), .rank = InstanceId()});
}

DrawOrder Renderer::OrderOfCoat(size_t coat, const DrawOrder& whole) const {
    const ShaderSource& shader = Material::ShaderOf(SharedMaterial(coat)).Source();
    return {sortingOrder + shader.order, whole.distance, shader.blend == Blend::Solid, whole.rank};
}

void Renderer::DrawCoat(size_t coat, const Camera& camera, DrawList& list) {
    for (DrawList::Run& run : list.Apart([&] { Draw(camera, list); })) run.state.material = SharedMaterial(coat);
}
