/*
 * Plays scripts inside the engine and compares the input they cause with what a user's hand would
 * give. Play parses the text and starts it as a task, which moves on only while frames run, so the
 * tests run frames until the task is done and look at Input after each one. Tests of waiting and
 * quitting use the log or Application::Run instead, whose result is the script's exit status.
 */
#include "app/program/Script.h"

#include "base/Format.h"
#include "engine/loop/Application.h"
#include "engine/platform/Gestures.h"
#include "engine/platform/Input.h"
#include "engine/storage/Settings.h"
#include "engine/tasks/Scheduler.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class ScriptTest : public EngineTest {
protected:
    // The text has to be valid, because the parse result is used unchecked. Invalid lines are
    // tested on Script::Parse itself.
    static TaskHandle Play(std::string_view text) {
        return Scheduler::Start(Script::Play(std::move(*Script::Parse(text))));
    }

    /// The starts and ends of touches and the typed texts, in order.
    std::vector<std::string> InputOf(std::string_view text) {
        std::vector<std::string> seen;
        for (const TaskHandle script = Play(text); !script->IsDone();) {
            RunFrame();
            for (const Touch& touch : Input::Touches()) {
                // Leaves out the movement in between, so a drag gives two entries however many
                // frames it takes.
                if (touch.phase != TouchPhase::Began && !touch.IsOver()) continue;
                seen.push_back(
                    Format("{0} {1:F0} {2:F0}", touch.IsOver() ? "up" : "down", touch.position.x, touch.position.y));
            }
            for (const Keystroke& keystroke : Input::Keystrokes()) seen.push_back(keystroke.text);
        }
        return seen;
    }
};

TEST_F(ScriptTest, TapsDragsAndTypes) {
    EXPECT_THAT(InputOf("tap 10 20\ndrag 1 2 300 400 0.5\ntype hello 兵"),
                ElementsAre("down 10 20", "up 10 20", "down 1 2", "up 300 400", "hello 兵"));
}

TEST_F(ScriptTest, AnObjectIsTappedWhereItsCameraShowsIt) {
    Build(
        R"({"name": "Eye", "tag": "MainCamera", "position": [0, 0, -10], "components": {"Camera": {"orthographic": true}}})");
    // The screen's middle is at 360 640 and y points up. The camera shows 128 pixels per unit, so
    // 2.5 units put the piece 320 pixels higher, at 960.
    Build(R"({"name": "Board", "children": [{"name": "Piece", "position": [0, 2.5, 0]}]})");
    EXPECT_THAT(InputOf("tap Board/Piece"), ElementsAre("down 360 960", "up 360 960"));
}

TEST_F(ScriptTest, APinchMovesTwoFingersTogether) {
    // The arguments are the middle, the two distances and the duration. A distance of 100 puts the
    // fingers at 300 - 50 and 300 + 50, and 300 puts them at 150 and 450.
    EXPECT_THAT(InputOf("pinch 300 400 100 300 0.2"),
                ElementsAre("down 250 400", "down 350 400", "up 150 400", "up 450 400"));
}

TEST_F(ScriptTest, WheelMiddleButtonAndKeysAreInputOnceAndAreNotTouches) {
    std::vector<std::string> seen;
    // The second "key Z" counts as a new press only if the first was released in between, and a
    // press must not be reported in two frames.
    for (const TaskHandle script = Play("wheel 10 20 -3\nmiddle 30 40\nkey Z\nkey Z"); !script->IsDone();) {
        RunFrame();
        EXPECT_TRUE(Input::Touches().empty());
        if (Input::Wheel().y != 0)
            seen.push_back(Format("wheel {0} at {1}", Input::Wheel().y, Input::MousePosition().x));
        if (Input::WentDown(Key::MiddleButton)) seen.push_back(Format("middle at {0}", Input::MousePosition().x));
        if (Input::WentDown(Key::Z)) seen.push_back("Z");
    }
    EXPECT_THAT(seen, ElementsAre("wheel -3 at 10", "middle at 30", "Z", "Z"));
}

TEST_F(ScriptTest, ADragBetweenObjectsStartsOnTheFirstEvenWithSlowFrames) {
    Build(R"({"tag": "MainCamera", "position": [0, 0, -10], "components": {"Camera": {"orthographic": true}}})");
    Build(R"({"children": [{"name": "From", "position": [0, 2.5, 0]}, {"name": "To", "position": [0, -2.5, 0]}]})");
    std::vector<float> heights;
    for (const auto kind : {Gestures::Kind::DragStart, Gestures::Kind::DragEnd})
        Gestures::On(kind).Add([&](const Gesture& gesture) { heights.push_back(gesture.position.y); });
    // Adds 0.2 seconds before each frame, so the finger covers a long way per frame. The gesture
    // must still begin near From, at 640 + 2.5 * 128 = 960, or it would take hold of something
    // else.
    for (const TaskHandle script = Play("await From\ndrag From to To"); !script->IsDone(); RunFrame())
        clock.Advance(0.2);
    EXPECT_THAT(heights, ElementsAre(testing::FloatNear(960, 12), 320));
}

TEST_F(ScriptTest, AControlIsTappedInTheMiddleOfItsRect) {
    Build(R"({"name": "Eye", "tag": "UICamera", "components": {"Camera": {"orthographic": true}}})");
    // With the pivot at its lower left corner, the control starts in the screen's middle, 360 640.
    // Its own middle is half its size further: 360 + 50 and 640 + 30.
    Build(R"({"name": "Panel", "components": {"Canvas": {}},
              "children": [{"name": "Ok", "components": {"UiRect": {"pivot": [0, 0], "size": [100, 60]}}}]})");
    EXPECT_THAT(InputOf("tap Ok"), ElementsAre("down 410 670", "up 410 670"));
}

TEST_F(ScriptTest, UntilIgnoresLinesBeforeThePreviousMatch) {
    // The wait keeps the script from looking until both lines are logged. "until first" then
    // matches the second line, and "until second" may use neither the line before it nor that same
    // line.
    const TaskHandle script = Play("wait 1\nuntil first\nuntil second");
    Log::Info("second");
    Log::Info("first and second");
    RunSeconds(5);
    EXPECT_FALSE(script->IsDone());

    Log::Info("the second at last");
    RunFrame();
    EXPECT_TRUE(script->IsDone());
}

TEST_F(ScriptTest, UntilTimesOutAfterTwoMinutesEvenInAPausedGame) {
    // Game time stands still at scale 0, so both the wait and the time limit must count real time:
    // 1 + 120 = 121 seconds. The quit is not reached, and the result is 1.
    Time::SetScale(0);
    Play("wait 1\nuntil never\nquit");
    EXPECT_EQ(Application::Run(), 1);
    EXPECT_NEAR(Time::RealSeconds(), 121, 0.2);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("script line 2 (until never)")));
}

TEST_F(ScriptTest, SettingsChangedDuringTheQuitAreSaved) {
    ASSERT_TRUE(Settings::Open(persistentFolder / "settings.json"));
    // The change is made when quitting has already begun, so the settings have to be written after
    // these handlers.
    Application::Quitting().Add([] { Settings::SetInt("gold", 5); });
    Play("quit");
    EXPECT_EQ(Application::Run(), 0);
    EXPECT_THAT(persistentFolder.Read("settings.json"), HasSubstr(R"("gold":5)"));
}

TEST_F(ScriptTest, InvalidLinesAreRefused) {
    for (const char* line : {"jump", "wait", "wait -1", "until", "quit now", "drag 1 2 3 4", "drag 1 2 3 inf 1",
                             "key Any", "key None", "pinch 1 2 -3 4 1", "wheel 1 2"}) {
        EXPECT_THAT(Script::Parse(std::string("\n") + line).Error(), HasSubstr("script line 2")) << line;
    }
}

}  // namespace
