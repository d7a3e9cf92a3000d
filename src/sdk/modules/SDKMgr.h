#pragma once

#include "engine/object/Ref.h"
#include "sdk/modules/SDKAction.h"
#include "sdk/modules/SDKBase.h"

class SceneObject;

namespace Qelt {

/// Keeps the platform modules and drives them from the scene object "SDKRoot". Main thread only, unless said otherwise.
class SDKMgr {
public:
    /// Makes "SDKRoot" unless it exists, looks for the platform's activity and initialises the modules by their order.
    static void Init();
    /// Empty before `Init`.
    static Ref<SceneObject> Root();
    /// False, with a warning, where there is no Android activity.
    static bool PlatformInit();

    /// A module must live as long as it is registered. False if it is registered already.
    static bool RegisterSDK(SDKBase& baseSDK);
    static bool UnRegisterSDK(SDKBase& baseSDK);

    /// Updates the modules, then runs the queued actions and those that they queue. What one of them throws ends the
    /// call; the remaining actions wait for the next one.
    static void Update();
    static void AppFocusChange(bool isFocus);
    static void AppPauseChange(bool isPause);
    /// Releases the modules in reverse order. A module may unregister itself meanwhile.
    static void Release();

    /// From any thread; the call waits while the queue is being drained.
    static void RunOnMainThread(SDKAction action);
    /// As `RunOnMainThread`, but never in the drain that is under way: for an answer whose receiver may ask again.
    static void RunInNextDrain(SDKAction action);

    /// In a development editor no facade reaches a provider.
    static bool InEditor();
};

}  // namespace Qelt
