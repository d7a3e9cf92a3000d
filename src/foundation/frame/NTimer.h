#pragma once

#include <memory>
#include <string>

#include "engine/object/Callback.h"

namespace Qelt {

/// Countdowns and repeating timers in game seconds, updated by `FrameUpdateMgr::FixedUpdate`. Timers are added and
/// removed in `LateUpdate`, so a callback may create, start or destroy any timer. Exceptions of callbacks are logged.
/// Main thread only.
class NTimer {
public:
    class Timer;

    /// The end time of an endless timer.
    static constexpr int64_t INF = INT64_MAX;

    /// Registers `FixedUpdate` and `LateUpdate`. Call this function again after each `FrameUpdateMgr::Init`, which
    /// removes all handlers. Running timers then continue.
    static void Init();
    /// Removes all timers, but does not call their `Destroy`. To use a removed timer again, call its `Destroy` and then
    /// its `Start`, after the next `Init`.
    static void DeInit();

    /// Creates a timer that is not running.
    static std::shared_ptr<Timer> New();
    /// Creates and starts a countdown. The countdown runs even if the caller ignores the result.
    static std::shared_ptr<Timer> CountDown(float second, Callback<> callback);

    static void FixedUpdate(float deltaTime);
    static void LateUpdate(float deltaTime);
};

class NTimer::Timer : public std::enable_shared_from_this<Timer> {
public:
    /// Without a callback, poll `IsActive` to see whether the time is over.
    void StartCountdown(float second, Callback<> callback = {});
    /// Calls `callback` every `interval` seconds until `second` seconds have passed. Each interval begins at the
    /// previous call, so delays accumulate.
    void StartTick(float second, float interval, Callback<> callback);

    /// Starts from 0 with the same settings.
    void Restart();
    /// Starts the timer, or resumes it after `Pause`. Also works after `Destroy`.
    void Start();
    void Pause() { active_ = false; }
    /// Stops the timer and resets its time to 0.
    void Stop();
    /// Stops the timer and removes it from the updates. Called automatically when the time is over.
    void Destroy();

    const std::string& ID() const { return id_; }
    float Time() const { return time_; }
    float IntervalTime() const { return intervalTime_; }
    float Interval() const { return interval_; }
    float EndTime() const { return endTime_; }
    bool IsRepeat() const { return isRepeat_; }
    bool Active() const { return active_; }
    bool IsActive() const { return active_; }
    bool IsDestory() const { return isDestory_; }
    const Callback<>& CallBack() const { return callBack_; }

    /// The seconds until the countdown or the current interval is over, or -1 if the timer is not active.
    float RemainingTime() const;
    std::string ToString() const;

private:
    friend NTimer;

    Timer();
    void Advance(float deltaTime);

    std::string id_;
    Callback<> callBack_;
    float time_ = 0;
    float intervalTime_ = 0;
    float interval_ = 0;
    float endTime_ = 0;
    bool isRepeat_ = false;
    bool active_ = false;
    bool isDestory_ = false;
};

}  // namespace Qelt
