#pragma once

#include <variant>

#include "engine/tasks/Task.h"

namespace Qelt {

/// Helpers for scripts.
class ScriptSupport {
public:
    /// A wait (by default for the next frame), or a task to run until it finishes.
    using Yieldable = std::variant<Wait, Task>;

    /// Waits for `to_yield`, then calls `callback`.
    static void YieldAndCallback(Yieldable to_yield, Callback<> callback);
    static Task CoBody(Yieldable to_yield, Callback<> callback);

    /// True if the reference is empty or its object has been destroyed.
    static bool IsNull(ObjectRef object) { return !object; }

    static constexpr bool S_EDITOR() { return false; }
    static constexpr bool S_DESKTOP() { return false; }
    static constexpr bool S_ANDROID() { return true; }
    static constexpr bool S_IPHONE() { return false; }
};

}  // namespace Qelt
