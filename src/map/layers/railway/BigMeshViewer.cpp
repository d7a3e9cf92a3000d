/*
 * Turns corner points and triangle indices into a scene object drawn in one colour. `Create` first
 * discards the result of the previous call, then builds the mesh, the material and the object that
 * shows both. `OnDestroy` releases all three, and until the next `Create` the viewer counts as
 * inactive.
 */
#include "map/layers/railway/BigMeshViewer.h"

#include "engine/graphics/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "map/kernel/SceneUtils.h"

namespace Qelt::Map {

void BigMeshViewer::Create(Ref<SceneObject> parentObject, std::string name, std::span<const Vector3> vertices,
                           std::span<const int> indices, Color color) {
    OnDestroy();
    std::vector<Vertex> corners;
    for (const Vector3 position : vertices) corners.push_back({position});
    mesh_ = Mesh::Create(name);
    mesh_->SetVertices(std::move(corners));
    size_t subMesh = 0;
    // The loop runs at least once, so an empty index list still sets sub-mesh 0. 70000 indices
    // give parts of 30000, 30000 and 10000. The limit is a multiple of 3, so no triangle is split
    // between two parts.
    do {
        const std::span<const int> part = indices.first(std::min(indices.size(), kSubMeshIndices));
        mesh_->SetIndices({part.begin(), part.end()}, Topology::Triangles, subMesh++);
        indices = indices.subspan(part.size());
    } while (!indices.empty());

    material_ = Material::Create(Shader::Find("Plivet/ColorTransparent"));
    material_->SetColor(Material::kMainColor, color);

    object_ = SceneObject::Create(std::move(name));
    object_->SetPosition({0, 0.6f, 0});
    if (parentObject) object_->SetParent(parentObject, Keep::World);
    const Ref<MeshRenderer> renderer = object_->AddComponent<MeshRenderer>();
    renderer->mesh = mesh_;
    renderer->SetSharedMaterial(material_);
}

void BigMeshViewer::OnDestroy() {
    Utils::DestroyGameObject(std::exchange(object_, nullptr));
    Utils::DestroyGameObject(std::exchange(mesh_, nullptr));
    Utils::DestroyGameObject(std::exchange(material_, nullptr));
}

bool BigMeshViewer::active() const { return object_ && object_->IsActiveItself(); }

void BigMeshViewer::SetActive(bool active) {
    if (object_) object_->SetActive(active);
}

}  // namespace Qelt::Map
