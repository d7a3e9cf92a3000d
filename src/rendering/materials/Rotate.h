#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Spins its object about the world's vertical axis, 100 degrees in a second of game time.
class Rotate final : public Component {
public:
    static void Describe(Fields& fields);

    /// The object's Euler angles in the world, taken from it before the first frame.
    Vector3 angle;

private:
    void FirstFrame() override;
    void EachFrame() override;
};
