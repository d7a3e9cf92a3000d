/*
 * Checks the life of a running act set: when timed acts, named points and events start, when the
 * set may end, and how cancelling, replacing and destroying affect it. Say and Show build acts
 * that leave a trace, a sound or a visible effect, and Listen sorts the sounds by step. Launch
 * runs the acts as set 'A' with the cookie '!', by which later calls cancel or replace it. Several
 * tests change the sets from inside the sound callback, which runs in the middle of an update or
 * an event.
 */
#include "tests/support/act/ActTest.h"

namespace Qelt::Act {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class ActSets : public ActTest {
protected:
    static std::shared_ptr<ActData> Say(const std::string& word, std::string trigger) {
        return MakeAct("ActSound", std::move(trigger), "name:string=" + word);
    }

    /// An act that lasts two seconds.
    static std::shared_ptr<ActData> Show(const std::string& effect, std::string trigger, bool stopsWhenCancelled) {
        const auto act = MakeAct("ActEffect", trigger, "time:float=2|prefab:string=Assets/" + effect + ".prefab");
        act->StopWhenCancel = stopsWhenCancelled;
        return act;
    }

    /// Returns the sounds that are played in each of the next steps.
    std::vector<std::string> Listen(int steps) {
        std::vector<std::string> played(steps);
        for (std::string& words : played) {
            Step();
            // Takes the sounds out of the shared list, so the next step starts with an empty one.
            // Sounds of the same step are joined, as in 'ab'.
            for (const std::string& word : std::exchange(sounds, {})) words += word;
        }
        return played;
    }
};

TEST_F(ActSets, OneTimedActStartsPerUpdateAndEqualTimesKeepTheAuthoredOrder) {
    ActDataList acts;
    std::vector<std::string> expected = {"first", ""};
    // An unstable sort would change the order of so many acts.
    for (char letter = 'a'; letter <= 'z'; ++letter) {
        acts.push_back(Say({letter}, "0.25"));
        expected.push_back({letter});
    }
    acts.push_back(Say("first", "0"));
    Launch(acts);
    EXPECT_THAT(sounds, IsEmpty());
    // The 26 letters share one time but are heard in 26 successive steps, because an update starts
    // a single timed act. The letters were added before 'first', so the list is also sorted by
    // time.
    EXPECT_EQ(Listen(28), expected);
    Step(4);
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, AllDueActsOfAPointStartTogether) {
    Launch({Say("c", "#Hit,0.25"), Say("a", "#Hit"), Say("b", "#Hit,0,ignored"), Say("x", "#NotGiven,0.25")},
           {{"Hit", "0.375"}});
    // 'Hit' lies at 0.375, so 'c' follows at 0.375 + 0.25 = 0.625, in the fifth step. A point
    // without a given time counts from zero, so 'x' is heard at 0.25. Unlike timed acts, 'a' and
    // 'b' start in the same step.
    EXPECT_THAT(Listen(6), ElementsAre("", "x", "ab", "", "c", ""));
    Step(4);
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, EachEventStartsItsActsWithItsParameters) {
    const auto set = Launch({Say("#Word", "Tap"), Say("!", "Tap")}, {{"Word", "given"}});
    set->TriggerEvent("Tap");
    // The set has no such event, so nothing starts, and its parameter is not kept: the next 'Tap'
    // says 'given' again. A parameter brought by the event itself takes precedence over that of
    // the set.
    set->TriggerEvent("Unknown", {{"Word", MixedValue::New<std::string>("lost")}});
    set->TriggerEvent("Tap");
    set->TriggerEvent("Tap", {{"Word", MixedValue::New<std::string>("brought")}});
    EXPECT_THAT(sounds, ElementsAre("given", "!", "given", "!", "brought", "!"));
}

TEST_F(ActSets, ASetNeverEndsWhileAnEventHasNoMaximum) {
    const auto set = Launch({Say("a", "One"), Say("b", "Two")});
    // Setting the maximum again replaces it. If the calls added up to 6, the two events would not
    // be enough for the set to end later.
    for (int recount = 0; recount < 3; ++recount) set->SetTriggerEventMaxCount("Two", 2);
    set->TriggerEvent("Two");
    set->TriggerEvent("Two");
    Step(5);
    EXPECT_FALSE(set->ShouldEnded());

    set->SetTriggerEventMaxCount("Three", 0);
    EXPECT_TRUE(log.Contains("不存在的TriggerEventName, AS = A, Event = Three"));
    // With a maximum the set still waits until the event has happened that often.
    set->SetTriggerEventMaxCount("One", 1);
    EXPECT_FALSE(set->ShouldEnded());
    set->TriggerEvent("One");
    Step(5);
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, CancellingStopsMarkedActsAndPreventsNewOnesUnlessMarked) {
    ActDataList acts{Show("Spark", "0", true), Show("Smoke", "0", false)};
    for (const char* trigger : {"0.5", "#Hit,1", "Tap"}) {
        // Each kind of trigger gets one act that a cancelled set must drop and one that it must
        // still start.
        acts.push_back(Say("dropped", trigger));
        acts.push_back(Say(std::string("at ") + trigger, trigger));
        acts.back()->CreateWhenCanceled = true;
    }
    const auto set = Launch(acts);
    set->SetTriggerEventMaxCount("Tap", 2);
    Step(2);
    // The cancel comes before the first sound is due. Spark stops at once, while Smoke lasts out
    // its two seconds.
    ActMgr::CancelActSet("!");
    EXPECT_FALSE(Effect("Spark")->IsActiveItself());
    StepSeconds(1);
    // The maximum is two, but after the cancel the stage clears with this single event.
    set->TriggerEvent("Tap");
    EXPECT_TRUE(Effect("Smoke")->IsActiveItself());
    StepSeconds(2);
    EXPECT_THAT(sounds, ElementsAre("at 0.5", "at #Hit,1", "at Tap"));
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, AStartCancelsTheSetWithTheSameCookieUnlessItsNameIsUnknown) {
    const auto set = Launch({Say("late", "1")});
    // The name is looked up before the cookie is used, so a failed start leaves the running set
    // alone.
    EXPECT_FALSE(ActMgr::StartActSet("Unknown", "!"));
    EXPECT_TRUE(log.Contains("[ActMgr] 获取指定AS信息失败，asn = Unknown"));
    EXPECT_FALSE(set->IsCanceled);
    EXPECT_TRUE(ActMgr::StartActSet("B", "!"));
    EXPECT_TRUE(set->IsCanceled);
}

TEST_F(ActSets, TheSecondStartWithACookieInAFrameCancelsTheFirst) {
    const auto farewell = Say("farewell", "0");
    farewell->CreateWhenCanceled = true;
    Define("A", {Say("earlier", "0"), farewell});
    // Both starts happen before the first update, so the first set is cancelled before it could
    // play anything. Of its acts just the one marked for cancelled sets is heard.
    ActMgr::StartActSet("A", "!");
    ActMgr::StartActSet("Say", "!", {{"Word", "later"}});
    Step(8);
    EXPECT_THAT(sounds, ElementsAre("later", "farewell"));
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, TheSoundCallbackMayDoAnythingToTheSets) {
    const std::pair<const char*, Callback<>> deeds[] = {
        {"cancel", [] { ActMgr::CancelActSet("!"), ActMgr::CancelActSet("other"); }},
        {"replace", [] { ActMgr::StartActSet("B", "!"), ActMgr::StartActSet("B", "other"); }},
        {"destroy", ActMgr::DestroyAllActSet},
        {"update and destroy", [] { ActMgr::Update(), ActMgr::DestroyAllActSet(); }},
        {"throw", [] { ActMgr::DestroyAllActSet(), throw std::runtime_error("Out of order"); }},
    };
    for (const auto& [name, deed] : deeds) {
        // The sound and Smoke are due at the same point, so the callback interferes while another
        // act of that update is still to be started.
        const auto sound = Say("go", "#Now,0.25");
        sound->StopWhenCancel = true;
        Launch({Show("Spark", "0", true), sound, Show("Smoke", "#Now,0.25", true)});
        ActMgr::StartActSet("A", "other");
        int calls = 0;
        // A structured binding cannot be captured by its plain name before C++20, so the deed is
        // copied under a new one.
        ActMgr::ActSoundPlay() = [&calls, deed = deed](const std::string&, float, float) { ++calls, deed(); };
        Step(6);
        // Both sets hold this sound, but whatever the callback does also stops the other set
        // before its turn. Even an exception leaves nothing behind.
        EXPECT_EQ(calls, 1) << name;
        EXPECT_TRUE(IsStageClear()) << name;
    }
    EXPECT_THAT(log.Errors(), ElementsAre(testing::HasSubstr("Out of order")));
}

TEST_F(ActSets, ASetLivesUntilTheEndOfItsEventEvenIfACallbackReleasesIt) {
    std::shared_ptr<ActSet> set = Launch({Say("go", "Tap"), Show("Spark", "Tap", false)});
    const std::weak_ptr<ActSet> watched = set;
    ActMgr::ActSoundPlay() = [&](const std::string&, float, float) {
        ActMgr::DestroyAllActSet();
        // The manager has dropped the set and this was the test's own reference, so TriggerEvent
        // itself must hold one until it returns. Spark, next in the same event, must not remain on
        // the stage either.
        set.reset();
        EXPECT_FALSE(watched.expired());
    };
    set->TriggerEvent("Tap");
    EXPECT_TRUE(watched.expired());
    Step();
    EXPECT_TRUE(IsStageClear());
}

TEST_F(ActSets, AnActWhoseStartThrowsIsNotUpdated) {
    ActMgr::ActSoundPlay() = [](const std::string&, float, float) { throw std::runtime_error("Out of order"); };
    // If an act stayed in the set after its failed start, its 100 seconds would keep the stage
    // occupied. One act is timed and one has a named point, to cover both ways of starting.
    Launch({MakeAct("ActSound", "0", "time:float=100"), MakeAct("ActSound", "#Now", "time:float=100")});
    Step(5);
    EXPECT_TRUE(IsStageClear());
    EXPECT_EQ(log.Count("Out of order"), 2);
}

TEST_F(ActSets, ARunningSetContinuesAfterItsDataWasChangedOrDestroyed) {
    Launch({Say("a", "0.25"), Say("b", "#Hit,0.5")});
    // The set is already running, so neither the new, empty definition nor the destroyed data may
    // reach it: both sounds still come.
    Define("A", {});
    DestroyNow(ActMgr::GetActSetData("A"));
    StepSeconds(1);
    EXPECT_THAT(sounds, ElementsAre("a", "b"));
}

}  // namespace
}  // namespace Qelt::Act
