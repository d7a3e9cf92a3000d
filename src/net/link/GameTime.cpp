/*
 * Estimates the server's time between heartbeat answers and closes the connection if an answer is
 * late. `Update` runs two countdowns, one to the next request and one to the answer's deadline.
 * `OnHeartBeatAck` stores the server's timestamp, the moment of arrival and a delay sample, from
 * which `Time` extrapolates. A heartbeat answer, a successful login or a newly opened link cancels
 * the deadline. The conditions are stored apart from the rest, so `Init` does not reset them.
 */
#include "net/link/GameTime.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <vector>

#include "base/Immortal.h"
#include "core/log/D.h"
#include "core/toolbox/CommonTime.h"
#include "engine/loop/Time.h"
#include "net/events/EventMgr.h"
#include "net/link/CappedStopwatch.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/Login.h"

namespace {

constexpr const char* kListener = "GameTime";

// In multiples of the median: with a median of 40 ms, samples above 40 + 60 = 100 ms are dropped.
constexpr double kOutlierDistance = 1.5;

/// Limits the server's time, so that callers can add and subtract without overflow.
constexpr double kClockLimit = 1e18;

struct ServerClock {
    std::optional<int64_t> serverTimestamp;
    // Must be set together with `serverTimestamp`, because `Time` adds the seconds since this
    // moment to that timestamp.
    float lastAckTime = 0;
    // Half round trips in milliseconds, oldest first, at most `DELAY_SAMPLE_COUNT`.
    std::vector<double> delaySamples;
    std::optional<int64_t> localTimeAtPause;
};

struct HeartBeat {
    /// Counts real time, because the connection stays open while the game is paused.
    CappedStopwatch stopwatch;
    float cycleTimer = GameTime::HEART_BEAT_CYCLE;
    // Empty while `Update` awaits no answer.
    std::optional<float> timeoutTimer;
    bool timeoutMark = false;  ///< True after the connection was closed because an answer was late.
};

Immortal<ServerClock> gServerClock;
Immortal<HeartBeat> gHeartBeat;
Immortal<GameTime::HeartBeatConditions> gHeartBeatConditions;

bool IsTrue(const std::function<bool()>& condition) { return condition && condition(); }

float RealSeconds() { return static_cast<float>(Time::RealSeconds()); }

// Averages the samples without the high outliers; low ones stay. Works on a copy, because sorting
// the original would lose the order of arrival, by which `OnHeartBeatAck` drops the oldest.
// Example: 200, 40, 50 has the median 50, so 200 is removed (150 > 75) and the result is 45.
double FilteredDelay(std::vector<double> samples) {
    if (samples.empty()) return 0;
    if (samples.size() < 3) return samples.front();
    std::ranges::sort(samples);
    const double median = samples[samples.size() / 2];
    // The median can be negative if the device's clock was set back. The allowed distance from the median must not be
    // negative, because the median itself would then be removed.
    std::erase_if(samples, [&](double sample) { return sample - median > std::max(kOutlierDistance * median, 0.0); });
    // Never divides by zero: the median's distance from itself is 0, so it is not removed.
    return std::reduce(samples.begin(), samples.end()) / samples.size();
}

void UpdateDelayTime() { GameTime::Delay = FilteredDelay(gServerClock->delaySamples); }

void ResetTimeout() {
    gHeartBeat->timeoutTimer.reset();
    gHeartBeat->timeoutMark = false;
}

void ProcessHeartBeatCycle() { MessageMgr::Send(cspb::HeartBeatReq{.clientTS = Qelt::Common::GetUtcTimestamp()}); }

void ProcessHeartBeatACKTimeout() {
    Qelt::D::Error("HeartBeat ack timeout! disconnect");
    // Only the first time-out disconnects. Later ones just log until `ResetTimeout` clears the
    // mark.
    if (!std::exchange(gHeartBeat->timeoutMark, true)) GameServer::Disconnect();
}

void OnHeartBeatAck(const cspb::HeartBeatAck& msg) {
    ServerClock& clock = *gServerClock;
    clock.lastAckTime = RealSeconds();
    clock.serverTimestamp = msg.serverTS;
    if (clock.delaySamples.size() >= GameTime::DELAY_SAMPLE_COUNT) clock.delaySamples.erase(clock.delaySamples.begin());
    // Converted before the subtraction, because the difference of two arbitrary 64-bit integers
    // can overflow.
    const double roundTrip = static_cast<double>(Qelt::Common::GetUtcTimestamp()) - static_cast<double>(msg.clientTS);
    // Assumes that both directions take equally long: a request stamped 1000 and answered at 1080
    // gives 40 ms.
    clock.delaySamples.push_back(roundTrip / 2);
    UpdateDelayTime();
    ResetTimeout();
}

void OnLoginAck(const cspb::LoginAck& msg) {
    if (msg.errCode == cspb::ErrCodeSuccess) ResetTimeout();
}

void OnApplicationPause() { gServerClock->localTimeAtPause = GameTime::LocalTime(); }

void OnApplicationResume() {
    // Updates the server's time at once instead of waiting for the cycle timer.
    if (IsTrue(gHeartBeatConditions->stageNeedsHeartBeat) && !gHeartBeat->timeoutMark) ProcessHeartBeatCycle();
}

}  // namespace

void GameTime::Init() {
    DeInit();
    // Forgets the server's time, but the reset below keeps `lastAckTime`, so
    // `LastHeartBeatAckTime` still returns the latest answer's moment.
    Delay = 0;
    *gServerClock = {.lastAckTime = gServerClock->lastAckTime};
    *gHeartBeat = {};
    MessageMgr::RegisterMsg<cspb::HeartBeatAck>(kListener, &OnHeartBeatAck);
    MessageMgr::RegisterMsg<cspb::LoginAck>(kListener, &OnLoginAck);
    GameServer::LinkOpened().Add(&ResetTimeout);
    EventMgr::RegisterEvent(TEventType::ApplicationPause, &OnApplicationPause, kListener);
    EventMgr::RegisterEvent(TEventType::ApplicationResume, &OnApplicationResume, kListener);
}

void GameTime::DeInit() {
    MessageMgr::UnregisterMsg(kListener);
    GameServer::LinkOpened().Remove(&ResetTimeout);
    EventMgr::UnregisterEvent(kListener);
    // `Delay` and the server's timestamp stay, so `Time` keeps working after `DeInit`.
    gServerClock->delaySamples.clear();
}

void GameTime::SetHeartBeatConditions(HeartBeatConditions conditions) { *gHeartBeatConditions = std::move(conditions); }

void GameTime::Update() {
    HeartBeat& heartBeat = *gHeartBeat;
    // Counted even if the conditions are false. Otherwise, the first frame after they become true
    // would charge the skipped time, up to a second, to the timers.
    const float passed = static_cast<float>(heartBeat.stopwatch.Count()) / 1000;
    if (!IsTrue(gHeartBeatConditions->isLoggedIn) || !IsTrue(gHeartBeatConditions->stageNeedsHeartBeat)) return;
    if (heartBeat.timeoutTimer) *heartBeat.timeoutTimer -= passed;
    heartBeat.cycleTimer -= passed;

    if (heartBeat.cycleTimer <= 0) {
        heartBeat.cycleTimer = HEART_BEAT_CYCLE;
        // Set after the subtraction above, so the answer gets the full 15 seconds. The wait also
        // runs if the request was dropped for lack of a connection.
        heartBeat.timeoutTimer = HEART_BEAT_LONGEST_WAITING_TIME;
        ProcessHeartBeatCycle();
    }
    if (heartBeat.timeoutTimer && *heartBeat.timeoutTimer <= 0) {
        // Cleared first, so the time-out is handled once and not again in the next frame.
        heartBeat.timeoutTimer.reset();
        ProcessHeartBeatACKTimeout();
    }
}

// Starts no deadline of its own, but its answer cancels one that is running.
void GameTime::SyncServerTime() { ProcessHeartBeatCycle(); }

int64_t GameTime::Time() {
    const auto elapsed = static_cast<int64_t>((RealSeconds() - gServerClock->lastAckTime) * 1000);
    // With the timestamp 1,000,000, an answer 5 s ago and a delay of 40 ms, the result is
    // 1,005,040.
    const double sum = static_cast<double>(gServerClock->serverTimestamp.value_or(0)) + static_cast<double>(elapsed);
    // Clamped before the cast, because casting a double outside the range of `int64_t` is
    // undefined.
    return static_cast<int64_t>(std::clamp(Delay + sum, -kClockLimit, kClockLimit));
}

bool GameTime::HasServerTime() { return gServerClock->serverTimestamp.has_value(); }

float GameTime::LastHeartBeatAckTime() { return gServerClock->lastAckTime; }

int64_t GameTime::LocalTime() { return Qelt::Common::GetLocalTimestamp(); }

int64_t GameTime::DurationSinceLastAppPause() {
    const std::optional<int64_t> pause = gServerClock->localTimeAtPause;
    // The local time can jump back if the clock or the time zone is changed, hence the lower limit
    // of 0.
    return pause ? std::max<int64_t>(LocalTime() - *pause, 0) : 0;
}
