#pragma once

#include "engine/physics/Collider.h"

/// A capsule along its object's y axis, in local units. Its radius is scaled by the larger of the x and z scales.
class CapsuleCollider final : public Collider {
public:
    static void Describe(Fields& fields);

    Vector3 center;
    float radius = 0.5f;
    /// The length including both round ends. If the scaled height is less than twice the scaled radius, the capsule is
    /// a sphere.
    float height = 1;

    Bounds WorldBounds() const override;

private:
    struct Measures {
        float radius;
        /// Distance between the centres of the two end spheres.
        float length;
    };

    Measures ScaledMeasures() const;
    const CollisionBody& Body() const override;
};
