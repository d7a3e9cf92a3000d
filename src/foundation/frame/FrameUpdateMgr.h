#pragma once

#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

namespace Qelt {

/// Calls registered handlers in every frame. There are five tables, each with one handler per key. Changes take effect
/// between the passes, and additions come before removals: unregistering a key and registering it again in the same
/// pass removes it. Registering an existing key logs an error and keeps the old handler. Empty keys are ignored. Main
/// thread only.
class FrameUpdateMgr {
public:
    /// Called with the frame's duration in seconds. The per-second handlers are called with the accumulated time,
    /// normally a little more than a second, of which each call uses up one second.
    using Handler = Callback<float>;

    /// Called with a value that rises to 1, stays and falls to 0 in six seconds, and with a number that alternates
    /// between 0 and 1 in each such cycle.
    using LabelHandler = Callback<float, int>;

    /// Clears the tables and the frame counts.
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

    // The three passes of a frame, in this order.
    /// Calls the rendering handlers, then the label and per-second handlers. The time passed to the last two does not
    /// include the current frame.
    static void RenderingUpdate(float deltaTime);
    /// Despite its name, called once per frame with the frame's duration.
    static void FixedUpdate(float deltaTime);
    static void LateUpdate(float deltaTime);

    /// Applies the pending changes, except to a table whose handlers are being called.
    static void CompletePendingCommands();

    static int64_t gGetFixedFrameCount();
    static int64_t gGetFrameCount();
    static int64_t gGetLateFrameCount();
};

}  // namespace Qelt
