#pragma once

#include "engine/maths/Color.h"
#include "engine/scene/Component.h"

/// On a landscape: gives the main camera the battle pose, a `BattleLens`, and the colour of what lies beyond the lawn.
class BattlefieldView final : public Component {
public:
    static void Describe(Fields& fields);

private:
    void WhenEnabled() override;

    Color beyond_ = Color::Gray();
};
