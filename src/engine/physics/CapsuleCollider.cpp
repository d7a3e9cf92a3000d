/*
 * Reduces the capsule to a scaled radius and a distance between its end spheres, from which both
 * the bounds and the collision shape are made. Ray and closest-point queries are left to the base
 * class.
 */
#include "engine/physics/CapsuleCollider.h"

#include "engine/maths/MathsFields.h"
#include "engine/physics/CollisionBody.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(CapsuleCollider);

void CapsuleCollider::Describe(Fields& fields) {
    Collider::Describe(fields);
    fields.Field("center", &CapsuleCollider::center);
    fields.Field("radius", &CapsuleCollider::radius);
    fields.Field("height", &CapsuleCollider::height);
}

Bounds CapsuleCollider::WorldBounds() const {
    const Measures measures = ScaledMeasures();
    const Vector3 axis = Owner().Up() * measures.length;
    // The size covers the line between the sphere centres plus one radius at either end.
    return {Owner().PointToWorld(center), Max(axis, -axis) + Vector3::One() * (2 * measures.radius)};
}

CapsuleCollider::Measures CapsuleCollider::ScaledMeasures() const {
    const Vector3 scale = Owner().WorldScale();
    const float scaledRadius = std::max(0.0f, radius) * std::max(std::abs(scale.x), std::abs(scale.z));
    // Height 3 and radius 0.5 at scale 1 leave 2. Height 0.5 would leave -0.5, which becomes 0.
    return {scaledRadius, std::max(0.0f, height * std::abs(scale.y) - 2 * scaledRadius)};
}

const CollisionBody& CapsuleCollider::Body() const {
    const Measures measures = ScaledMeasures();
    body_ = CollisionBody::Capsule(measures.radius, measures.length);
    body_->Place(Owner().PointToWorld(center), Owner().Rotation());
    return *body_;
}
