/*
 * Plays touches through the input system and compares the gesture events they cause, written as
 * one string. Each entry holds the event's name and the finger, with "!" if it was cancelled.
 */
#include "engine/platform/Gestures.h"

#include "base/Format.h"
#include "engine/platform/Input.h"
#include "tests/support/UiTest.h"

namespace {

class GesturesTest : public UiTest {
protected:
    GesturesTest() {
        int kind = 0;
        for (const char* name : {"start", "down", "lift", "drag", "drop", "tap", "up"}) {
            // The names must stand in the order of the values of Gestures::Kind, as the counter is
            // cast to it.
            Gestures::On(static_cast<Gestures::Kind>(kind++)).Add([this, name](const Gesture& gesture) {
                told += Format("{0}{1}{2} ", name, gesture.fingerIndex, gesture.cancelled ? "!" : "");
            });
        }
    }

    std::string told;
};

TEST_F(GesturesTest, ATouchThatHardlyMovesIsATap) {
    Press({100, 100});
    RunFrame();
    // About 8.5 units from the start still counts as a tap; the 20 of the next test do not.
    Release({106, 106});
    EXPECT_EQ(told, "start0 down0 down0 down0 tap0 up0 ");
}

TEST_F(GesturesTest, ADragThatReturnsIsNotATap) {
    Press({100, 100}, 1);
    MoveTo({120, 100}, 1);
    Release({100, 100}, 1);
    EXPECT_EQ(told, "start1 down1 down1 lift1 drag1 down1 drag1 drop1 up1 ");
}

TEST_F(GesturesTest, ALostTouchEndsWithoutATap) {
    Press({100, 100});
    Input::Post(FocusLoss{});
    RunFrames(2);
    EXPECT_EQ(told, "start0 down0 down0! up0! ");
}

TEST_F(GesturesTest, TheStartOfATouchDecidesWhetherItIsAGesture) {
    const auto sheet = Show(R"({"components": {"UiRect": {"size": [100, 100]}, "Image": {}}})");
    // Starts on the sheet, which covers (200, 200), and ends beside it: the touch belongs to the
    // UI from beginning to end, even if the sheet disappears meanwhile.
    Drag({200, 200}, {20, 20});
    Press({200, 200});
    sheet->SetActive(false);
    Release({200, 200});
    EXPECT_EQ(told, "");

    sheet->SetActive(true);
    Drag({20, 20}, {200, 200});
    EXPECT_THAT(told, testing::EndsWith("drop0 up0 "));
}

}  // namespace
