#pragma once

#include "engine/physics/Collider.h"

/// A box in its object's own units.
class BoxCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    Vector3 center;
    Vector3 size = Vector3::One();
    /// On a UI object: x and y of centre and size are those of its rect, whatever that becomes.
    bool fitsRect = false;

    Bounds LocalBounds() const;
    Bounds WorldBounds() const override;
    Vector3 ClosestPoint(Vector3 point) const override;
    std::optional<RayHit> Cast(const Ray& ray, float length) override;

private:
    /// Scaled, but neither turned nor moved.
    Bounds ScaledBounds() const;
    const CollisionBody& Body() const override;
};
