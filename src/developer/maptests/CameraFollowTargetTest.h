#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Moves a sphere towards a point high above the map's origin. The map's camera follows it.
class CameraFollowTargetTest final : public Component {
public:
    static void Describe(Fields& fields);

    /// All calls use the same sphere. Each call moves the sphere to `position` and starts again.
    static CameraFollowTargetTest& Test(Vector3 position);

    /// In units per second of game time.
    float speed = 20;

    void Create(Vector3 cityPosition);

private:
    void EachFrame() override;

    Vector3 next_;
    Vector3 end_;
};

}  // namespace Qelt::Map
