#pragma once

#include "engine/maths/Color.h"
#include "engine/maths/Quaternion.h"
#include "engine/scene/Component.h"

/// A component of the battlefield's scene. Sets the position of the main camera for the battle, its `BattleLens` and
/// its background colour. Keeps the child "Plants" upright on the screen, even while the camera looks at the board from
/// above.
class BattlefieldView final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void WhenEnabled() override;
    void LateInFrame() override;

    Color beyond_ = Color::Gray();
    Quaternion plantsFace_;
};
