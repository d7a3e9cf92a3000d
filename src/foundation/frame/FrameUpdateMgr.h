#pragma once

#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

namespace Qelt {

/// Calls registered handlers each frame or each second. There are five kinds of handlers. Two handlers of the same kind
/// need different keys: registering a key twice logs an error and keeps the first handler. Empty keys are ignored.
///
/// Changes are queued and applied several times per frame, additions before removals. Therefore, do not register a key
/// again immediately after you have unregistered it: the key would be removed. Main thread only.
class FrameUpdateMgr {
public:
    /// Called with the frame's duration in seconds. Per-second handlers are called when the accumulated time exceeds
    /// one second, and get the accumulated time. One second is then subtracted from it.
    using Handler = Callback<float>;

    /// The first argument rises from 0 to 1, stays at 1 and falls to 0 again, every six seconds. The second argument is
    /// 0 during one of these cycles and 1 during the next.
    using LabelHandler = Callback<float, int>;

    /// Removes all handlers and resets the frame counts.
    static void Init();

    static void RegisterFixedUpdate(std::string_view name, Handler handler);
    static void UnregisterFixedUpdate(std::string_view name);
    static void RegisterLabelUpdate(std::string_view name, LabelHandler handler);
    static void UnregisterLabelUpdate(std::string_view name);
    static void RegisterPerSecondFunListUpdate(const ListenerKey& listener, Handler handler);
    static void UnregisterPerSecondFunListUpdate(const ListenerKey& listener);
    static void RegisterRenderingUpdate(const ListenerKey& listener, Handler handler);
    static void UnregisterRenderingUpdate(const ListenerKey& listener);
    static void RegisterLateUpdate(const ListenerKey& listener, Handler handler);
    static void UnregisterLateUpdate(const ListenerKey& listener);

    // Call `RenderingUpdate`, `FixedUpdate` and `LateUpdate` once per frame, in this order.

    /// Calls the rendering handlers, then the label handlers and the per-second handlers. The label and per-second
    /// handlers are called before `deltaTime` is added to their accumulated time.
    static void RenderingUpdate(float deltaTime);
    /// Despite its name, called once per frame with the frame's duration.
    static void FixedUpdate(float deltaTime);
    static void LateUpdate(float deltaTime);

    /// Applies the queued changes. While handlers of one kind are being called, the changes for this kind stay queued.
    static void CompletePendingCommands();

    static int64_t gGetFixedFrameCount();
    static int64_t gGetFrameCount();
    static int64_t gGetLateFrameCount();
};

}  // namespace Qelt
