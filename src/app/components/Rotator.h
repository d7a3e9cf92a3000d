#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

namespace Wn3 {

/// Rotates its object around the object's own axes, by `direction` * `speed` degrees per second.
class Rotator final : public Component {
public:
    static void Describe(Fields& fields);

    Vector3 direction = {0, 0, 1};
    float speed = 1;

private:
    void EachFrame() override;
};

}  // namespace Wn3
