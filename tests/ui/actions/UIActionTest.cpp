/*
 * Runs UI actions on a scene object and compares its position, scale, angle or alpha with values
 * worked out by hand. Run hands an action to UIActionMgr for the current target, and Tick then
 * moves the simulated clock and updates the manager, so nothing progresses between ticks. Some
 * tests replace the target halfway, after which Run and X refer to the new one. Besides single
 * actions, the cases cover groups, repeats, tracks, unscaled time and changes made from inside a
 * callback.
 */
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"
#include "ui/actions/FadeActions.h"
#include "ui/actions/TrackAction.h"
#include "ui/actions/TrackMgr.h"
#include "ui/actions/TransformActions.h"
#include "ui/actions/UIActionCreator.h"
#include "ui/actions/UIActionMgr.h"
#include "ui/widgets/UISkewImage.h"

namespace {

using namespace Qelt;
using std::make_shared;
using testing::ElementsAre;

class UIActionTest : public EngineTest {
protected:
    /// Runs frames of 0.25 seconds, which have no rounding errors.
    void Tick(int frames = 1) {
        for (; frames > 0; --frames) {
            // The order matters: the clock moves first, the new frame then picks up that time, and
            // the actions are updated last with the step of this frame.
            clock.Advance(0.25);
            Time::BeginFrame();
            UIActionMgr::Update();
        }
    }

    // Returns the pointer it was given, so a test can create an action in the call and still query
    // it later.
    UIActionPtr Run(UIActionPtr action) {
        UIActionMgr::RunAction(target, action);
        return action;
    }

    // The start values matter to the tests: x is 10 and the angle is -10 degrees, which is the
    // same as 350.
    static Ref<SceneObject> MakeTarget() {
        return Build(
            R"({"rotation": [0, 0, -10], "components": {"UiRect": {"position": [10, 0]}, "UISkewImage": {}}})");
    }

    float X() { return target->GetComponent<UiRect>()->AnchoredPosition().x; }

    Ref<SceneObject> target = MakeTarget();
};

TEST_F(UIActionTest, TimedActionsInterpolateLinearlyFromTheirStartValues) {
    const auto x = [&] { return X(); };
    const auto scale = [&] { return target->LocalScale().x; };
    const auto angle = [&] { return target->LocalEulerAngles().z; };
    const auto drawAlpha = [&] { return target->GetComponent<Graphic>()->DrawColor().a; };
    const auto groupAlpha = [&] { return target->GetComponent<CanvasGroup>()->Alpha(); };
    const auto skew = [&] { return target->GetComponent<UISkewImage>()->OffsetRightTop().x; };
    // MoveTo goes from 10 to 30 and is at 20 halfway, while MoveBy adds 30 and ends at 40.
    // RotateTo goes from 350 down to 10 and so passes 180, instead of taking the short way through
    // 0. FadeTo is expected at 0.25 on its way to 0.5, so it starts at alpha 0 and not at the
    // current alpha.
    const struct {
        UIActionPtr action;
        std::function<float()> value;
        float halfWay, end;
    } cases[] = {
        {make_shared<MoveTo>(Vector2{30, 0}, 1), x, 20, 30},
        {make_shared<MoveBy>(Vector2{30, 0}, 1), x, 25, 40},
        {make_shared<ScaleBy>(Vector3{1, 1, 0}, 1), scale, 1.5, 2},
        {make_shared<RotateTo>(Vector3{0, 0, 10}, 1), angle, 180, 10},
        {make_shared<RotateBy>(Vector3{0, 0, 40}, 1), angle, 10, 30},
        {make_shared<SkewTo>(Vector3{}, Vector3{8, 0, 0}, Vector3{}, Vector3{}, 1), skew, 4, 8},
        {make_shared<FadeTo>(1, 0.5f), drawAlpha, 0.25, 0.5},
        {make_shared<FadeOut>(1), drawAlpha, 0.5, 0},
        {make_shared<ColorTo>(Color::Clear(), 1), drawAlpha, 0.5, 0},
        {make_shared<AlphaAllTo>(0.5f, 1), groupAlpha, 0.75, 0.5},
    };
    for (const auto& [action, value, halfWay, end] : cases) {
        SCOPED_TRACE(ShortTypeName(typeid(*action)));
        // A fresh target keeps the result of one case from becoming the start value of the next.
        target = MakeTarget();
        // The clone runs instead of the original, so a Clone that loses a value or the duration
        // fails here too.
        const UIActionPtr clone = Run(action->Clone());
        // Two ticks make 0.5 seconds, half of the duration of 1 that every case uses.
        Tick(2);
        EXPECT_NEAR(value(), halfWay, 0.01);
        Tick(2);
        EXPECT_NEAR(value(), end, 0.01);
        EXPECT_TRUE(clone->IsEnd());
    }
}

TEST_F(UIActionTest, AnActionWithoutDurationSetsItsTargetValueAtOnce) {
    // No Tick follows, so a duration of zero or less has to be completed inside RunAction itself.
    EXPECT_TRUE(Run(make_shared<MoveTo>(Vector2{30, 0}, 0))->IsEnd());
    EXPECT_TRUE(Run(make_shared<ScaleTo>(Vector3{2, 2, 2}, -1))->IsEnd());
    EXPECT_EQ(X(), 30);
    EXPECT_EQ(target->LocalScale().x, 2);
}

TEST_F(UIActionTest, AnUnsuitableTargetOrAPausedActionChangesNothing) {
    const auto paused = make_shared<PositionSet>(Vector2{99, 0});
    paused->SetPause(true);
    EXPECT_FALSE(Run(paused)->IsStart());
    EXPECT_EQ(X(), 10);
    UIActionMgr::Update();
    UIActionMgr::ContinueAction(target);
    Tick();
    // Once continued, the action ends and the manager lets go of it, which leaves the test's
    // pointer as the only owner.
    EXPECT_EQ(paused.use_count(), 1);

    // This object has no UiRect to move. The action must end at once with a warning rather than
    // stay registered.
    target = SceneObject::Create("plain");
    EXPECT_TRUE(Run(make_shared<MoveBy>(Vector2::One(), 1))->IsEnd());
    EXPECT_THAT(log.Texts(LogLevel::Warning), ElementsAre("MoveTo Action Need RectTransform component."));
}

TEST_F(UIActionTest, ASequenceStartsEachChildWhenThePreviousOneHasEnded) {
    const auto sequence = make_shared<Sequence>();
    sequence->AddAction(make_shared<MoveTo>(Vector2{0, 0}, 0.25f));
    sequence->AddAction(make_shared<MoveBy>(Vector2{8, 0}, 0.5f));
    Run(sequence);
    std::vector<std::pair<float, int>> seen;
    while (!sequence->IsEnd()) {
        Tick();
        seen.emplace_back(X(), sequence->GetLastActionCount());
    }
    // The first frame leaves x at 10, and the second completes the MoveTo. The MoveBy takes its
    // start from the 0 reached there, not from the 10 at the beginning, and covers its 8 units in
    // two frames of 4.
    EXPECT_EQ(seen, (decltype(seen){{10, 2}, {0, 1}, {4, 1}, {8, 0}}));
}

TEST_F(UIActionTest, NestedRepeatsAndTracksRunInEveryRepetition) {
    const auto step = make_shared<TrackAction>(make_shared<MoveBy>(Vector2{1, 0}, 0.7f), "Unknown");
    const UIActionPtr marching = Run(make_shared<Repeat>(make_shared<Repeat>(step, 2), 3));
    const UIActionPtr rocking = Run(make_shared<BindAction>(UIActionCreator::RockAction(), marching));
    // Two by three repetitions move x by 6, from 10 to 16. They need 4.2 seconds plus the rounding
    // up to whole frames, well within these 10 seconds.
    Tick(40);
    EXPECT_EQ(X(), 16);
    EXPECT_TRUE(marching->IsEnd());
    EXPECT_TRUE(rocking->IsEnd());
}

TEST_F(UIActionTest, ACallbackMayRemoveAndRunActions) {
    const auto other = MakeTarget();
    // The callback runs during the update, when the move by -100 is already registered, and
    // removes it. The move by 4 that it adds leaves x at 10 in this frame and makes its first step
    // of 1 in the next.
    Run(make_shared<CallFunc>([&] {
        UIActionMgr::RemoveTargetAllAction(target);
        Run(make_shared<MoveBy>(Vector2{4, 0}, 1));
    }));
    Run(make_shared<MoveBy>(Vector2{-100, 0}, 1));
    UIActionMgr::RunAction(other, make_shared<ScaleTo>(Vector3::Zero(), 1));
    Tick();
    EXPECT_EQ(X(), 10);
    EXPECT_EQ(other->LocalScale().x, 0.75);
    // The scaling of this object is still running, and the manager has to cope with the loss of
    // its target without an error.
    DestroyNow(other);
    Tick();
    EXPECT_EQ(X(), 11);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(UIActionTest, OnlyUnscaledActionsRunInAPausedGame) {
    const auto pausing = make_shared<TimeScaleTo>(0, 0.25f);
    const auto both =
        make_shared<Together>(std::vector<UIActionPtr>{pausing, make_shared<ScaleTo>(Vector3::Zero(), 1)});
    // The flag has to reach the children: ScaleTo would otherwise stop with the game, and the
    // group would not end.
    both->SetUnScaleTime(true);
    Run(both);
    Run(make_shared<MoveBy>(Vector2{4, 0}, 1));
    Tick(5);
    EXPECT_TRUE(both->IsEnd());
    // The move got two frames, 2 of its 4 units, before the time scale reached 0.
    EXPECT_EQ(X(), 12);
}

TEST_F(UIActionTest, TheShippedTrackEasesAPopUpAnimation) {
    LoadShippedBundles();
    TrackMgr::Init(TrackMgr::kGameTracks);
    const UIActionPtr eased = Run(make_shared<TrackAction>(make_shared<MoveBy>(Vector2{100, 0}, 1), "PopMoveIn"));
    Tick(3);
    EXPECT_GT(X(), 80);
    Tick(2);
    EXPECT_EQ(X(), 110);
    EXPECT_TRUE(eased->IsEnd());
}

TEST_F(UIActionTest, ATrackChangesOnlyKeysWithRandomOffsets) {
    TrackInfo track;
    // Only the first key gets an offset. Evaluate fills the list up with 0 for the second key, so
    // the value at the end is exact, while the one at the start differs from call to call by at
    // most 0.5 either way.
    track.frameRandomOffsetY = {0.5};
    track.randomOffsetY = true;
    const float first = track.Evaluate(-1, {}, {10, 0, 0}, true).y;
    EXPECT_LE(std::abs(first), 0.5);
    EXPECT_NE(track.Evaluate(-1, {}, {10, 0, 0}, true).y, first);
    EXPECT_EQ(track.Evaluate(2, {}, {10, 0, 0}, true), (Vector3{10, 0, 0}));
    EXPECT_THAT(track.frameRandomOffsetY, ElementsAre(0.5, 0));
}

}  // namespace
