#pragma once

#include "foundation/frame/NTimer.h"

/// A timer in game seconds that ends with its holder. Starting it again replaces what it was counting.
class UnitTimer {
public:
    UnitTimer() = default;
    UnitTimer(const UnitTimer&) = delete;
    UnitTimer& operator=(const UnitTimer&) = delete;
    ~UnitTimer() { Stop(); }

    /// Without a callback it is a cool-down to be asked.
    void After(float seconds, Callback<> callback = {}) { Timer().StartCountdown(seconds, std::move(callback)); }
    /// Until it is stopped, and at most once a frame.
    void Every(float seconds, Callback<> callback) {
        Timer().StartTick(static_cast<float>(Qelt::NTimer::INF), seconds, std::move(callback));
    }
    void Stop() {
        if (timer_) timer_->Stop();
    }

    bool IsActive() const { return timer_ && timer_->IsActive(); }
    /// -1 while it is not counting.
    float RemainingTime() const { return timer_ ? timer_->RemainingTime() : -1; }

private:
    Qelt::NTimer::Timer& Timer() { return *(timer_ ? timer_ : timer_ = Qelt::NTimer::New()); }

    std::shared_ptr<Qelt::NTimer::Timer> timer_;
};
