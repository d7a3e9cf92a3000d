#pragma once

/// The time step for the update of acts, in seconds.
class TimeDeltaInfo {
public:
    static const TimeDeltaInfo ZERO;

    constexpr TimeDeltaInfo(float sourceTime, float factor, float time)
        : sourceTime_(sourceTime), factor_(factor), time_(time) {}

    /// The time step of the frame.
    constexpr float SourceDeltaTime() const { return sourceTime_; }
    constexpr float ScalFactor() const { return factor_; }
    /// The time step that acts use.
    constexpr float DeltaTime() const { return time_; }

private:
    float sourceTime_;
    float factor_;
    float time_;
};

inline constexpr TimeDeltaInfo TimeDeltaInfo::ZERO{0, 1, 0};
