/*
 * Starts countdowns and ticks, runs numbered passes of a quarter second and compares the numbers
 * of the passes in which callbacks fired. A timer checks the time gathered in earlier passes, so
 * pass n sees (n - 1) * 0.25 seconds, and a countdown of one second fires in pass 5. Timers are
 * driven by FrameUpdateMgr, whose queued changes must be applied before the first pass counts. The
 * later tests restart one or both managers while timers are running.
 */
#include "foundation/frame/NTimer.h"

#include "foundation/frame/FrameUpdateMgr.h"
#include "tests/support/EngineTest.h"

namespace {

using Qelt::FrameUpdateMgr;
using Qelt::NTimer;
using testing::ElementsAre;
using testing::IsEmpty;

class NTimerTest : public EngineTest {
protected:
    NTimerTest() {
        NTimer::Init();
        // Init only queues its registration; without this call the first pass could miss the
        // timers.
        FrameUpdateMgr::CompletePendingCommands();
    }

    /// Finishes the current frame, then runs frames of a quarter second.
    void Pass(int count) {
        FrameUpdateMgr::LateUpdate(0);
        for (const int last = pass + count; pass < last;) {
            // Raised before the update, so that a callback notes the number of the pass it runs
            // in.
            ++pass;
            FrameUpdateMgr::FixedUpdate(0.25f);
            FrameUpdateMgr::LateUpdate(0.25f);
        }
    }

    int pass = 0;
    std::vector<int> fired;
    Callback<> note = [this] { fired.push_back(pass); };
};

TEST_F(NTimerTest, ACountdownFiresOnceInThePassAfterItsEndTime) {
    NTimer::CountDown(0, note);
    NTimer::CountDown(1, note);
    const auto coolDown = NTimer::CountDown(1, nullptr);
    Pass(3);
    // Three passes make 0.75 seconds, which leaves 0.25 of the one second.
    EXPECT_EQ(coolDown->RemainingTime(), 0.25f);
    Pass(10);
    EXPECT_THAT(fired, ElementsAre(1, 5));
    EXPECT_EQ(coolDown->RemainingTime(), -1);
}

TEST_F(NTimerTest, TicksDoNotCarryExcessTimeOverAndTickAtTheEndOnlyIfDue) {
    // With 1.25 and 0.5, the end comes in pass 6, only 0.25 after the last tick, so there is no
    // tick at the end. With 0.6, a tick comes 0.75 seconds after the last one and the extra 0.15
    // is dropped; carrying it over would give passes 4, 6 and 9. The endless timer must stay the
    // last case, since it would go on ticking into the next.
    const struct {
        float end, interval;
        std::vector<int> passes;
    } cases[] = {{1, 0.5f, {3, 5}},
                 {1.25f, 0.5f, {3, 5}},
                 {0.5f, 0, {1, 2, 3}},
                 {static_cast<float>(NTimer::INF), 0.6f, {4, 7, 10}}};
    for (const auto& [end, interval, passes] : cases) {
        fired.clear();
        pass = 0;
        // Nobody keeps the timer, so being started has to keep it alive.
        NTimer::New()->StartTick(end, interval, note);
        Pass(10);
        EXPECT_EQ(fired, passes) << end << " " << interval;
    }
}

TEST_F(NTimerTest, PauseKeepsTheTimeAndStopDoesNot) {
    const auto paused = NTimer::CountDown(1, note);
    const auto stopped = NTimer::CountDown(1, note);
    Pass(2);
    paused->Pause();
    stopped->Stop();
    Pass(8);
    paused->Start();
    stopped->Start();
    Pass(8);
    // Both had run for 0.5 seconds. The paused one needs another 0.5 from pass 11 and fires in
    // pass 13; the stopped one starts from zero and fires in pass 15.
    EXPECT_THAT(fired, ElementsAre(13, 15));
}

TEST_F(NTimerTest, StartResumesADestroyedTimer) {
    const auto timer = NTimer::CountDown(0, note);
    timer->Destroy();
    // Destroying twice has no further effect.
    timer->Destroy();
    timer->Start();
    Pass(3);
    timer->Restart();
    Pass(3);
    EXPECT_THAT(fired, ElementsAre(1, 4));
}

TEST_F(NTimerTest, ACallbackMayStartItsOwnTimerWithAnotherCallback) {
    const auto timer = NTimer::New();
    // The lambda is replaced while it is still running. It fires in pass 1, and the new half
    // second ends in pass 3.
    timer->StartCountdown(0, [&] { timer->StartCountdown(0.5f, note); });
    Pass(6);
    EXPECT_THAT(fired, ElementsAre(3));
}

TEST_F(NTimerTest, AnExceptionInATickDoesNotAffectOtherTimers) {
    NTimer::New()->StartTick(NTimer::INF, 0.5f, [] { throw std::runtime_error("broken"); });
    NTimer::CountDown(1, note);
    Pass(6);
    EXPECT_THAT(fired, ElementsAre(5));
    EXPECT_THAT(log.Errors(), ElementsAre("broken", "broken"));
}

TEST_F(NTimerTest, ACallbackMayCallDeInit) {
    NTimer::CountDown(0, NTimer::DeInit);
    // Due in the same pass as the DeInit before it, and must no longer fire.
    NTimer::CountDown(0, note);
    Pass(3);
    EXPECT_THAT(fired, IsEmpty());
}

TEST_F(NTimerTest, InitMayFollowDeInitWithinAFrameAndWithinAPass) {
    const Callback<> startAnew = [] {
        NTimer::DeInit();
        NTimer::Init();
    };
    // FrameUpdateMgr applies removals last and logs an error for a key in use, so an Init right
    // after DeInit could collide with the old registration. It is tried between passes here and
    // within a pass on the next line.
    startAnew();
    NTimer::CountDown(0, startAnew);
    Pass(1);
    NTimer::CountDown(0.25f, note);
    Pass(5);
    EXPECT_THAT(fired, ElementsAre(3));
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(NTimerTest, ASecondInitKeepsTheTimersAlsoAfterFrameUpdateMgrInit) {
    NTimer::CountDown(1, note);
    Pass(2);
    NTimer::Init();
    Pass(1);
    // This drops the handlers of all users, so the timers stand still until NTimer::Init registers
    // again. The countdown keeps its time and fires in pass 5, as if undisturbed.
    FrameUpdateMgr::Init();
    NTimer::Init();
    FrameUpdateMgr::CompletePendingCommands();
    Pass(5);
    EXPECT_THAT(fired, ElementsAre(5));
}

TEST_F(NTimerTest, AnIdleTimerWithoutReferencesIsDestroyed) {
    // The weak pointer does not keep the timer alive, and it was never started.
    const std::weak_ptr<NTimer::Timer> timer = NTimer::New();
    Pass(1);
    EXPECT_TRUE(timer.expired());
}

}  // namespace
