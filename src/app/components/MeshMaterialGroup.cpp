/*
 * Swaps the shared material of a mesh renderer by an index into a described list.
 */
#include "app/components/MeshMaterialGroup.h"

#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

namespace Wn3 {

REGISTER_TYPE(MeshMaterialGroup);

void MeshMaterialGroup::Describe(Fields& fields) {
    fields.Field("materials", &MeshMaterialGroup::materials);
    fields.Field("index", &MeshMaterialGroup::index);
}

void MeshMaterialGroup::SetMaterialIndex(int value) {
    if (value < 0 || value >= std::ssize(materials)) return;
    // The index is stored even if the object has no renderer, so `MaterialIndex` reports the last
    // valid choice.
    index = value;
    if (const auto renderer = Owner().GetComponent<MeshRenderer>()) renderer->SetSharedMaterial(materials[value]);
}

}  // namespace Wn3
