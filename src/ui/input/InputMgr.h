#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/maths/Vector3.h"
#include "engine/platform/Input.h"

namespace Qelt {

/// Offers each frame's touches to handlers that are registered under ids, in the order of their registration. A second
/// handler under one id replaces the first. Handlers may register and unregister while they are called: one that was
/// removed is not called any more, and a new id waits for the next Update.
class InputMgr {
public:
    /// True keeps the touches from the later multi-point handlers.
    using MultiPointHandler = std::function<bool(std::vector<Touch> touches)>;
    using SinglePointHandler = std::function<bool(Touch touch)>;
    /// The state is 1 for a press, 2 while held and 3 for a release; finger 2 stands for the wheel.
    using MouseWheelHandler = std::function<bool(Vector3 position, Vector2 wheel, int fingerId, int state)>;

    /// Forgets all handlers and touches.
    static void Init();
    /// Only the first call of a frame does anything.
    static void Update();
    /// As of the last Update.
    static int touchCount();

    /// Called by every Update, also without touches.
    static void RegisterMultiPointTouch(const std::string& id, MultiPointHandler handler);
    static void UnRegisterMultiPointTouch(const std::string& id);
    /// Called when there is exactly one touch and it has just begun.
    static void RegisterSinglePointTouch(const std::string& id, SinglePointHandler handler);
    static void UnRegisterSinglePointTouch(const std::string& id);
    /// Kept, but never called: the mouse already comes as finger 0, and one click must not arrive twice.
    static void ResisterMouseWheel(const std::string& id, MouseWheelHandler handler);
    static void UnResisterMouseWheel(const std::string& id);
};

}  // namespace Qelt
