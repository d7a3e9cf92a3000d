#pragma once

#include "engine/ui/controls/Selectable.h"

/// Shows a ring while the control on its object has the focus.
class FocusLook final : public Component, public ControlLook {
public:
    static void Describe(Fields& fields);

    void ShowState(ControlState state, bool atOnce) override;

private:
    Ref<SceneObject> ring_;
};
