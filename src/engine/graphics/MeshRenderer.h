#pragma once

#include "engine/graphics/DirectionalLight.h"
#include "engine/graphics/Mesh.h"
#include "engine/graphics/Renderer.h"

/// Draws all sub-meshes of a mesh with one material. Placing and lighting the vertices is done again only after a
/// change, and not at all for a mesh that is out of view.
class MeshRenderer : public Renderer {
public:
    static void Describe(Fields& fields);

    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;
    std::optional<DrawOrder> OrderFor(const Camera& camera) override;
    void Draw(const Camera& camera, DrawList& list) override;

private:
    /// All that `placed_` depends on.
    struct Inputs {
        Ref<Mesh> mesh;
        int meshRevision = 0;
        uint32_t placementVersion = 0;
        DrawState state;
        std::optional<Lighting> lighting;

        bool operator==(const Inputs&) const = default;
    };

    Inputs CurrentInputs() const;
    void Place();

    Inputs inputs_;
    DrawList placed_;
};
