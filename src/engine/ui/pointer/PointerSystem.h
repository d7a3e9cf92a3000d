#pragma once

#include "engine/scene/Component.h"

/// Enables pointer events. Without a running `PointerSystem`, touches and the wheel have no effect on the user
/// interface.
class PointerSystem : public Component {
public:
    /// Sends the events for this frame's input. If no system is running, cancels all touches instead. Ignores touches
    /// that began while no system was running.
    static void Dispatch();
    /// Call this when a handler on `object` is disabled. A touch that is pressing the object can then no longer click
    /// it or start to drag it.
    static void CancelPressOn(const SceneObject& object);

protected:
    void WhenEnabled() override;
    void WhenDisabled() override;
};
