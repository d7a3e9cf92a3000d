#pragma once

#include <cstdint>
#include <tuple>

#include "engine/object/Callback.h"

class TickCallBackItem;

/// Runs callbacks in each frame, or at intervals of real or game time. Callbacks may add and remove any callback. A
/// callback that is added during a pass does not run in this pass.
class Tick {
public:
    // The passes of a frame. `Update` also runs the interval callbacks.

    static void Update();
    static void LateUpdate();
    static void FixedUpdate();

    // Adding a callback again to the same pass does nothing.

    static void AddUpdate(Callback<> fun);
    static void AddLateUpdate(Callback<> fun);
    static void AddFixUpdate(Callback<> fun);
    static void RemoveUpdate(const Callback<>& fun);
    static void RemoveLateUpdate(const Callback<>& fun);
    static void RemoveFixUpdate(const Callback<>& fun);

    /// Runs the callback every `interval` seconds, `repeat` times in total. If `repeat` is 0, the callback runs
    /// forever. Returns the id of the callback.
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
    /// If `scale` is 0, pauses the game, but also throws, since 0 has no reciprocal.
    static void SetTimeScale(float scale);
    static float ReciprocalTimeScale();

    /// Returns real time if `useRealtimeSinceStartup` is true, else game time.
    static double RealTime();
    static float RealDeltaTime();
    /// The real time of the last `Update`.
    static double RealtimeSinceStartup();
    /// The real time between the last two calls of `Update`.
    static float DeltaTimeSinceStartUp();
    /// The same as the frame's delta, since the fixed pass runs once a frame.
    static float FixDeltaTime();
    /// The number of passes so far.
    static int64_t TickDoFlag();

    static inline bool useRealtimeSinceStartup = true;
};
