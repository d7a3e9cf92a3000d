/*
 * Fades between the states of a two-layer puppet and checks blended poses, current and next state,
 * normalized time and events. In the first layer, "low" and "high" hold constant poses, so a
 * blended value directly shows the share of each state. The second layer holds clips whose time is
 * set by parameters instead of the clock. The constructor builds the puppet last, after
 * registering the content it refers to.
 */
#include "engine/animation/StateAnimator.h"
#include "tests/support/EngineTest.h"

namespace {

class Gong : public Component {
public:
    static void Describe(Fields& fields) {
        fields.Operation("Strike", &Gong::Strike);
        fields.Operation("Rest", &Gong::Rest);
    }
    void Strike() { ++strikes; }
    // Changes the state from within an event, while the animator is still playing "shy" and fading
    // to it.
    void Rest() { Owner().GetComponent<StateAnimator>()->Play("low"); }
    int strikes = 0;
};
REGISTER_TYPE(Gong);

class CrossFades : public EngineTest {
protected:
    CrossFades() {
        AddContent("Assets/Low.clip", R"({"length": 2, "loop": true, "events": [{"time": 0.5, "operation": "Strike"}],
            "tracks": [{"path": "Arm", "property": "Y", "keys": [[0, 0]]},
                       {"path": "Arm", "property": "TurnZ", "keys": [[0, 350]]},
                       {"path": "Lamp", "property": "Active", "keys": [[0, 0]]}]})");
        AddContent("Assets/High.clip", R"({"length": 4, "events": [{"time": 0.1, "operation": "Strike"}],
            "tracks": [{"path": "Arm", "property": "Y", "keys": [[0, 8]]},
                       {"path": "Arm", "property": "TurnZ", "keys": [[0, 30]]},
                       {"path": "Lamp", "property": "Active", "keys": [[0, 1]]}]})");
        AddContent("Assets/Twitch.clip", R"({"length": 0.1})");
        AddContent("Assets/Shy.clip", R"({"length": 1, "events": [{"time": 0.1, "operation": "Rest"}]})");
        // Both keys have slope 1 and equal time and value, so the head's angle equals the clip's
        // time, from -90 to 360.
        AddContent("Assets/Turn.clip", R"({"length": 360, "tracks": [
            {"path": "Head", "property": "TurnY", "keys": [[-90, -90, 1, 1], [360, 360, 1, 1]]}]})");
        AddContent("Assets/Puppet.states", R"({"layers": [
            {"start": "low", "states": {"low": {"clip": "Assets/Low.clip"}, "high": {"clip": "Assets/High.clip"},
                "twitch": {"clip": "Assets/Twitch.clip", "next": "high"}, "shy": {"clip": "Assets/Shy.clip"}}},
            {"start": "aim", "states": {"aim": {"clip": "Assets/Turn.clip", "follows": ["x", "z"]},
                                        "look": {"clip": "Assets/Turn.clip", "follows": ["yaw"]}}}]})");
        puppet = Build(R"({"components": {"Gong": {}, "StateAnimator": {"states": "Assets/Puppet.states"}},
                           "children": [{"name": "Arm"}, {"name": "Lamp"}, {"name": "Head"}]})");
        animator = puppet->GetComponent<StateAnimator>();
    }

    Ref<SceneObject> puppet;
    Ref<StateAnimator> animator;
};

TEST_F(CrossFades, TheOldStateStaysCurrentDuringAFade) {
    const Ref<SceneObject> arm = puppet->Find("Arm"), lamp = puppet->Find("Lamp");
    // The duration is a share of the current state's length: 0.5 of the 2 seconds of "low" is a
    // fade of 1 second. After 0.25 seconds the arm is at 8 / 4 = 2. Its turn from 350 to 30 takes
    // the short way of 40 degrees, and a quarter of that leads to 360, which is 0.
    animator->CrossFade("high", 0.5f);
    RunSeconds(0.25);
    EXPECT_NEAR(arm->LocalPosition().y, 2, 0.15f);
    EXPECT_NEAR(Maths::ShortestTurn(0, arm->LocalEulerAngles().z), 0, 1);
    EXPECT_FALSE(lamp->IsActiveItself());
    RunSeconds(0.5);
    EXPECT_TRUE(lamp->IsActiveItself());
    EXPECT_EQ(animator->CurrentState() + " to " + animator->NextState(), "low to high");
    RunSeconds(0.35);
    EXPECT_EQ(arm->LocalPosition().y, 8);
    EXPECT_EQ(animator->CurrentState() + animator->NextState(), "high");
    // "high" has been running since the start of the fade, 0.25 + 0.5 + 0.35 = 1.1 seconds ago,
    // not since its end.
    EXPECT_NEAR(animator->NormalizedTime(), 1.1f / 4, 0.01f);
    EXPECT_EQ(puppet->GetComponent<Gong>()->strikes, 1) << "only the target state of a fade calls its events";
}

TEST_F(CrossFades, NormalizedTimeGrowsBeyondOne) {
    RunSeconds(3);
    EXPECT_NEAR(animator->NormalizedTime(), 1.5f, 0.02f);
    const int strikes = puppet->GetComponent<Gong>()->strikes;
    // The last argument is the start within the clip: 0.75 of 4 seconds is 3, and 2 more seconds
    // give 5 / 4 = 1.25. The time grows past 1 although this clip does not loop.
    animator->CrossFade("high", 0, 0, 0.75f);
    RunSeconds(2);
    EXPECT_NEAR(animator->NormalizedTime(), 1.25f, 0.02f);
    EXPECT_EQ(puppet->GetComponent<Gong>()->strikes, strikes) << "an event before the start is not called";
}

TEST_F(CrossFades, ASecondFadeStartsFromTheStateWithTheLargerShare) {
    // The first fade takes 1 second. After 0.2 seconds "low" still has a share of 0.8 and stays
    // current; after 0.8 seconds "high" has that share and takes its place.
    for (const auto& [seconds, left] : {std::pair{0.2, "low"}, {0.8, "high"}}) {
        animator->Play("low");
        animator->CrossFade("high", 0.5f);
        RunSeconds(seconds);
        animator->CrossFade("twitch", 0.5f);
        EXPECT_EQ(animator->CurrentState(), left);
    }
}

TEST_F(CrossFades, StatesCanEndOrPlayAnotherStateDuringAFade) {
    // Both fades take 0.25 * 2 = 0.5 seconds, but "twitch" ends and "shy" calls `Rest` after only
    // 0.1. By 0.6 seconds no fade may be left, so the next state is empty.
    for (const auto& [state, outcome] : {std::pair{"twitch", "high"}, {"shy", "low"}}) {
        animator->Play("low");
        animator->CrossFade(state, 0.25f);
        RunSeconds(0.6);
        EXPECT_EQ(animator->CurrentState() + animator->NextState(), outcome);
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(CrossFades, ParametersSetTheTimeInAClip) {
    const Ref<SceneObject> head = puppet->Find("Head");
    animator->SetParameter("x", -2);
    animator->SetParameter("z", -2);
    RunFrame();
    // Two parameters form a direction: (-2, -2) points to -135 degrees. That lies before the first
    // key at -90, so it has to be read as 225.
    EXPECT_NEAR(head->EulerAngles().y, 225, 0.1f);

    animator->SetParameter("yaw", -30);
    animator->Play("look", 1);
    RunSeconds(1);
    // A single parameter is used as it is: -30 lies within the keys and appears as 330. The second
    // that passes must not move it.
    EXPECT_NEAR(head->EulerAngles().y, 330, 0.1f);
}

}  // namespace
