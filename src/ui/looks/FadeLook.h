#pragma once

#include "engine/ui/controls/Selectable.h"

/// Makes the control on its object and all its children half transparent while the control is disabled.
class FadeLook final : public Component, public ControlLook {
public:
    void AddRequiredComponents(SceneObject& owner) override;
    void ShowState(ControlState state, bool atOnce) override;
};
