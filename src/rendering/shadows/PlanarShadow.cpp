/*
 * Builds a matrix that flattens geometry onto the receiver plane along the light direction, and
 * publishes it for the shadow shader in each frame. The receiver and the light must both be set,
 * and the light must not run parallel to the plane.
 */
#include "rendering/shadows/PlanarShadow.h"

#include <stdexcept>

#include "engine/graphics/assets/Material.h"
#include "engine/scene/SceneObject.h"

REGISTER_TYPE(PlanarShadow);

void PlanarShadow::Describe(Fields& fields) {
    fields.Field("receiverPlaneGameObj", &PlanarShadow::receiverPlaneGameObj);
    fields.Field("targetLight", &PlanarShadow::targetLight);
}

void PlanarShadow::EachFrame() {
    constexpr float kLift = 0.001f;
    const Vector4 light = Vector4::FromXYZ(TowardsLight(), 0);
    const Vector3 normal = receiverPlaneGameObj->Up();
    // The fourth component makes the dot product with a point (x, y, z, 1) zero exactly on the
    // plane.
    const Vector4 plane = Vector4::FromXYZ(normal, -Dot(normal, receiverPlaneGameObj->Position()));
    const float steepness = Dot(plane, light);

    Matrix4 flatten;
    // Maps a point v to v * steepness - light * Dot(plane, v), which needs the identity as the
    // starting matrix. For the plane y = 0, the light (3, 4, 0) and the point (2, 3, 0), this
    // gives (8 - 9, 12 - 12, 0) with w = 4, so the shadow lies at (-0.25, 0, 0). The division by w
    // is why the light direction need not have length 1.
    for (int column = 0; column < 4; ++column)
        flatten.columns[column] = flatten.columns[column] * steepness - light * plane[column];
    // The lift is applied after flattening and keeps the shadow just above the plane, so that the
    // two surfaces do not flicker.
    projectionMatrix = Matrix4::Compose(normal * kLift, {}, Vector3::One()) * flatten;
    Material::Globals().SetMatrix("_PlanarShadowProjectionMatrix", projectionMatrix);
}

Vector3 PlanarShadow::TowardsLight() const {
    if (targetLight->kind == LightKind::Point) return targetLight->Owner().Position();
    // The light shines along its forward axis, so the way towards it is the opposite.
    if (targetLight->kind == LightKind::Directional) return -targetLight->Owner().Forward();
    throw std::invalid_argument("Only point and directional light supported");
}
