#pragma once

#include "engine/physics/Collider.h"

class Mesh;

/// A collider made of a mesh's triangles, which rays hit from both sides. The mesh is a surface, not a solid body: no
/// point is inside.
class MeshCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    /// If empty, the collider is never hit.
    Ref<Mesh> mesh;

    Bounds WorldBounds() const override;

private:
    /// The triangles are built again when one of these values changes.
    struct Inputs {
        int meshId = 0;
        int meshRevision = 0;
        Vector3 scale;

        bool operator==(const Inputs&) const = default;
    };

    const CollisionBody& Body() const override;

    mutable Inputs inputs_;
};
