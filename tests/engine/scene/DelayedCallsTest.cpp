/*
 * Schedules operations of a component by name and checks when, in which order and whether they are
 * called. Alarm offers its operations through Describe, where a scheduled name is looked up, and
 * records those that ran. Calls wait for game time to pass, so each test runs frames of 1/60 s
 * before it looks.
 */
#include "engine/scene/DelayedCalls.h"

#include "engine/loop/Time.h"
#include "tests/support/EngineTest.h"

namespace {

struct Alarm : Component {
    static void Describe(Fields& fields) {
        fields.Operation("Hide", &Alarm::Hide);
        fields.Operation("Ring", &Alarm::Ring);
        fields.Operation("Silence", &Alarm::Silence);
    }

    void Hide() {
        heard += "hide ";
        Owner().SetActive(false);
    }
    void Ring() { heard += "ring "; }
    void Silence() { DelayedCalls::CancelAll(*this); }

    std::string heard;
};

class DelayedCallsTest : public EngineTest {
protected:
    Ref<Alarm> alarm = SceneObject::Create("Alarm")->AddComponent<Alarm>();
};

TEST_F(DelayedCallsTest, CallsComeInTheOrderOfTheirTimesAlsoToAnInactiveObject) {
    DelayedCalls::Schedule(*alarm, "Ring", 0.5f);
    // 29 frames are 0.483 s, so both calls fall due in the 30th. Hide goes first although it was
    // scheduled later, and Ring still arrives at the object it deactivated.
    DelayedCalls::Schedule(*alarm, "Hide", 0.495f);
    RunFrames(29);
    EXPECT_EQ(alarm->heard, "");
    RunFrame();
    EXPECT_EQ(alarm->heard, "hide ring ");
}

TEST_F(DelayedCallsTest, APauseHoldsEvenACallWithoutDelay) {
    Time::SetScale(0);
    DelayedCalls::Schedule(*alarm, "Ring", 0);
    RunSeconds(1);
    EXPECT_EQ(alarm->heard, "");
    Time::SetScale(1);
    RunFrame();
    EXPECT_EQ(alarm->heard, "ring ");
}

TEST_F(DelayedCallsTest, CancellingReachesOnlyItsOwnCallsEvenThoseDueInTheSameFrame) {
    const auto other = SceneObject::Create("Other")->AddComponent<Alarm>();
    const auto doomed = SceneObject::Create("Doomed")->AddComponent<Alarm>();
    for (const auto& each : {alarm, other, doomed}) {
        DelayedCalls::Schedule(*each, "Ring", 0.01f);
        DelayedCalls::Schedule(*each, "Hide", 0.01f);
    }
    // Due before the calls at 0.01 s but in the same frame, so it must also stop calls already
    // found to be due.
    DelayedCalls::Schedule(*alarm, "Silence", 0);
    DelayedCalls::Cancel(*other, "Ring");
    DestroyNow(doomed);
    RunFrame();
    EXPECT_EQ(alarm->heard, "");
    EXPECT_EQ(other->heard, "hide ");
    EXPECT_EQ(DelayedCalls::PendingCount(), 0u);
}

TEST_F(DelayedCallsTest, AnUnknownOperationIsLoggedAtOnce) {
    DelayedCalls::Schedule(*alarm, "Sing", 1);
    // No frame has run, so the error comes from Schedule itself.
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("has no operation \"Sing\"")));
}

}  // namespace
