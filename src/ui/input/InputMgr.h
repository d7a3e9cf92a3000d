#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/platform/Input.h"

namespace Qelt {

/// Passes the touches of each frame to the registered handlers, in the order of their registration. If an id is
/// registered again, the new handler replaces the old one. Handlers may register and unregister handlers. If a handler
/// registers another handler, the first call of the new handler may be delayed until the next `Update`.
class InputMgr {
public:
    /// Returns true if later multi-point handlers must not receive the touches.
    using MultiPointHandler = std::function<bool(std::vector<Touch> touches)>;
    using SinglePointHandler = std::function<bool(Touch touch)>;
    using MouseWheelHandler = std::function<bool(Vector3 position, Vector2 wheel, int fingerId, int state)>;

    /// Removes all handlers and touches.
    static void Init();
    /// Does nothing after the first call in a frame.
    static void Update();
    /// The number of touches at the last `Update`.
    static int touchCount();

    /// The handler is called in every `Update`, even without touches, unless an earlier handler has returned true.
    static void RegisterMultiPointTouch(const std::string& id, MultiPointHandler handler);
    static void UnRegisterMultiPointTouch(const std::string& id);
    /// The handler is called if there is exactly one touch and this touch has just begun.
    static void RegisterSinglePointTouch(const std::string& id, SinglePointHandler handler);
    static void UnRegisterSinglePointTouch(const std::string& id);
    /// The handler is never called, because mouse clicks are already reported as touches.
    static void ResisterMouseWheel(const std::string& id, MouseWheelHandler handler);
    static void UnResisterMouseWheel(const std::string& id);
};

}  // namespace Qelt
