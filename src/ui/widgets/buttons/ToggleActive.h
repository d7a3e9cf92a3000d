#pragma once

#include "engine/scene/Component.h"

/// Shows its object while a toggle is off. Connect `SetToggleActive` to the toggle's `onValueChanged`.
class ToggleActive final : public Component {
public:
    static void Describe(Fields& fields);

    void SetToggleActive(bool active);
};
