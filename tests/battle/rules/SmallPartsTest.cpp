/*
 * Checks the small helpers of the battle code: callback queues and ticks, timers, reusable lists,
 * a keyed list, distances, colours and a simple effect. Most tests with callbacks let them write
 * names into one shared list, so a single comparison shows which ran, how often and in what order.
 * Time passes only when a test advances the clock or runs frames, and queue and tick passes are
 * called by hand.
 */
#include "battle/registry/ArrayDictionary.h"
#include "battle/scene/Vector3Utils.h"
#include "battle/timers/QueueAction.h"
#include "battle/timers/ReuseList.h"
#include "battle/timers/SafeTimer.h"
#include "battle/timers/Tick.h"
#include "battle/units/ColorUtils.h"
#include "battle/units/TSEffect.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;

class SmallPartsTest : public EngineTest {
protected:
    Callback<> Noting(std::string name) {
        // The name is copied because the callback outlives this call. The fixture is captured by
        // pointer and must exist as long as the callback may run.
        return [this, name] { calls.push_back(name); };
    }
    Callback<int> NotingNumbers(std::string name) {
        return [this, name](int number) { calls.push_back(name + std::to_string(number)); };
    }

    std::vector<std::string> calls;
};

TEST_F(SmallPartsTest, TheQueueExecutesBatchesUntilOneHasFinished) {
    const Callback<int> first = NotingNumbers("a"), second = NotingNumbers("b"), third = NotingNumbers("c");
    const int id = QueueAction::AddCallback(first, {1}, 0);
    // The same callback gets the same id again, so further arguments join its existing entry.
    EXPECT_EQ(QueueAction::AddCallback(first, {2}, 0), id);
    for (const int number : {1, 2, 3}) QueueAction::AddCallback(second, {number}, number == 3 ? 1 : 0);
    QueueAction::AddCallback(third, {1}, 0);

    QueueAction::Update();
    // One pass runs a1 and the three calls of b. The calls a2 and c1 wait for later passes, and c
    // is removed before its turn.
    EXPECT_THAT(calls, ElementsAre("a1", "b1", "b2", "b3"));
    QueueAction::RemoveCallback(third);
    for (int frame = 0; frame < 3; ++frame) QueueAction::Update();
    EXPECT_THAT(calls, ElementsAre("a1", "b1", "b2", "b3", "a2"));
}

TEST_F(SmallPartsTest, AQueuedCallbackMayRemoveItself) {
    Callback<int> once;
    once = [&](int) {
        calls.push_back("once");
        // Removing the callback while it runs also drops its two other calls, and the queue goes
        // on with the next entry in the same pass.
        QueueAction::RemoveCallback(once);
    };
    for (const int number : {1, 2, 3}) QueueAction::AddCallback(once, {number}, /*duration=*/1);
    QueueAction::AddCallback(NotingNumbers("next"), {1}, 0);
    QueueAction::Update();
    EXPECT_THAT(calls, ElementsAre("once", "next1"));
}

TEST_F(SmallPartsTest, ATickCallbackRunsOncePerPassFromTheNextPass) {
    const Callback<> late = Noting("late");
    Tick::AddUpdate([&] {
        calls.push_back("first");
        // Added during a pass, so it first runs in the next one. The second pass adds it again,
        // yet it still runs once there.
        Tick::AddUpdate(late);
    });
    Tick::Update();
    Tick::Update();
    EXPECT_THAT(calls, ElementsAre("first", "first", "late"));
}

TEST_F(SmallPartsTest, ATickCallbackMayShrinkTheList) {
    std::vector<Callback<>> others;
    for (int count = 0; count < 6; ++count) Tick::AddLateUpdate(others.emplace_back(Noting("other")));
    Tick::AddLateUpdate([&] {
        calls.push_back("remover");
        // The six entries lie before the running one, so the list shrinks below the current
        // position. The entry behind it must still be reached.
        std::ranges::for_each(others, Tick::RemoveLateUpdate);
    });
    Tick::AddLateUpdate(Noting("last"));
    Tick::LateUpdate();
    EXPECT_THAT(std::vector(calls.begin() + 6, calls.end()), ElementsAre("remover", "last"));
}

TEST_F(SmallPartsTest, IntervalsUseRealOrGameTimeAndEndAfterTheirRepeats) {
    Tick::AddCallback(NotingNumbers("real"), {7}, /*interval=*/1, /*repeat=*/2, /*ignoreTimeScale=*/true);
    Tick::AddDelayCallback(Noting("game"), 1, /*ignoreTimeScale=*/false);
    Tick::RemoveCallback(Tick::AddDelayCallback(Noting("removed"), 1, /*ignoreTimeScale=*/true));
    // A time scale of 0 is refused with an exception.
    EXPECT_THROW(Tick::SetTimeScale(0), std::invalid_argument);
    for (int frame = 0; frame < 300; ++frame) {
        if (frame == 200) Tick::SetTimeScale(2);
        RunFrame();
        Tick::Update();
    }
    // The repeating callback stops after its second call, and the removed one does not appear.
    EXPECT_THAT(calls, ElementsAre("real7", "real7", "game"));
}

TEST_F(SmallPartsTest, TheSafeTimerIncludesTheElapsedTime) {
    SafeTimer timer;
    EXPECT_EQ(timer.SurplusTime(), -1);
    // Starts with 1 of 4 seconds already elapsed. One more makes 2, so half is left, and the
    // further 2 given below complete the 4.
    timer.Start(4, 1);
    clock.Advance(1);
    EXPECT_FALSE(timer.IsOK());
    EXPECT_FLOAT_EQ(timer.SurplusTimePercentage(), 0.5f);
    timer.OnResetStartTime(2);
    EXPECT_TRUE(timer.IsOK());
    timer.Reset();
    EXPECT_FALSE(timer.IsOK());
    timer.Init(0, 0);
    EXPECT_TRUE(timer.IsOK());
}

TEST_F(SmallPartsTest, TheReuseListDoublesAndHalves) {
    ReuseList<ReuseItem> list;
    std::vector<std::shared_ptr<ReuseItem>> taken;
    for (int count = 0; count < 5; ++count) taken.push_back(list.GetFreeItem());
    // The second return of item 0 must be ignored. Three items stay in use and the size stays 8;
    // counted twice, it would have looked like two in use and the list would have shrunk too
    // early.
    for (const int index : {0, 0, 1}) list.Recycle(taken[index].get());
    EXPECT_EQ(list.Count(), 8);
    list.Recycle(taken[2].get());
    EXPECT_EQ(list.Count(), 4);
    // When the list is halved, the items still in use must be among those that remain.
    EXPECT_EQ(list[3], taken[4]);
}

TEST_F(SmallPartsTest, TheArrayDictionaryStoresOneItemPerHash) {
    ArrayDictionary<int, decltype([](int number) { return static_cast<size_t>(number % 10); })> numbers;
    // The hash is the last digit, so 13 is dropped because 3 is there. Removing index 1 takes out
    // 4 and frees its hash, which lets 14 in later. Index 9 does not exist and is ignored.
    for (const int number : {3, 13, 4, 5}) numbers.Add(number);
    numbers.RemoveAt(1);
    numbers.RemoveAt(9);
    numbers.Add(14);
    EXPECT_THAT(numbers.GetList(), ElementsAre(3, 5, 14));

    ArrayDictionary<const char*> names;
    names.Add(nullptr);
    EXPECT_EQ(names.Count(), 0);
}

TEST_F(SmallPartsTest, DistancesCanIgnoreTheHeightAndCurvesExcludeTheirEnd) {
    EXPECT_EQ(Vector3Utils::GetVector3Dis({0, 5, 0}, {3, 0, 4}, false, false), 5);
    // With height and squared: 9 + 25 + 16 = 50. The call before leaves both out: the root of 9 +
    // 16 is 5.
    EXPECT_EQ(Vector3Utils::GetVector3Dis({0, 5, 0}, {3, 0, 4}, true, true), 50);
    EXPECT_NEAR(Vector3Utils::BasselLineToos({}, {3, 0, 0}, {1, 0, 0}).back().x, 2.97f, 1e-4f);
}

TEST_F(SmallPartsTest, ShortColoursAreCompletedAndInvalidOnesRefused) {
    const std::pair<const char*, const char*> cases[] = {
        {"#ff000080", "FF000080"}, {"", "FFFFFFFF"}, {"123", "12FFFFFF"}, {"0102030405", "01020304"}, {"red!", "none"}};
    for (const auto& [text, expected] : cases) {
        const std::optional<Color> color = ColorUtils::ColorFromRGBAString(text);
        EXPECT_EQ(color ? color->ToColor32().ToHex() : "none", expected);
    }
}

TEST_F(SmallPartsTest, TheSimpleEffectFliesToItsTargetOrHidesAfterItsTime) {
    const Ref<SceneObject> target = SceneObject::Create("Target");
    target->SetPosition({3, 0, 0});
    const Ref<TSEffect> flying = SceneObject::Create("Flying")->AddComponent<TSEffect>();
    const Ref<TSEffect> staying = SceneObject::Create("Staying")->AddComponent<TSEffect>();
    flying->Init(target, /*speed=*/3, /*totalTime=*/0, Noting("flown"));
    // Without speed the effect stays where it is and is hidden when its time is over. Its callback
    // is not called, because it belongs to reaching the target.
    staying->Init(target, /*speed=*/0, /*totalTime=*/1, Noting("stayed"));
    RunSeconds(0.5);
    EXPECT_NEAR(flying->Owner().Position().x, 1.5f, 0.01f);
    EXPECT_TRUE(staying->IsActive());
    RunSeconds(1);
    EXPECT_FALSE(flying->IsActive() || staying->IsActive());
    EXPECT_THAT(calls, ElementsAre("flown"));
}

}  // namespace
