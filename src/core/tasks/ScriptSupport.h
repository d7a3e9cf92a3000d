#pragma once

#include <variant>

#include "engine/tasks/Task.h"

namespace Qelt {

/// What scripts cannot do on their own.
class ScriptSupport {
public:
    /// A wait, by default for the next frame, or a routine that is to be run to its end.
    using Yieldable = std::variant<Wait, Task>;

    /// Runs `CoBody` as an unnamed task of `CoroutineMgr`.
    static void YieldAndCallback(Yieldable to_yield, Callback<> callback);
    static Task CoBody(Yieldable to_yield, Callback<> callback);

    /// True also for an object that has been destroyed.
    static bool IsNull(ObjectRef object) { return !object; }

    static constexpr bool S_EDITOR() { return false; }
    static constexpr bool S_DESKTOP() { return false; }
    static constexpr bool S_ANDROID() { return true; }
    static constexpr bool S_IPHONE() { return false; }
};

}  // namespace Qelt
