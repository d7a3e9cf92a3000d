#pragma once

/// A countdown in real seconds without a callback: poll `IsOK`. A new timer is stopped.
class SafeTimer {
public:
    /// Like `Start`. If `duration` is 0 or less, the countdown ends immediately, and `TotalTime` does not change.
    void Init(float duration, float elapsed);
    /// Starts as if `elapsed` seconds had passed already.
    void Start(float duration, float elapsed = 0);
    /// Starts with the duration and start time of `other`.
    void Start(const SafeTimer& other);
    void Reset() { Start(duration_); }
    /// Moves the start time back by `seconds`, so that the countdown ends earlier.
    void OnResetStartTime(float seconds) { start_ -= seconds; }
    void SetTimeOK();
    void Stop() { isRunning_ = false; }
    void Clear() { *this = {}; }

    /// True from the end of the countdown until the next start or stop.
    bool IsOK();
    /// The elapsed fraction of the duration, from 0 to 1.
    float Percent() const;
    /// The remaining seconds: negative after the end, and -1 while stopped.
    float SurplusTime() const;
    /// The remaining fraction of the duration, from 1 to 0.
    float SurplusTimePercentage() const;

    float TotalTime() const { return duration_; }
    double StartTime() const { return start_; }
    bool IsRunning() const { return isRunning_; }
    void ShowTimeInfo() const;

private:
    float Elapsed() const;

    float duration_ = 0;
    double start_ = 0;
    bool isRunning_ = false;
    bool isOK_ = false;
};
