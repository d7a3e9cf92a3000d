#pragma once

#include "engine/ui/controls/Selectable.h"

/// Makes its object and all children half transparent while the object's control is disabled.
class FadeLook final : public Component, public ControlLook {
public:
    void AddRequiredComponents(SceneObject& owner) override;
    void ShowState(ControlState state, bool atOnce) override;
};
