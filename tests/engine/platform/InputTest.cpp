/*
 * Posts raw pointer, key and text events and checks what the game sees of them frame by frame.
 * Input::Post only queues an event; running a frame turns it into touches, keystrokes and held
 * keys. Where events of one frame would hide each other, such as a press and its release, they are
 * spread over several frames. The last test covers the screen size under a resolution limit.
 */
#include "engine/platform/Input.h"

#include "engine/platform/Screen.h"
#include "tests/support/EngineTest.h"

namespace {

using testing::ElementsAre;
using testing::FieldsAre;
using enum PointerInput::Action;
using enum TouchPhase;

class InputTest : public EngineTest {
protected:
    /// Runs frames and returns the phases of all touches in order.
    std::vector<TouchPhase> PhasesOver(int frames) {
        std::vector<TouchPhase> phases;
        for (int frame = 0; frame < frames; ++frame) {
            RunFrame();
            for (const Touch& touch : Input::Touches()) phases.push_back(touch.phase);
        }
        return phases;
    }
};

TEST_F(InputTest, TapsWithinAFrameReportAllPhases) {
    // The first Move has no touch yet and the last Release has none any more, so neither leaves a
    // trace. The others need four frames, one per phase.
    for (const auto action : {Move, Press, Move, Release, Press, Release, Release}) Input::Post(PointerInput{action});

    EXPECT_THAT(PhasesOver(6), ElementsAre(Began, Ended, Began, Ended));
}

TEST_F(InputTest, MovementsOfAFrameAreAddedForEachFinger) {
    Input::Post(PointerInput{Press, {10, 10}});
    Input::Post(PointerInput{Press, {50, 50}, 1});
    Input::Post(PointerInput{Move, {12, 10}});
    Input::Post(PointerInput{Move, {15, 20}});
    // The first frame reports both presses, the second the movements: (2, 0) and (3, 10) add up to
    // (5, 10).
    RunFrames(2);

    EXPECT_THAT(std::vector(Input::Touches().begin(), Input::Touches().end()),
                ElementsAre(FieldsAre(0, Vector2{15, 20}, Vector2{5, 10}, Moved),
                            FieldsAre(1, Vector2{50, 50}, Vector2{}, Stationary)));
    EXPECT_EQ(Input::MousePosition(), (Vector2{15, 20}));
}

TEST_F(InputTest, LosingTheFocusReleasesEverything) {
    Input::Post(KeyInput{Key::Shift});
    Input::Post(PointerInput{Press});
    Input::Post(FocusLoss{});

    EXPECT_THAT(PhasesOver(3), ElementsAre(Began, Canceled));
    EXPECT_FALSE(Input::IsHeld(Key::Shift));
}

TEST_F(InputTest, TypingKeepsItsOrderAndRepeatedKeysGoDownOnce) {
    Input::Post(KeyInput{Key::Control});
    RunFrame();
    Input::Post(KeyInput{Key::Control});
    Input::Post(KeyInput{Key::A});
    Input::Post(KeyInput{Key::Control, false});
    Input::Post(TextInput{"猴"});
    Input::Post(KeyInput{Key::Left});
    RunFrame();

    // Skips the repeated Control. A still counts as typed with Control, which was released only
    // after it in the same frame.
    EXPECT_THAT(std::vector(Input::Keystrokes().begin() + 1, Input::Keystrokes().end()),
                ElementsAre(FieldsAre(Key::A, "", false, true), FieldsAre(Key::None, "猴", false, false),
                            FieldsAre(Key::Left, "", false, false)));
    EXPECT_TRUE(Input::WentDown(Key::A));
    EXPECT_FALSE(Input::WentDown(Key::Control));
}

TEST(Screen, AReducedResolutionKeepsTheWindowsAspectRatio) {
    Screen::SetNativeSize(1080, 2400);
    Screen::LimitShorterSide(720);
    // The limit outlasts the change of size: 1440 is halved to 720, and 1441 to 720.5, rounded up.
    // A window below the limit keeps its size.
    Screen::SetNativeSize(1440, 1441);
    EXPECT_EQ(Screen::Size(), (Vector2{720, 721}));

    Screen::SetNativeSize(500, 900);
    EXPECT_EQ(Screen::Size(), (Vector2{500, 900}));
}

}  // namespace
