/*
 * Checks the heartbeat and the server time estimated from its answers. The tests move a simulated
 * clock, so half a minute costs no real waiting, and they read the effects from the test server's
 * received messages, the recorded disconnects and the log. The conditions of the heartbeat read
 * two flags of the fixture, which a test can change while the heartbeat runs. Answers with a
 * chosen delay bypass the server and go straight to the message dispatch.
 */
#include "net/link/GameTime.h"

#include "core/toolbox/CommonTime.h"
#include "engine/loop/Application.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"
#include "net/link/MessageMgr.h"
#include "protocol/messages/HeartBeat.h"
#include "protocol/messages/Login.h"
#include "tests/support/game_server/LinkTest.h"

namespace {

constexpr const char* kTimeout = "HeartBeat ack timeout! disconnect";

class GameTimeTest : public LinkTest {
protected:
    bool loggedIn = true;
    bool playing = true;

    void SetUp() override { ASSERT_TRUE(Connect()); }

    void StartHeartBeat() {
        // The lambdas capture `this` and read the flags at each call, so a test may flip a flag
        // without setting the conditions again.
        GameTime::SetHeartBeatConditions({[this] { return loggedIn; }, [this] { return playing; }});
    }

    // Returns the total received so far, not the increase, so expected values grow from call to
    // call: 1, 2, 3.
    size_t RequestsAfter(double seconds) {
        RunSeconds(seconds);
        EXPECT_TRUE(Settle());
        return server.Received<cspb::HeartBeatReq>().size();
    }

    // The timestamp lies two delays back because a round trip covers the way twice: for a delay of
    // 40 ms the request seems to have left 80 ms ago. A negative delay puts the request into the
    // future.
    static void AnswerWithDelay(int64_t delay, int64_t serverTS = 0) {
        MessageMgr::Notify(
            cspb::HeartBeatAck{.clientTS = Qelt::Common::GetUtcTimestamp() - 2 * delay, .serverTS = serverTS});
    }
};

TEST_F(GameTimeTest, SendsARequestEvery30SecondsWhileLoggedIn) {
    EXPECT_EQ(RequestsAfter(60), 0u);
    StartHeartBeat();
    EXPECT_EQ(RequestsAfter(29.5), 0u);
    // Each condition alone must stop the requests. The blocked minutes don't restart the interval
    // either: after the 29.5 seconds above, one more second is enough for the first request.
    for (bool* answer : {&loggedIn, &playing}) {
        *answer = false;
        EXPECT_EQ(RequestsAfter(60), 0u);
        *answer = true;
    }
    EXPECT_EQ(RequestsAfter(1), 1u);
    EXPECT_EQ(RequestsAfter(30), 2u);
    Application::SetPaused(true);
    EXPECT_EQ(RequestsAfter(30), 3u) << "in the background";
    EXPECT_TRUE(GameTime::HasServerTime());
    EXPECT_FALSE(log.Contains(kTimeout));
}

TEST_F(GameTimeTest, ClosesAConnectionWithoutAnswersAfter15Seconds) {
    StartHeartBeat();
    server.StopAnswering();
    // The first request leaves after 30 seconds and its limit ends 15 seconds later, at 45. The
    // checks at 44.5 and 45.5 enclose that moment.
    RunSeconds(44.5);
    EXPECT_TRUE(GameServer::IsConnected());
    RunSeconds(1);
    EXPECT_EQ(disconnects.size(), 1u);

    ASSERT_TRUE(Connect());
    // A full interval and the limit would take 45 seconds, so the second timeout has to come
    // sooner after the new connection than the first one did.
    RunSeconds(30);
    EXPECT_EQ(disconnects.size(), 2u);
    EXPECT_EQ(log.Count(kTimeout), 2);
}

TEST_F(GameTimeTest, ANewConnectionOrLoginResetsTheTimeOut) {
    StartHeartBeat();
    server.StopAnswering();
    // With requests at 30, 60 and 90 seconds, the limits would end at 45, 75 and 105. The
    // connection at 44 and the login at 74 each come one second before such an end and cancel it.
    RunSeconds(44);
    ASSERT_TRUE(Connect());
    RunSeconds(30);
    MessageMgr::Notify(cspb::LoginAck{});
    RunSeconds(30);
    EXPECT_FALSE(log.Contains(kTimeout));

    // A refused login must not cancel the limit: this one arrives at 104 seconds, and the timeout
    // still follows at 105.
    MessageMgr::Notify(cspb::LoginAck{.errCode = cspb::ErrCodePfAuthFailed});
    RunSeconds(2);
    EXPECT_TRUE(log.Contains(kTimeout));
}

TEST_F(GameTimeTest, EstimatesTheDelayFromTheLatestTenAnswers) {
    // The result is a mean without outliers: 80 and 100 are left out of their rows, while 25 and
    // 50 still count, as in (2 + 4 + 20 + 50) / 4 = 19. In the row of eleven the oldest sample, 0,
    // has dropped out: (9 * 20 + 30) / 10 = 21.
    const std::pair<std::vector<int64_t>, double> delaysBySamples[] = {
        {{40, 80}, 40},       {{40, 50, 60}, 50}, {{10, 10, 100}, 10},
        {{10, 10, 25}, 15},   {{-8, -8, -8}, -8}, {{0, 20, 20, 20, 20, 20, 20, 20, 20, 20, 30}, 21},
        {{2, 4, 20, 50}, 19},
    };
    for (const auto& [samples, delay] : delaysBySamples) {
        // Forgets the samples of the previous row, which would otherwise count among the latest
        // ten.
        GameTime::Init();
        for (const int64_t sample : samples) AnswerWithDelay(sample);
        EXPECT_DOUBLE_EQ(GameTime::Delay, delay) << testing::PrintToString(samples);
    }
}

TEST_F(GameTimeTest, ContinuesFromTheLatestAnswerWithinTheLimits) {
    clock.Advance(4);
    EXPECT_FALSE(GameTime::HasServerTime());
    // Until the first answer the local clock stands in for the server's.
    EXPECT_NEAR(GameTime::Time(), Time::RealSeconds() * 1000, 1);

    AnswerWithDelay(40, 1'700'000'000'000);
    clock.Advance(2.5);
    // The server's timestamp, plus the delay of 40 ms, plus the 2500 ms since the answer.
    EXPECT_NEAR(GameTime::Time(), 1'700'000'002'540, 1);

    // Subtracting this client time from the present, or adding to this server time, exceeds 64
    // bits, so the values must be limited before they are used.
    MessageMgr::Notify(cspb::HeartBeatAck{.clientTS = INT64_MIN, .serverTS = INT64_MAX});
    clock.Advance(1);
    EXPECT_GT(GameTime::Time(), 0);
}

TEST_F(GameTimeTest, SendsARequestWithoutATimeOutWhenTheGameIsResumed) {
    StartHeartBeat();
    server.StopAnswering();
    EXPECT_EQ(GameTime::DurationSinceLastAppPause(), 0);
    EventMgr::FireEvent(TEventType::ApplicationPause);
    clock.Advance(90);
    EXPECT_EQ(GameTime::DurationSinceLastAppPause(), 90'000);

    // Both resumes fire, but the total below is one: a resume outside of play sends nothing.
    for (const bool inPlay : {false, true}) {
        playing = inPlay;
        EventMgr::FireEvent(TEventType::ApplicationResume, {GameTime::DurationSinceLastAppPause()});
    }
    // 20 seconds exceed the limit of 15 but not the interval of 30, so the request comes from the
    // resume, and its missing answer must not close the connection.
    EXPECT_EQ(RequestsAfter(20), 1u);
    EXPECT_FALSE(log.Contains(kTimeout));
}

}  // namespace
