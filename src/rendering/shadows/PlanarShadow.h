#pragma once

#include "engine/graphics/Light.h"
#include "engine/maths/Matrix4.h"

/// In each frame, publishes the matrix "_PlanarShadowProjectionMatrix". The matrix projects geometry onto a plane along
/// the direction of a light. To cast such a shadow, a renderer needs an additional material with the shader
/// "Shaders/Shadow/Planar.shader".
class PlanarShadow final : public Component {
public:
    static void Describe(Fields& fields);

    /// The plane goes through this object's position. The object's up axis is the plane's normal.
    Ref<SceneObject> receiverPlaneGameObj;
    /// A point light is treated as a directional light that shines from its position towards the origin. Spot lights
    /// are not supported: with a spot light, the matrix is not updated and each frame logs an exception.
    Ref<Light> targetLight;
    /// The matrix that was published last.
    Matrix4 projectionMatrix;

private:
    void EachFrame() override;
    Vector3 TowardsLight() const;
};
