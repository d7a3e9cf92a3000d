#include "engine/graphics/Renderer.h"

#include "engine/graphics/Camera.h"
#include "engine/scene/SceneObject.h"

void Renderer::Describe(Fields& fields) {
    fields.Field("sortingOrder", &Renderer::sortingOrder);
    fields.Field("castsShadow", &Renderer::castsShadow);
    fields.Field("material", &Renderer::material_);
}

Renderer::~Renderer() {
    Destroy(ownMaterial_);
    Destroy(overrides_);
}

Material& Renderer::OwnMaterial() {
    if (!ownMaterial_ || ownMaterial_ != material_) {
        Destroy(ownMaterial_);
        material_ = ownMaterial_ = (material_ ? material_ : Material::Default())->Clone();
    }
    return *ownMaterial_;
}

Material& Renderer::Overrides() {
    if (!overrides_) overrides_ = Material::Create(nullptr);
    return *overrides_;
}

std::optional<DrawOrder> Renderer::OrderAt(Vector3 position, const Camera& camera) const {
    if (!camera.Sees(Owner().Layer())) return std::nullopt;
    const bool solid = Material::ShaderOf(material_).Source().blend == Blend::Solid;
    return DrawOrder{sortingOrder, camera.DistanceTo(position), solid, InstanceId()};
}
