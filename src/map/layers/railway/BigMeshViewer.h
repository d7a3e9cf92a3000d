#pragma once

#include <span>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Mesh.h"

class SceneObject;

namespace Qelt::Map {

/// Shows a mesh of any size in one colour, a little above the ground. What it makes ends with it.
class BigMeshViewer {
public:
    static constexpr size_t kSubMeshIndices = 30000;

    BigMeshViewer() = default;
    BigMeshViewer(const BigMeshViewer&) = delete;
    ~BigMeshViewer() { OnDestroy(); }

    /// Shows the mesh in place of the one before. The parent may be empty.
    void Create(Ref<SceneObject> parentObject, std::string name, std::span<const Vector3> vertices,
                std::span<const int> indices, Color color);
    void OnDestroy();

    // Empty while it shows nothing.
    Ref<Mesh> mesh() const { return mesh_; }
    Ref<SceneObject> gameObject() const { return object_; }
    bool active() const;
    void SetActive(bool active);

private:
    Ref<SceneObject> object_;
    Ref<Mesh> mesh_;
    Ref<Material> material_;
};

}  // namespace Qelt::Map
