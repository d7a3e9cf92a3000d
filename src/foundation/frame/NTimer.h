#pragma once

#include <memory>
#include <string>

#include "engine/object/Callback.h"

namespace Qelt {

/// Countdowns and repeating ticks in game seconds, advanced by `FrameUpdateMgr`'s fixed pass. Timers join and leave in
/// the late pass, so callbacks may do to any timer what they like; one that throws is logged and counts as made.
/// Main thread only.
class NTimer {
public:
    class Timer;

    /// The end time of a timer that never ends.
    static constexpr int64_t INF = INT64_MAX;

    /// To be called after each `FrameUpdateMgr::Init`. A second call keeps the timers.
    static void Init();
    /// Timers that are still held stand still until they are destroyed and started again.
    static void DeInit();

    /// A timer that is not counting yet.
    static std::shared_ptr<Timer> New();
    /// The timer runs to its end whether the result is kept or not.
    static std::shared_ptr<Timer> CountDown(float second, Callback<> callback);

    static void FixedUpdate(float deltaTime);
    static void LateUpdate(float deltaTime);
};

class NTimer::Timer : public std::enable_shared_from_this<Timer> {
public:
    /// Without a callback it is a plain cool-down to be asked.
    void StartCountdown(float second, Callback<> callback = {});
    /// Ticks until `second` has passed. What a frame overshoots an interval by is dropped.
    void StartTick(float second, float interval, Callback<> callback);

    /// Starts again from 0, with the same settings.
    void Restart();
    /// Goes on from the current times. It also brings a destroyed timer back.
    void Start();
    void Pause() { active_ = false; }
    /// Pauses and goes back to 0.
    void Stop();
    /// Stops and leaves the service. A timer that reaches its end does so by itself.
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

    /// To the next tick, or to a countdown's end; -1 when not active.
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
