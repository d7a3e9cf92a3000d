/*
 * Moves one coin with tweens and compares its position after a fixed number of frames, 60 to a
 * second. The tests cover how sequences order, overlap and repeat their parts, and which endings
 * call the completion callback. Reaching the end does; a kill or the loss of the animated object
 * does not, even in the last step.
 */
#include "engine/animation/Tween.h"

#include "tests/support/EngineTest.h"

namespace {

class TweenTest : public EngineTest {
protected:
    float DistanceTo(Vector3 point) const { return Distance(coin->LocalPosition(), point); }

    Ref<SceneObject> coin = SceneObject::Create("Coin");
    int completions = 0;
};

TEST_F(TweenTest, SequencePartsStartFromTheCurrentValue) {
    // The jump lasts until 0.5 seconds and the shake from 1.3 to 2.3. `Append` continues after the
    // latest end, so the last move runs from 2.3 to 2.6, which is frame 156. It must start at (40,
    // 0, 0), where the coin is by then, and not where it was when the tween was created.
    Tween::Sequence(coin)
        .Append(Tween::JumpLocal(coin, {40, 0, 0}, 100, 1, 0.5f))
        .Insert(1.3f, Tween::Shake(coin, 1, {.strength = 8, .vibrato = 20}))
        .Append(Tween::MoveLocal(coin, {0, 200, 0}, 0.3f).SetEase(Tween::Linear))
        .WhenCompleted([&] { ++completions; });
    RunFrames(15);
    EXPECT_LT(DistanceTo({20, 100, 0}), 0.01f);
    RunFrames(63);
    EXPECT_LT(DistanceTo({40, 0, 0}), 0.01f);

    // Frame 135 is at 2.25 seconds. The 20 swings of the shake take 0.05 seconds each, so this is
    // where the last one begins.
    RunFrames(57);
    EXPECT_NEAR(DistanceTo({40, 0, 0}), 8, 0.01f) << "the last swing is as wide as the first";
    RunFrames(12);
    EXPECT_LT(DistanceTo({20, 100, 0}), 0.01f);
    RunFrames(8);
    EXPECT_EQ(completions, 0);
    RunFrames(1);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(coin->LocalPosition(), (Vector3{0, 200, 0}));
}

TEST_F(TweenTest, SimultaneousRelativeMovesAddUp) {
    // Both relative moves run between 0.5 and 0.75 seconds. Each has to add its own progress;
    // setting a position from its own start would undo the other's.
    Tween::Sequence(coin)
        .Append(Tween::Move(coin, {1, 0, 0}, 0.5f))
        .Append(Tween::MoveBy(coin, {0, 2, 0}, 0.5f))
        .Insert(0.5f, Tween::MoveBy(coin, {0, 0, 3}, 0.25f));
    RunFrames(60);
    EXPECT_LT(DistanceTo({1, 2, 3}), 1e-4f);
}

TEST_F(TweenTest, PathsAreFollowedAtConstantSpeedWithACallbackPerStep) {
    int updates = 0;
    // The path measures 1 + 0 + 3 = 4, so half the time leads 2 along it, to (1, 1, 0). The
    // repeated point makes a part of length 0, which must not be divided by.
    Tween::MoveThrough(coin, {{1, 0, 0}, {1, 0, 0}, {1, 3, 0}}, 1).SetEase(Tween::Linear).WhenUpdated([&] {
        ++updates;
    });
    RunFrames(30);
    EXPECT_LT(DistanceTo({1, 1, 0}), 1e-3f);
    RunFrames(40);
    EXPECT_EQ(coin->Position(), (Vector3{1, 3, 0}));
    EXPECT_EQ(updates, 60);
}

TEST_F(TweenTest, RepeatedTweensRestartUntilTheyAreKilled) {
    const Tween move = Tween::MoveLocal(coin, {2, 0, 0}, 2).SetEase(Tween::Linear).RepeatForever().WhenCompleted([&] {
        ++completions;
    });
    RunSeconds(6.5);
    move.Kill();
    RunSeconds(1);
    // Three rounds of 2 seconds leave 0.5 seconds at speed 1. The kill keeps the coin there.
    EXPECT_LT(DistanceTo({0.5f, 0, 0}), 0.02f);
    EXPECT_EQ(completions, 0);
}

TEST_F(TweenTest, NestedSequencesRepeatWithTheirParent) {
    const Tween inner = Tween::Sequence(coin).Append(Tween::MoveLocal(coin, {2, 0, 0}, 1).SetEase(Tween::Linear));
    Tween::Sequence(coin).Append(inner).RepeatForever();
    // In each round the coin has to start from 0 again, although the previous round left it at 2.
    for (int round = 0; round < 3; ++round) {
        RunSeconds(0.5);
        EXPECT_LT(DistanceTo({1, 0, 0}), 0.05f) << round;
        RunSeconds(0.5);
    }
}

TEST_F(TweenTest, TweensThatAreStoppedDuringTheirLastStepDoNotComplete) {
    const auto complete = [&] { ++completions; };
    const Tween part = Tween::MoveLocal(coin, {1, 0, 0}, 0.5f).WhenCompleted(complete);
    // The kill happens inside the update that reaches the end. The final position stays, but the
    // completion must be skipped.
    part.WhenUpdated([&] {
        if (coin->LocalPosition().x == 1) part.Kill();
    });
    Tween::Sequence(coin).Append(part);
    const Ref<SceneObject> bubble = SceneObject::Create("Bubble");
    const auto burst = [&](float progress) {
        if (progress == 1) DestroyNow(bubble);
    };
    Tween::Start(bubble, 0.5f, burst).WhenCompleted(complete);
    RunSeconds(1);
    EXPECT_EQ(coin->LocalPosition().x, 1);
    EXPECT_FALSE(bubble);
    EXPECT_EQ(completions, 0);
}

TEST_F(TweenTest, ASequenceCompletesAlthoughTheCallbacksOfItsPartsThrow) {
    const auto fail = [] { throw std::runtime_error("broken callback"); };
    // The first part throws in each update and again on completion; neither may stop the sequence
    // or its own callback.
    Tween::Sequence(coin)
        .Append(Tween::MoveLocal(coin, {1, 0, 0}, 0.5f).WhenUpdated(fail).WhenCompleted(fail))
        .Append(Tween::MoveLocal(coin, {2, 0, 0}, 0.5f))
        .WhenCompleted([&] { ++completions; });
    RunSeconds(1.1);
    EXPECT_EQ(coin->LocalPosition().x, 2);
    EXPECT_EQ(completions, 1);
}

TEST_F(TweenTest, TweensWithoutDurationCompleteInTheirFirstStep) {
    // An empty sequence and a path of 0 seconds are both over at once, yet complete only in the
    // next frame, after the callback has been attached.
    for (const Tween& tween : {Tween::Sequence(coin), Tween::MoveThrough(coin, {{5, 0, 0}}, 0)})
        tween.WhenCompleted([&] { ++completions; });
    RunFrame();
    EXPECT_EQ(completions, 2);
    EXPECT_EQ(coin->Position().x, 5);
}

}  // namespace
