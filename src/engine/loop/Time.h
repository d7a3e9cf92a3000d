#pragma once

#include <chrono>
#include <cstdint>

/// The source of the times in `Time`. Tests can replace it. Implementations must be thread-safe.
class Clock {
public:
    virtual ~Clock() = default;
    /// Monotonic time since the first use of the clock.
    virtual std::chrono::nanoseconds Elapsed() = 0;
    /// Time since 1970, UTC. Jumps when the device's date is set.
    virtual std::chrono::nanoseconds SinceEpoch() = 0;
    /// Local time minus UTC.
    virtual std::chrono::seconds LocalOffset() = 0;
    virtual void Sleep(std::chrono::nanoseconds duration) = 0;
};

class Time {
public:
    /// The clock must exist until the process exits.
    static void SetClock(Clock& clock);
    static Clock& CurrentClock();

    // For the functions from `Delta` to `FrameNumber`, the clock is read only once, at the start of each frame.

    /// Game seconds since the last frame. The real time is limited to a third of a second, then multiplied by `Scale`.
    static float Delta();
    static float UnscaledDelta();
    static double GameSeconds();
    /// The sum of the unscaled frame times.
    static double UnscaledSeconds();
    static float SecondsSinceSceneLoad();
    static int64_t FrameNumber();
    /// Returns the game time at which a delay that starts now is over. Subtracts a small tolerance, so that rounding
    /// errors of the frame times do not extend the delay by a frame.
    static double GameTimeAfter(float delay);

    /// The speed of game time, from the next frame on. 0 pauses the game.
    static float Scale();
    static void SetScale(float scale);

    /// Called when the game enters or leaves the background. In the background, frames have a duration of 0.
    static void SetSuspended(bool suspended);
    static bool IsSuspended();
    /// Real seconds without the time in the background, measured at each call. Sounds and films follow this time.
    static double AwakeSeconds();

    // The functions from `RealSeconds` to `LocalTicks` read the clock at each call and are thread-safe.

    static double RealSeconds();
    static int64_t TickMilliseconds();
    static int64_t UtcMilliseconds();
    /// Local date and time in units of 100 ns since the year 1.
    static int64_t LocalTicks();

    static void BeginFrame();
    static void NoteSceneLoad();
};

/// Measures real time since its construction or the last `Restart`.
class Stopwatch {
public:
    double Seconds() const { return Time::RealSeconds() - start_; }
    double Milliseconds() const { return Seconds() * 1000; }
    void Restart() { start_ = Time::RealSeconds(); }

private:
    double start_ = Time::RealSeconds();
};
