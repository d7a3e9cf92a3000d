#pragma once

#include <cstdint>
#include <tuple>

#include "engine/object/Callback.h"

class TickCallBackItem;

/// Calls back in each frame, or at intervals of real or game time. Callbacks may add and remove any callback; one that
/// is added during a pass first runs in the next.
class Tick {
public:
    // The passes of a frame. The first also runs the interval callbacks.
    static void Update();
    static void LateUpdate();
    static void FixedUpdate();

    // A callback is listed at most once in each.
    static void AddUpdate(Callback<> fun);
    static void AddLateUpdate(Callback<> fun);
    static void AddFixUpdate(Callback<> fun);
    static void RemoveUpdate(const Callback<>& fun);
    static void RemoveLateUpdate(const Callback<>& fun);
    static void RemoveFixUpdate(const Callback<>& fun);

    /// Runs `repeat` times, or with 0 for ever. Gives its id.
    static int AddCallback(Callback<> fun, float interval, uint32_t repeat, bool ignoreTimeScale);
    /// A callback with arguments can be removed only by its id.
    template <class... Arguments>
    static int AddCallback(Callback<Arguments...> fun, std::tuple<std::decay_t<Arguments>...> arguments, float interval,
                           uint32_t repeat, bool ignoreTimeScale) {
        return AddCallback([=] { std::apply(fun, arguments); }, interval, repeat, ignoreTimeScale);
    }
    static int AddDelayCallback(Callback<> fun, float delay, bool ignoreTimeScale) {
        return AddCallback(std::move(fun), delay, /*repeat=*/1, ignoreTimeScale);
    }
    static void RemoveCallback(const Callback<>& fun);
    static void RemoveCallback(int id);
    static bool RecycleCBListItem(TickCallBackItem* item);

    static float TimeScale();
    /// With 0 the game pauses and this throws, since there is no reciprocal.
    static void SetTimeScale(float scale);
    static float ReciprocalTimeScale();

    /// Real or game time, as `useRealtimeSinceStartup` says.
    static double RealTime();
    static float RealDeltaTime();
    /// Real time at the last `Update`.
    static double RealtimeSinceStartup();
    /// Real time between the last two calls of `Update`.
    static float DeltaTimeSinceStartUp();
    /// The fixed pass comes once a frame.
    static float FixDeltaTime();
    /// Counts the passes.
    static int64_t TickDoFlag();

    static inline bool useRealtimeSinceStartup = true;
};
