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
    /// Called with the frame's duration in seconds. Per-second handlers are different: they are called when more than
    /// one second has accumulated, with the accumulated time. The time above one second is carried over to the next
    /// call.
    using Handler = Callback<float>;

    /// For labels that fade in and out in cycles of six seconds. The first argument is the opacity, from 0 to 1. The
    /// second argument alternates between 0 and 1 from cycle to cycle.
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

    /// Calls the rendering, label and per-second handlers, in this order. `deltaTime` affects the label and per-second
    /// handlers only from the next frame.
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
