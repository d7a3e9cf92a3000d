#pragma once

#include "engine/scene/Component.h"

/// Touches and the mouse wheel reach the user interface only while one of these is running.
class PointerSystem : public Component {
public:
    /// Sends the events of this frame's input. Touches that began while no system ran are ignored to their end, and
    /// those under way when the last one stops are cancelled.
    static void Dispatch();

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
};
