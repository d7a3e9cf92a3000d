#pragma once

#include "foundation/frame/NTimer.h"

/// A timer in game seconds. `After` and `Every` replace the previous countdown. The destructor stops the timer.
class OwnedTimer {
public:
    OwnedTimer() = default;
    OwnedTimer(const OwnedTimer&) = delete;
    OwnedTimer& operator=(const OwnedTimer&) = delete;
    ~OwnedTimer() { Stop(); }

    /// Without a callback, poll `IsActive` to see whether the time is over.
    void After(float seconds, Callback<> callback = {}) { Timer().StartCountdown(seconds, std::move(callback)); }
    /// Calls `callback` every `seconds` until the timer is stopped, at most once per frame.
    void Every(float seconds, Callback<> callback) {
        Timer().StartTick(static_cast<float>(Qelt::NTimer::INF), seconds, std::move(callback));
    }
    void Stop() {
        if (timer_) timer_->Stop();
    }

    bool IsActive() const { return timer_ && timer_->IsActive(); }
    /// In seconds, or -1 if the timer is not active.
    float RemainingTime() const { return timer_ ? timer_->RemainingTime() : -1; }

private:
    Qelt::NTimer::Timer& Timer() { return *(timer_ ? timer_ : timer_ = Qelt::NTimer::New()); }

    std::shared_ptr<Qelt::NTimer::Timer> timer_;
};
