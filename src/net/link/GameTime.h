#pragma once

#include <cstdint>
#include <functional>

/// The game server's clock, and the heartbeat that sets it and notices a dead link. Main thread only.
class GameTime {
public:
    static constexpr float HEART_BEAT_CYCLE = 30;                 ///< Seconds.
    static constexpr float HEART_BEAT_LONGEST_WAITING_TIME = 15;  ///< Seconds.
    static constexpr size_t DELAY_SAMPLE_COUNT = 10;

    /// What only the stages know. A question that is not set is answered with no.
    struct HeartBeatQuestions {
        std::function<bool()> isLoggedIn;
        std::function<bool()> stageNeedsHeartBeat;
    };

    /// The estimated one-way delay of the link, in milliseconds.
    static inline double Delay = 0;

    static void Init();
    static void DeInit();

    /// May come before or after `Init`.
    static void SetHeartBeatQuestions(HeartBeatQuestions questions);

    /// Once a frame. While both questions are answered with yes it sends a request each cycle and closes the link when
    /// the answer stays out; otherwise its timers stand still.
    static void Update();

    /// Sends one request now, without touching the cycle or the time-out.
    static void SyncServerTime();

    /// The server's time in milliseconds since the epoch. Until `HasServerTime` it counts from the program's start.
    static int64_t Time();
    static int64_t RrealtimeServerTime() { return Time(); }
    static bool HasServerTime();

    /// Real seconds since the program's start at the latest answer.
    static float LastHeartBeatAckTime();

    /// The local wall clock in milliseconds since the epoch, read as if it were UTC.
    static int64_t LocalTime();

    /// Milliseconds since the latest `ApplicationPause`: never below 0, and 0 before the first.
    static int64_t DurationSinceLastAppPause();
};
