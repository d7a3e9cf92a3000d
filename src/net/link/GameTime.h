#pragma once

#include <cstdint>
#include <functional>

/// The game server's clock, and the heartbeat that updates it and detects a dead connection. Main thread only.
class GameTime {
public:
    static constexpr float HEART_BEAT_CYCLE = 30;                 ///< Seconds.
    static constexpr float HEART_BEAT_LONGEST_WAITING_TIME = 15;  ///< Seconds.
    static constexpr size_t DELAY_SAMPLE_COUNT = 10;

    /// The conditions for the heartbeat. An empty function counts as false.
    struct HeartBeatConditions {
        std::function<bool()> isLoggedIn;
        std::function<bool()> stageNeedsHeartBeat;
    };

    /// The estimated one-way delay of the connection, in milliseconds.
    static inline double Delay = 0;

    static void Init();
    static void DeInit();

    /// May be called before or after `Init`.
    static void SetHeartBeatConditions(HeartBeatConditions conditions);

    /// Call it once per frame. While both `HeartBeatConditions` are true, requests the server's time every
    /// `HEART_BEAT_CYCLE` seconds, and closes the connection if an answer is late. While one of the conditions is
    /// false, pauses the timer of the requests and the time-out of the answer.
    static void Update();

    /// Requests the server's time immediately. Does not delay the next request of `Update`.
    static void SyncServerTime();

    /// The server's time in milliseconds since 1970. Only valid if `HasServerTime` is true.
    static int64_t Time();
    static int64_t RrealtimeServerTime() { return Time(); }
    static bool HasServerTime();

    /// The value of `Time::RealSeconds` at the latest heartbeat answer, or 0 if there was none.
    static float LastHeartBeatAckTime();

    /// The device's local time, as milliseconds from 1970-01-01 00:00 local time.
    static int64_t LocalTime();

    /// Milliseconds since the latest event `ApplicationPause`, or 0 if there was none. Never negative.
    static int64_t DurationSinceLastAppPause();
};
