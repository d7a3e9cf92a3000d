#pragma once

#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"

namespace Qelt {

/// Calls game code once a frame, from five tables with one handler to a key. Registering and unregistering take effect
/// between passes, additions first: a live key that is unregistered and registered again in one go ends up absent. A
/// key that is taken keeps its handler, with an error; an empty key is ignored. Main thread only.
class FrameUpdateMgr {
public:
    /// Gets the frame time; in the per-second table, the time gathered since, which is a little over a second.
    using Handler = Callback<float>;

    /// Gets a pulse that rises, holds and falls in six seconds, and a phase that alternates 0 and 1 with each pulse.
    using LabelHandler = Callback<float, int>;

    /// Empties the tables and zeroes the pass counts.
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

    // The three passes, in the order of a frame.
    /// Also runs the label and per-second tables, which see the time up to the frame before.
    static void RenderingUpdate(float deltaTime);
    /// Once a frame with the frame's time, in spite of its name.
    static void FixedUpdate(float deltaTime);
    static void LateUpdate(float deltaTime);

    /// Applies the queued changes now, except those of a table whose pass is running.
    static void CompletePendingCommands();

    static int64_t gGetFixedFrameCount();
    static int64_t gGetFrameCount();
    static int64_t gGetLateFrameCount();
};

}  // namespace Qelt
