#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Rotates its object around the world's vertical axis by 100 degrees per second of game time.
class Rotate final : public Component {
public:
    static void Describe(Fields& fields);

    /// The object's Euler angles in world space. Initialised in the first frame.
    Vector3 angle;

private:
    void FirstFrame() override;
    void EachFrame() override;
};
