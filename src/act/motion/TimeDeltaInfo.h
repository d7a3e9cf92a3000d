#pragma once

/// The time step that acts are updated with, in seconds.
class TimeDeltaInfo {
public:
    static const TimeDeltaInfo ZERO;

    constexpr TimeDeltaInfo(float sourceTime, float factor, float time)
        : sourceTime_(sourceTime), factor_(factor), time_(time) {}

    /// The frame's own step.
    constexpr float SourceDeltaTime() const { return sourceTime_; }
    constexpr float ScalFactor() const { return factor_; }
    /// The step that counts.
    constexpr float DeltaTime() const { return time_; }

private:
    float sourceTime_;
    float factor_;
    float time_;
};

inline constexpr TimeDeltaInfo TimeDeltaInfo::ZERO{0, 1, 0};
