#pragma once

#include "engine/graphics/Light.h"
#include "engine/maths/Matrix4.h"

/// Publishes in each frame, as "_PlanarShadowProjectionMatrix", the matrix that flattens things on a plane the way a
/// light goes. What is to cast a shadow gets a further material that reads it: "Shaders/Shadow/Planar.shader".
class PlanarShadow final : public Component {
public:
    static void Describe(Fields& fields);

    /// A point of the plane; its up axis is the normal.
    Ref<SceneObject> receiverPlaneGameObj;
    /// A point light counts as one that shines from the direction of its position. A spot is refused.
    Ref<Light> targetLight;
    /// The matrix that was published last.
    Matrix4 projectionMatrix;

private:
    void EachFrame() override;
    Vector3 TowardsLight() const;
};
