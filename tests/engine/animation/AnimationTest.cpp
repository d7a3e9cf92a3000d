/*
 * Plays small JSON clips on built scene objects and checks poses, events and completion callbacks
 * after simulated time. The fixture's constructor registers the clips and a state file, so they
 * exist before a test builds an object that names them. `StateAnimator` moves between states,
 * `ClipPlayer` plays clips directly, and `Tween` animates a `UiRect` without a clip.
 */
#include "engine/animation/ClipPlayer.h"
#include "engine/animation/StateAnimator.h"
#include "engine/animation/Tween.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "tests/support/EngineTest.h"

namespace {

class Drum : public Component {
public:
    // The events in March.clip find the method by this name, so both strings must stay equal.
    static void Describe(Fields& fields) { fields.Operation("Beat", &Drum::Beat); }
    void Beat() { ++beats; }
    int beats = 0;
};
REGISTER_TYPE(Drum);

class AnimationTest : public EngineTest {
protected:
    // Open.clip also has a track for a child that the tests do not build. It must be skipped
    // without an error, as the empty log shows.
    AnimationTest() {
        AddContent("Assets/Open.clip", R"({"length": 0.5, "tracks": [
            {"path": "Card", "property": "Alpha", "keys": [[0, 0], [0.5, 1]]},
            {"path": "Card", "property": "AnchoredY", "keys": [[0, -24], [0.5, 0]]},
            {"path": "Absent", "property": "Scale", "keys": [[0, 1]]}]})");
        AddContent("Assets/Close.clip", R"({"length": 0.2, "tracks": [
            {"path": "Card", "property": "Alpha", "keys": [[0, 1], [0.2, 0]]}]})");
        AddContent("Assets/March.clip", R"({"length": 1, "loop": true,
            "events": [{"time": 0, "operation": "Beat"}, {"time": 0.5, "operation": "Beat"}]})");
        AddContent("Assets/Box.states", R"({"layers": [{"start": "open", "states": {
            "open": {"clip": "Assets/Open.clip", "next": "idle"}, "idle": {}, "close": {"clip": "Assets/Close.clip"}}}]})");
    }
};

TEST_F(AnimationTest, EnablingAnAnimatorPlaysTheStartState) {
    const auto box = Build(R"({"components": {"StateAnimator": {"states": "Assets/Box.states"}},
                               "children": [{"name": "Card", "components": {"UiRect": {}, "CanvasGroup": {}}}]})");
    const auto animator = box->GetComponent<StateAnimator>();
    const auto card = box->Find("Card")->GetComponent<CanvasGroup>();
    // The second round proves that enabling starts again at "open", although "close" was the last
    // state. The first pose, y = -24, must be there before a frame has run.
    for (int showing = 0; showing < 2; ++showing) {
        box->SetActive(true);
        EXPECT_EQ(card->Owner().LocalPosition().y, -24);
        RunSeconds(0.25);
        EXPECT_NEAR(card->Alpha(), 0.5, 0.01);
        RunSeconds(0.3);
        EXPECT_EQ(card->Alpha(), 1);
        EXPECT_EQ(animator->CurrentState(), "idle");

        animator->Play("close");
        // An unknown state is ignored without an error, and "close" goes on to alpha 0.
        animator->Play("unknown");
        RunSeconds(0.3);
        EXPECT_EQ(card->Alpha(), 0);
        box->SetActive(false);
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(AnimationTest, LoopsCallEachEventOncePerRound) {
    const auto band = Build(R"({"components": {"Drum": {}, "ClipPlayer": {"clips": ["Assets/March.clip"]}}})");
    RunSeconds(2.2);
    Time::SetScale(0);
    RunSeconds(2);
    // The events fall at 0, 0.5, 1, 1.5 and 2 seconds, which makes 5 beats in 2.2 seconds. The 2
    // seconds at scale 0 add none.
    EXPECT_EQ(band->GetComponent<Drum>()->beats, 5);
    EXPECT_FALSE(band->GetComponent<ClipPlayer>()->Play("Waltz"));
    EXPECT_TRUE(band->GetComponent<ClipPlayer>()->IsPlaying());
}

TEST_F(AnimationTest, DisablingAPlayerAppliesTheLastPose) {
    const auto box = Build(R"({"components": {"ClipPlayer": {"clips": ["Assets/Open.clip"], "playWhenEnabled": false}},
                               "children": [{"name": "Card", "components": {"UiRect": {}, "CanvasGroup": {}}}]})");
    box->GetComponent<ClipPlayer>()->Play();
    RunSeconds(0.25);
    // Disabling halfway jumps to the end, alpha 1 instead of 0.5. Enabling does not restart the
    // clip, because `playWhenEnabled` is false.
    box->SetActive(false);
    box->SetActive(true);
    RunSeconds(0.1);
    EXPECT_EQ(box->Find("Card")->GetComponent<CanvasGroup>()->Alpha(), 1);
}

TEST_F(AnimationTest, TweensCompleteOnlyAtTheirEnd) {
    std::string completed;
    const auto move = [&](const std::string& name, float seconds) {
        const auto rect = SceneObject::Create(name)->AddComponent<UiRect>();
        // The callback copies `name`, because the parameter refers to a temporary string that is
        // gone when the tween completes.
        const Tween tween =
            Tween::MoveAnchored(rect, {100, 0}, seconds).WhenCompleted([&, name] { completed += name; });
        return std::pair(rect, tween);
    };
    const auto whole = move("whole", 1), killed = move("killed", 1), orphan = move("orphan", 1),
               instant = move("instant ", 0);
    RunSeconds(0.5);
    killed.second.Kill();
    DestroyNow(orphan.first);
    RunSeconds(0.5);

    EXPECT_EQ(completed, "instant whole");
    EXPECT_EQ(whole.first->AnchoredPosition().x, 100);
    // The default easing slows down towards the end: at half the time it has covered 1 - 0.5 * 0.5
    // = 0.75 of the way.
    EXPECT_NEAR(killed.first->AnchoredPosition().x, 75, 0.01);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
