#pragma once

#include <span>

#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/Mesh.h"

class SceneObject;

namespace Qelt::Map {

/// Shows a mesh of any size in one colour, slightly above the ground.
class BigMeshViewer {
public:
    static constexpr size_t kSubMeshIndices = 30000;

    BigMeshViewer() = default;
    BigMeshViewer(const BigMeshViewer&) = delete;
    ~BigMeshViewer() { OnDestroy(); }

    /// Replaces the previous mesh. `parentObject` may be null.
    void Create(Ref<SceneObject> parentObject, std::string name, std::span<const Vector3> vertices,
                std::span<const int> indices, Color color);
    void OnDestroy();

    /// Null before `Create` and after `OnDestroy`.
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
