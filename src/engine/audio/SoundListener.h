#pragma once

#include "engine/maths/Vector3.h"
#include "engine/scene/Component.h"

/// Marks the place from which positional sounds are heard.
class SoundListener final : public Component {
public:
    /// That of the listener which was enabled last; the world's origin when that one is off or gone.
    static Vector3 Position();

    void WhenEnabled() override;
};
