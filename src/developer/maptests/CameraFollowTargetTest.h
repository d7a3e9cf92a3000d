#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Qelt::Map {

/// Sends a sphere towards a point high above the map's origin, and has the map's camera follow it.
class CameraFollowTargetTest final : public Component {
public:
    static void Describe(Fields& fields);

    /// The one sphere sets out anew from there.
    static CameraFollowTargetTest& Test(Vector3 position);

    /// Units in a second of game time.
    float speed = 20;

    void Create(Vector3 cityPosition);

private:
    void EachFrame() override;

    Vector3 next_;
    Vector3 end_;
};

}  // namespace Qelt::Map
