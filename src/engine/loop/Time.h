#pragma once

#include <chrono>
#include <cstdint>

/// Where all time comes from; a test puts in its own. It is read from any thread.
class Clock {
public:
    virtual ~Clock() = default;
    /// Since the start of the program. It never jumps.
    virtual std::chrono::nanoseconds Elapsed() = 0;
    /// Since 1970, UTC. It jumps when the device's date is set.
    virtual std::chrono::nanoseconds SinceEpoch() = 0;
    /// How far local time is ahead of UTC.
    virtual std::chrono::seconds LocalOffset() = 0;
    virtual void Sleep(std::chrono::nanoseconds duration) = 0;
};

class Time {
public:
    /// The clock must last as long as the process.
    static void SetClock(Clock& clock);
    static Clock& CurrentClock();

    // These stand still during a frame.
    /// Game seconds since the last frame. A stall counts as a third of a second at most, so the game never leaps.
    static float Delta();
    static float UnscaledDelta();
    static double GameSeconds();
    /// The sum of the unscaled frame times.
    static double UnscaledSeconds();
    static float SecondsSinceSceneLoad();
    static int64_t FrameNumber();
    /// The game time at which a delay that starts now is over, forgiving the rounding of frame times.
    static double GameTimeAfter(float delay);

    /// How fast game time runs from the next frame on; 0 pauses it.
    static float Scale();
    static void SetScale(float scale);

    /// While the game rests in the background, no frame takes any time.
    static void SetResting(bool resting);
    static bool IsResting();
    /// Real seconds without those in which the game rested: the pace of sounds and films.
    static double AwakeSeconds();

    // These read the clock, from any thread.
    static double RealSeconds();
    static int64_t TickMilliseconds();
    static int64_t UtcMilliseconds();
    /// Local date and time in steps of 100 ns since the first moment of the year 1.
    static int64_t LocalTicks();

    static void BeginFrame();
    static void NoteSceneLoad();
};

/// Measures real time from its construction.
class Stopwatch {
public:
    double Seconds() const { return Time::RealSeconds() - start_; }
    double Milliseconds() const { return Seconds() * 1000; }
    void Restart() { start_ = Time::RealSeconds(); }

private:
    double start_ = Time::RealSeconds();
};
