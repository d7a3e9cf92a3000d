#pragma once

#include <variant>

#include "engine/tasks/Task.h"

namespace Qelt {

class ScriptSupport {
public:
    /// The callback is called after this `Wait`, or after this `Task` has finished. The default is a wait for the next
    /// frame.
    using Yieldable = std::variant<Wait, Task>;

    static void YieldAndCallback(Yieldable to_yield, Callback<> callback);
    static Task CoBody(Yieldable to_yield, Callback<> callback);

    static bool IsNull(ObjectRef object) { return !object; }

    static constexpr bool S_EDITOR() { return false; }
    static constexpr bool S_DESKTOP() { return false; }
    static constexpr bool S_ANDROID() { return true; }
    static constexpr bool S_IPHONE() { return false; }
};

}  // namespace Qelt
