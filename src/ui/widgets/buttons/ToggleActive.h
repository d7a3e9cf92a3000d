#pragma once

#include "engine/scene/Component.h"

/// For a toggle's event: the object shows while the toggle is off.
class ToggleActive final : public Component {
public:
    static void Describe(Fields& fields);

    void SetToggleActive(bool active);
};
