#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Mesh.h"

/// Draws a mesh. If there are fewer materials than sub-meshes, the last material is used for the remaining sub-meshes.
class MeshRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
    void DrawWithMaterial(size_t index, const Camera& camera, DrawList& list) override;

private:
    /// The values from which `worldVertices_` was computed.
    struct Inputs {
        Ref<Mesh> mesh;
        int meshRevision = 0;
        uint32_t placementVersion = 0;

        bool operator==(const Inputs&) const = default;
    };

    void DrawSubMeshes(std::span<const Mesh::SubMesh> subMeshes, Ref<Material> material, DrawList& list);

    Inputs inputs_;
    /// Vertices and normals in world space, without indices.
    DrawList worldVertices_;
};
