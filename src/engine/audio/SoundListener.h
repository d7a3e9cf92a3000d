#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Marks the position from which positional sounds are heard.
class SoundListener final : public Component {
public:
    /// Returns the position of the listener that was enabled last, or (0, 0, 0) if that listener is disabled, inactive
    /// or destroyed.
    static Vector3 Position();

    void WhenEnabled() override;
};
