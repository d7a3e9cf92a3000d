/*
 * Shows a rectangle as a line mesh on its own scene object, and replaces the mesh data at each
 * `DrawRect`.
 */
#include "foundation/geometry/RectView.h"

#include "engine/scene/SceneObject.h"

RectView::RectView(std::string name)
    : renderer_(SceneObject::Create(name)->AddComponent<MeshRenderer>()),
      firstMaterial_(Material::Create(Shader::Find("Unlit/Color"))) {
    renderer_->mesh = Mesh::Create(std::move(name));
    renderer_->SetSharedMaterial(firstMaterial_);
}

bool RectView::Active() const { return renderer_->Owner().IsActiveItself(); }

void RectView::SetActive(bool active) { renderer_->Owner().SetActive(active); }

void RectView::DrawRect(Vector3 position, float width, float height) {
    const Vector3 across{width, 0, 0};
    const Vector3 back{0, 0, -height};
    renderer_->mesh->SetVertices({{position}, {position + across}, {position + back}, {position + across + back}});
    // Each pair is one edge: 0-1, 1-3, 3-2 and 2-0, since corner 3 lies diagonally opposite corner
    // 0.
    renderer_->mesh->SetIndices({0, 1, 1, 3, 3, 2, 2, 0}, Topology::Lines);
}

void RectView::Destroy() {
    // Only the material created by the constructor is destroyed, not one passed to `SetMaterial`.
    if (!renderer_) return;
    ::Destroy(renderer_->mesh);
    ::Destroy(firstMaterial_);
    ::Destroy(&renderer_->Owner());
}
