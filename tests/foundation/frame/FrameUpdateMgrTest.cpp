/*
 * Registers handlers under keys and pumps frames by hand to see who is called, in which pass and
 * how often. Registering and unregistering only queue a change, which is applied between passes,
 * so the order of calls within a test matters. Most tests collect a letter per call in one string
 * and compare the whole sequence. The last two look at the values that label and per-second
 * handlers receive.
 */
#include "foundation/frame/FrameUpdateMgr.h"

#include "tests/support/EngineTest.h"

namespace {

using Qelt::FrameUpdateMgr;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;

class FrameUpdateMgrTest : public EngineTest {
protected:
    FrameUpdateMgr::Handler Note(char letter) {
        return [this, letter](float) { calls += letter; };
    }

    // One frame: the rendering pass, then the fixed pass, then the late pass. The default of 0.25
    // is exact in binary, so sums of it can be compared without tolerance.
    void Pump(float deltaTime = 0.25f) {
        FrameUpdateMgr::RenderingUpdate(deltaTime);
        FrameUpdateMgr::FixedUpdate(deltaTime);
        FrameUpdateMgr::LateUpdate(deltaTime);
    }

    std::string calls;
};

struct Listener : Object {
    void Count(float) { ++count; }
    int count = 0;
};

TEST_F(FrameUpdateMgrTest, ChangesMadeInAPassTakeEffectAfterIt) {
    FrameUpdateMgr::RegisterRenderingUpdate("a", [&](float) {
        FrameUpdateMgr::UnregisterRenderingUpdate("a");
        FrameUpdateMgr::UnregisterRenderingUpdate("b");
        FrameUpdateMgr::RegisterRenderingUpdate("c", Note('c'));
        FrameUpdateMgr::RegisterFixedUpdate("f", Note('f'));
        // Even this call must not apply the queue while a pass is running.
        FrameUpdateMgr::CompletePendingCommands();
    });
    FrameUpdateMgr::RegisterRenderingUpdate("b", Note('b'));
    Pump();
    Pump();
    // In the first frame b still runs although it was unregistered, and c has to wait. The fixed
    // pass comes later in that frame, so f already runs in it. The second frame gives c and f.
    EXPECT_EQ(calls, "bfcf");
    EXPECT_EQ(FrameUpdateMgr::gGetLateFrameCount(), 2);
}

TEST_F(FrameUpdateMgrTest, TheFirstHandlerOfAKeyWinsAndRemovalsComeLast) {
    FrameUpdateMgr::RegisterFixedUpdate("key", Note('1'));
    FrameUpdateMgr::RegisterFixedUpdate("key", Note('2'));
    Pump();
    FrameUpdateMgr::UnregisterFixedUpdate("key");
    // Additions are applied before removals. Handler 3 therefore meets handler 1 under the same
    // key and is refused, and then 1 is removed. Nothing is left to call, and the second error
    // comes from this refusal.
    FrameUpdateMgr::RegisterFixedUpdate("key", Note('3'));
    Pump();
    Pump();
    EXPECT_EQ(calls, "1");
    EXPECT_THAT(log.Errors(), ElementsAre("[FrameUpdateMgr] 已有同名 FixedUpdate 回调, name = key",
                                          "[FrameUpdateMgr] 已有同名 FixedUpdate回调 key"));
}

TEST_F(FrameUpdateMgrTest, AHandlerThatThrowsIsLoggedAndStays) {
    FrameUpdateMgr::RegisterRenderingUpdate("a", [](float) { throw std::runtime_error("broken"); });
    FrameUpdateMgr::RegisterRenderingUpdate("b", Note('b'));
    Pump();
    Pump();
    EXPECT_EQ(calls, "bb");
    // One error per frame shows that the throwing handler stays registered, and b runs after it
    // each time.
    EXPECT_THAT(log.Errors(), ElementsAre("broken", "broken"));
}

TEST_F(FrameUpdateMgrTest, TheKeyOfADestroyedOwnerCanBeUsedAgain) {
    auto first = std::make_unique<Listener>();
    FrameUpdateMgr::RegisterLateUpdate("panel", Bind(first.get(), &Listener::Count));
    Pump();
    // Nobody unregisters the key. The binding notices that its owner is gone, which must free the
    // key without an error.
    first.reset();
    Listener second;
    FrameUpdateMgr::RegisterLateUpdate("panel", Bind(&second, &Listener::Count));
    Pump();
    EXPECT_EQ(second.count, 1);
    EXPECT_THAT(log.Errors(), IsEmpty());
}

TEST_F(FrameUpdateMgrTest, InitDuringAPassEndsIt) {
    FrameUpdateMgr::RegisterFixedUpdate("a", [](float) { FrameUpdateMgr::Init(); });
    FrameUpdateMgr::RegisterFixedUpdate("b", Note('b'));
    Pump();
    Pump();
    EXPECT_EQ(calls, "");
    // Init also resets the count, so only the second frame shows in it.
    EXPECT_EQ(FrameUpdateMgr::gGetFixedFrameCount(), 1);
}

TEST_F(FrameUpdateMgrTest, TheLabelValuePulsesAndThePhaseAlternatesEverySixSeconds) {
    std::vector<std::pair<float, int>> seen;
    FrameUpdateMgr::RegisterLabelUpdate("label", [&](float pulse, int phase) { seen.emplace_back(pulse, phase); });
    for (const float deltaTime : {1, 2, 2, 1, 1, 1, 1}) Pump(deltaTime);
    // Set against the time gathered before each frame, the pulse is 0 at 0 s, 0.5 at 1 s, 1 at 3
    // s, 0.5 at 5 s and 0 at 6 s. The next frame starts again from 0 in phase 1.
    EXPECT_THAT(
        seen, ElementsAre(Pair(0, 0), Pair(0.5f, 0), Pair(1, 0), Pair(0.5f, 0), Pair(0, 0), Pair(0, 1), Pair(0.5f, 1)));
}

TEST_F(FrameUpdateMgrTest, ALongFrameIsFollowedByOnePerSecondCallPerFrame) {
    std::vector<float> seen;
    FrameUpdateMgr::RegisterPerSecondFunListUpdate("clock", [&](float gathered) { seen.push_back(gathered); });
    Pump(3);
    for (int frame = 0; frame < 5; ++frame) Pump(0.125f);
    // Each call gets all the time gathered and then uses up one second of it: 3 leaves 2, 2 +
    // 0.125 leaves 1.125, and 1.25 leaves 0.25. The other three frames only reach 0.625, so no
    // call follows.
    EXPECT_THAT(seen, ElementsAre(3, 2.125f, 1.25f));
}

}  // namespace
