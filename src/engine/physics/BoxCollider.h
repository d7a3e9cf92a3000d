#pragma once

#include "engine/physics/Collider.h"

/// A box in its object's local space.
class BoxCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    Vector3 center;
    Vector3 size = Vector3::One();
    /// If true and the object has a `UiRect`, the box covers the rect. Only the z values of `center` and `size` are
    /// then used.
    bool fitsRect = false;

    Bounds LocalBounds() const;
    Bounds WorldBounds() const override;
    Vector3 ClosestPoint(Vector3 point) const override;
    std::optional<RayHit> Cast(const Ray& ray, float length) override;

private:
    /// The box in world units, before the object's rotation and position are applied.
    Bounds ScaledBounds() const;
    const CollisionBody& Body() const override;
};
