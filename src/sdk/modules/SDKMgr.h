#pragma once

#include "engine/object/Ref.h"
#include "sdk/modules/SDKAction.h"
#include "sdk/modules/SDKBase.h"

class SceneObject;

namespace Qelt {

/// Manages the platform modules and updates them from the scene object "SDKRoot". Main thread only, except where
/// stated.
class SDKMgr {
public:
    /// Creates "SDKRoot" if it does not exist, checks for the Android activity and initialises the modules in their
    /// order.
    static void Init();
    /// Empty before `Init`.
    static Ref<SceneObject> Root();
    /// Returns false and logs a warning if there is no Android activity.
    static bool PlatformInit();

    /// The module must exist while it is registered. Returns false if it is already registered.
    static bool RegisterSDK(SDKBase& baseSDK);
    static bool UnRegisterSDK(SDKBase& baseSDK);

    /// Updates the modules and runs the queued actions, including those that the actions add with `RunOnMainThread`. If
    /// an action throws, the remaining actions run at the next call.
    static void Update();
    static void AppFocusChange(bool isFocus);
    static void AppPauseChange(bool isPause);
    /// Releases the modules in reverse order. Modules may unregister themselves during the call.
    static void Release();

    /// Thread-safe. If another thread adds an action while `Update` runs the queue, the action waits until the next
    /// `Update`.
    static void RunOnMainThread(SDKAction action);
    /// Like `RunOnMainThread`, but an action that is added while the queue is processed waits until the next `Update`.
    /// So an action that adds itself again cannot keep `Update` busy forever.
    static void RunInNextDrain(SDKAction action);

    /// True in a development editor. There, modules such as `SDKLogin` do not call the outside services.
    static bool InEditor();
};

}  // namespace Qelt
