#pragma once

#include "engine/graphics/Renderer.h"
#include "engine/graphics/assets/Mesh.h"

/// Draws a mesh; the last material serves all sub-meshes that are left. The vertices are placed again only after a
/// change, and not at all for a mesh that is out of view.
class MeshRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;
    void DrawCoat(size_t coat, const Camera& camera, DrawList& list) override;

private:
    /// All that `placed_` depends on.
    struct Inputs {
        Ref<Mesh> mesh;
        int meshRevision = 0;
        uint32_t placementVersion = 0;

        bool operator==(const Inputs&) const = default;
    };

    void DrawSubMeshes(std::span<const Mesh::SubMesh> subMeshes, Ref<Material> material, DrawList& list);

    Inputs inputs_;
    /// The vertices in the world, without indices.
    DrawList placed_;
};
