#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/scene/Component.h"

/// The component of a battlefield template. Moves the main camera to the battlefield, gives the camera a `BattleLens`,
/// and sets the camera's background colour. Turns each plant in the child "Plants" towards the camera, so that plants
/// stay upright on the screen, even while the camera looks at the board from above.
class BattlefieldView final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void WhenEnabled() override;
    void LateInFrame() override;

    Color beyond_ = Color::Gray();
    Quaternion plantsFace_;
};
