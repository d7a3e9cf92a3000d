#pragma once

#include "engine/ui/controls/Selectable.h"

/// Lets the control on its object, with all that is below it, grow pale while it is off.
class FadeLook final : public Component, public ControlLook {
public:
    void AddRequiredComponents(SceneObject& owner) override;
    void ShowState(ControlState state, bool atOnce) override;
};
