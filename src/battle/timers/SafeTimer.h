#pragma once

/// A countdown in real seconds that is asked, and calls nobody. A new one is stopped.
class SafeTimer {
public:
    /// Like `Start`, but a duration of 0 or less is up at once.
    void Init(float duration, float elapsed);
    /// As if it had run for `elapsed` already.
    void Start(float duration, float elapsed = 0);
    /// Starts the timer so that it ends together with `other`.
    void Start(const SafeTimer& other);
    void Reset() { Start(duration_); }
    /// Lets that much time have passed.
    void OnResetStartTime(float seconds) { start_ -= seconds; }
    void SetTimeOK();
    void Stop() { isRunning_ = false; }
    void Clear() { *this = {}; }

    /// Running, and the time is up. It stays so until the next start.
    bool IsOK();
    /// How much has passed, from 0 to 1.
    float Percent() const;
    /// Below 0 once the time is up, and -1 while it is stopped.
    float SurplusTime() const;
    /// How much is left, from 1 to 0.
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
