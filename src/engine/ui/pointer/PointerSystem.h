#pragma once

#include "engine/scene/Component.h"

/// Touches and the mouse wheel reach the user interface only while one of these is running.
class PointerSystem : public Component {
public:
    /// Sends the events of this frame's input. Touches that began while no system ran are ignored to their end, and
    /// those under way when the last one stops are cancelled.
    static void Dispatch();
    /// For what is switched off: a touch that pressed it neither clicks it nor begins to drag it, even if it is back by
    /// then and shows something else.
    static void ForgetPressOn(const SceneObject& object);

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
};
