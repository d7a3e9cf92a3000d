#pragma once

#include "engine/physics/Collider.h"

class Mesh;

/// The triangles of a mesh, from both sides. It is a surface and has no inside.
class MeshCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    /// Without one nothing is hit.
    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;

private:
    /// All that the body's triangles depend on.
    struct Inputs {
        int meshId = 0;
        int meshRevision = 0;
        Vector3 scale;

        bool operator==(const Inputs&) const = default;
    };

    const CollisionBody& Body() const override;

    mutable Inputs inputs_;
};
