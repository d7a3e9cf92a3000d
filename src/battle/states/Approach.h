#pragma once

#include "engine/loop/Time.h"
#include "engine/maths/Maths.h"

/// Detects that a unit is stuck: it no longer gets nearer to its goal.
struct Approach {
    /// Starts to measure at the current distance.
    void Begin(float distance) {
        constexpr float kSecondsToProgress = 1;
        nearest = distance;
        timeOut = Time::GameTimeAfter(kSecondsToProgress);
        hasStalled = false;
    }
    /// Call this with the distance to the new goal. Does not restart the time-out. Otherwise, a stuck unit that often
    /// changes its goal would never count as stuck.
    void ChangeGoal(float distance) {
        if (timeOut > 0 && !hasStalled) nearest = distance;
    }
    /// Call this regularly with the current distance. The unit has stalled if it gets less than 0.1 nearer within a
    /// second.
    void Update(float distance) {
        constexpr float kProgress = 0.1f;
        if (distance < nearest - kProgress)
            Begin(distance);
        else if (Time::GameSeconds() >= timeOut)
            hasStalled = true;
    }

    bool hasStalled = false;
    float nearest = Maths::kInfinity;
    /// The unit is stuck if it does not get nearer before this game time.
    double timeOut = 0;
};
