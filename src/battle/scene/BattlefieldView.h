#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/scene/Component.h"

/// On a landscape: gives the main camera the battle pose, a `BattleLens`, and the colour of what lies beyond the lawn.
/// Its "Plants" stand upright on the screen, also while the camera looks down on the board.
class BattlefieldView final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void WhenEnabled() override;
    void LateInFrame() override;

    Color beyond_ = Color::Gray();
    Quaternion plantsFace_;
};
