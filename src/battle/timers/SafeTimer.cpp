/*
 * Measures a countdown by comparing a stored start time with the real clock, so nothing has to run
 * between two polls. isRunning_ gates IsOK and SurplusTime, while isOK_ remembers that the end was
 * reached. Each start clears that memory, except for an Init without a positive duration.
 */
#include "battle/timers/SafeTimer.h"

#include <algorithm>

#include "core/log/D.h"
#include "engine/loop/Time.h"
#include "engine/maths/Maths.h"

void SafeTimer::Init(float duration, float elapsed) {
    if (duration > 0) return Start(duration, elapsed);
    isRunning_ = isOK_ = true;
}

void SafeTimer::Start(float duration, float elapsed) {
    duration_ = duration;
    // Start(5, 2) at second 100 stores 98, so the countdown ends at second 103. A negative elapsed
    // counts as 0.
    start_ = Time::RealSeconds() - std::max(elapsed, 0.0f);
    isRunning_ = true;
    isOK_ = false;
}

// The copy runs even if other is stopped or has finished; IsOK then decides afresh from the copied
// times.
void SafeTimer::Start(const SafeTimer& other) {
    *this = other;
    isRunning_ = true;
    isOK_ = false;
}

void SafeTimer::SetTimeOK() {
    start_ = 0;
    isRunning_ = isOK_ = true;
}

bool SafeTimer::IsOK() {
    if (!isRunning_) return false;
    return isOK_ = isOK_ || duration_ <= Elapsed();
}

// Ignores isRunning_, so the value still grows after Stop. Without a positive duration it is 1.
float SafeTimer::Percent() const { return duration_ > 0 ? Maths::Clamp01(Elapsed() / duration_) : 1; }

float SafeTimer::SurplusTime() const { return isRunning_ ? duration_ - Elapsed() : -1; }

float SafeTimer::SurplusTimePercentage() const {
    const float remaining = SurplusTime();
    return remaining > 0 ? remaining / duration_ : 0;
}

void SafeTimer::ShowTimeInfo() const {
    Qelt::D::Error("{0}    开始时间  持续时间 {1}", static_cast<float>(start_), duration_);
}

float SafeTimer::Elapsed() const { return static_cast<float>(Time::RealSeconds() - start_); }
