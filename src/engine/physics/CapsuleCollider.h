#pragma once

#include "engine/physics/Collider.h"

/// A cylinder with round ends along its object's y axis, in the object's own units. It stays round under any scale:
/// the larger of x and z counts.
class CapsuleCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    Vector3 center;
    float radius = 0.5f;
    /// From tip to tip. With less than twice the radius the capsule is a sphere.
    float height = 1;

    Bounds WorldBounds() const override;

private:
    struct Measures {
        float radius;
        /// Between the centres of the two ends.
        float length;
    };

    Measures ScaledMeasures() const;
    const CollisionBody& Body() const override;
};
