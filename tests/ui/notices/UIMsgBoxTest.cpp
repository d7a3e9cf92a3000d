/*
 * Checks the general message box: which buttons each type and colour group shows, when a push is
 * accepted, how the callbacks run, and how the layout adapts to text and screen. Push sends a box
 * with two labelled buttons and returns the panel once it is open; a tapped button records its own
 * label in `calls`. A push is ignored while the box is open, so tests that show several boxes
 * close or hide each one before the next. The shape tests run the same fixture with other screen
 * sizes.
 */
#include "ui/notices/UIMsgBox.h"

#include "engine/platform/Screen.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "tests/ui/notices/NoticeTest.h"
#include "ui/panels/GameHooks.h"

namespace {

using testing::ElementsAre;
using testing::IsEmpty;
using testing::Values;
using testing::WithParamInterface;
using namespace UI;

class UIMsgBoxTest : public NoticeTest {
protected:
    using NoticeTest::NoticeTest;

    // This point lies on the mask, clear of the box, in the default window of 360 by 640.
    static constexpr Vector2 kBesideTheBox{20, 20};

    MsgBoxBtnParam Button(const std::string& label) {
        // The label is also passed as the callback's parameter, so a recorded call tells which
        // button was hit. The cast throws if the box hands over a parameter of another type.
        return {label, [this](const std::any& param) { calls.push_back(std::any_cast<std::string>(param)); }, label};
    }

    Ref<UIMsgBox> Push(EMsgBoxType type, ButtonColorGroup colors = ButtonColorGroup::Default,
                       const std::string& text = "Text") {
        // Both buttons are described whatever the type is. A type with one button uses the first,
        // so the text "new" gives the label "new1".
        UIMsgBox::Push(type, "Title", text, Button(text + "1"), Button(text + "2"), colors);
        return Opened<UIMsgBox>();
    }

    static std::string ButtonsFromTheLeft(Ref<UIMsgBox> box) {
        std::string names;
        // The order of the children stands for the order from left to right. The last character
        // tells whether the close button is there, as in "BtnGoldM1 BtnBlueM1 x".
        for (const Ref<SceneObject>& button : ChildOf(box, "ButtonGroup")->Children()) {
            if (button->ActiveInHierarchy()) names += button->Name() + " ";
        }
        return names + (ChildOf(box, "BtnClose")->IsActiveItself() ? "x" : "-");
    }
};

TEST_F(UIMsgBoxTest, TypeAndColoursDetermineTheButtons) {
    using enum EMsgBoxType;
    using enum ButtonColorGroup;
    // The types ending in _nc have no close button, except zero_nc, which would otherwise offer no
    // button at all. A group such as RedGreen leaves a single button blue, while Golden colours
    // it. The colours of a pair are listed from left to right, so Red puts blue before red.
    const std::tuple<EMsgBoxType, ButtonColorGroup, const char*> cases[] = {
        {zero, Red, "x"},
        {zero_nc, Default, "x"},
        {one, RedGreen, "BtnBlueM1 x"},
        {one, Golden, "BtnGoldM1 x"},
        {one_nc, Default, "BtnBlueM1 -"},
        {two, Default, "BtnGoldM1 BtnBlueM1 x"},
        {two, Red, "BtnBlueM1 BtnRedM1 x"},
        {two_nc, RedBlue, "BtnRedM1 BtnBlueM1 -"},
        {two_nc, GreenGold, "BtnGreenM1 BtnGoldM1 -"},
        {EMsgBoxType(3), Default, "x"},
    };
    for (const auto& [type, colors, expected] : cases) {
        EXPECT_EQ(ButtonsFromTheLeft(Push(type, colors)), expected);
        // Without this the next push would be ignored and the buttons of the previous case would
        // be read again.
        WndMgr::Hide<UIMsgBox>();
    }
}

TEST_F(UIMsgBoxTest, APushWhileTheBoxIsOpenIsIgnored) {
    const auto box = Push(EMsgBoxType::two, ButtonColorGroup::Default, "old");
    // The push is dropped, and the helper returns the box that is already open.
    Push(EMsgBoxType::one, ButtonColorGroup::Default, "dropped");
    EXPECT_EQ(TextAt(box, "TxtInfo"), "old");
    Tap(kBesideTheBox);
    EXPECT_FALSE(box->IsShow());

    Push(EMsgBoxType::one, ButtonColorGroup::Default, "new");
    EXPECT_EQ(TextAt(box, "BtnBlueM1/UniformText"), "new1");
    Tap(ChildOf(box, "BtnBlueM1"));
    EXPECT_THAT(calls, ElementsAre("new1"));
    EXPECT_FALSE(box->IsShow());
}

TEST_F(UIMsgBoxTest, ABoxThatIsReplacedWhileLoadingShowsTheNewText) {
    UIMsgBox::Push(EMsgBoxType::one, "Title", "old", Button("old"));
    // Hiding the box before its template has loaded makes room for the second push. The object
    // that arrives must then take its text and button from the newer data.
    WndMgr::Hide<UIMsgBox>();
    UIMsgBox::Push(EMsgBoxType::one, "Title", "new", Button("new"));
    const auto box = Opened<UIMsgBox>();
    EXPECT_EQ(TextAt(box, "TxtInfo"), "new");
    Tap(ChildOf(box, "BtnBlueM1"));
    EXPECT_THAT(calls, ElementsAre("new"));
}

TEST_F(UIMsgBoxTest, AButtonCallbackMayPushTheNextBox) {
    const auto pushNext = [this](const std::any&) { UIMsgBox::Push(EMsgBoxType::one, "", "next", Button("again")); };
    UIMsgBox::Push(EMsgBoxType::one, "", "first", MsgBoxBtnParam{"Go", pushNext});
    const auto box = Opened<UIMsgBox>();
    // The box has to be closed before it runs the callback, or the push made inside would be
    // ignored as a push on an open box.
    Tap(ChildOf(box, "BtnBlueM1"));
    EXPECT_EQ(TextAt(Opened<UIMsgBox>(), "TxtInfo"), "next");
    EXPECT_THAT(calls, IsEmpty());
    // The same panel object shows the second box, so `box` is still valid here, and its button now
    // has the new callback.
    Tap(ChildOf(box, "BtnBlueM1"));
    EXPECT_THAT(calls, ElementsAre("again"));
}

TEST_F(UIMsgBoxTest, AButtonWithoutDescriptionHasTheTemplatesLabelAndDoesNothing) {
    // This showing gives the button the label "Text1" and a callback. Neither may remain when the
    // box is shown again without a description.
    const auto box = Push(EMsgBoxType::one);
    Tap(ChildOf(box, "BtnClose"));
    UIMsgBox::Push(EMsgBoxType::one, "Title", "Text");
    Tap(ChildOf(Opened<UIMsgBox>(), "BtnBlueM1"));
    EXPECT_EQ(TextAt(box, "BtnBlueM1/UniformText"), "Confirm");
    // A button without a description does not close the box either.
    EXPECT_TRUE(box->IsShow());
    EXPECT_THAT(calls, IsEmpty());
}

TEST_F(UIMsgBoxTest, AnEmptyTitleOrTextLeavesNoGap) {
    const auto heightWith = [&](const char* title, const char* text) {
        UIMsgBox::Push(EMsgBoxType::one, title, text);
        const float height = ChildOf(Opened<UIMsgBox>(), "Board")->GetComponent<UiRect>()->Size().y;
        WndMgr::Hide<UIMsgBox>();
        return height;
    };
    const float full = heightWith("Title", "Text");
    EXPECT_LT(heightWith("", "Text"), full);
    EXPECT_LT(heightWith("Title", ""), full);
    // Measuring the first case again shows that a row removed for an empty string comes back.
    EXPECT_EQ(heightWith("Title", "Text"), full);
}

TEST_F(UIMsgBoxTest, ABoxThatMustBeAnsweredIgnoresItsMaskAndCoversTheLoadingScreen) {
    const auto box = Push(EMsgBoxType::one_nc);
    Tap(kBesideTheBox);
    Drag(kBesideTheBox, {200, 20});
    EXPECT_TRUE(box->IsShow());
    EXPECT_GT(box->CanvasOrder(), static_cast<int>(ESortingOrder::SceneLoading));
    Tap(ChildOf(box, "BtnBlueM1"));
    // The order is set anew for each showing. This is the same panel that was above the loading
    // screen a moment ago.
    EXPECT_EQ(Push(EMsgBoxType::one)->CanvasOrder(), 10010);
}

TEST_F(UIMsgBoxTest, TheConnectionLostBoxOpensOverAnotherBoxAndRestartsTheLoginBeforeItsCallback) {
    GameHooks::Get().restart = Noting("restart");
    const auto other = Push(EMsgBoxType::one_nc);
    UIMsgBox::PushNetDisconnectBox(Noting("clicked"));
    // The connection box is a panel of its own with its own name, so the open message box does not
    // block it and stays open below it.
    const auto box = Opened<UIMsgBox::BoxNetDisconnect>("UIMsgBox.BoxNetDisconnect");
    EXPECT_EQ(TextAt(box, "TxtTitle"), "Connection lost");
    Tap(ChildOf(box, "BtnBlueM1"));
    EXPECT_THAT(calls, ElementsAre("restart", "clicked"));
    EXPECT_FALSE(box->IsShow());
    EXPECT_TRUE(other->IsShow());
    EXPECT_TRUE(mainCamera->Enabled());
}

// The parameters are the screen's width and height and the canvas scale expected for them.
class UIMsgBoxShapeTest : public UIMsgBoxTest, public WithParamInterface<std::tuple<int, int, float>> {
protected:
    UIMsgBoxShapeTest() : UIMsgBoxTest(std::get<0>(GetParam()), std::get<1>(GetParam())) {}
};

TEST_P(UIMsgBoxShapeTest, TheBoxGrowsWithItsTextButStaysOnTheScreen) {
    float lastHeight = 0;
    // The text is one word without spaces, so it has to be broken inside the word. The height must
    // grow at every step, even for 5000 letters, while the board stays on the screen.
    for (const size_t length : {10, 200, 5000}) {
        const auto box = Push(EMsgBoxType::two, ButtonColorGroup::Default, std::string(length, 'm'));
        const auto extentOf = [&](const char* path) {
            return ChildOf(box, path)->GetComponent<UiRect>()->WorldExtent();
        };
        const Rect screen = box->rectTransform()->WorldExtent();
        EXPECT_FLOAT_EQ(box->gameObject()->GetComponent<CanvasScaler>()->ScaleFactorFor(Screen::Size()),
                        std::get<2>(GetParam()));
        EXPECT_GT(extentOf("Board").height, lastHeight);
        lastHeight = extentOf("Board").height;
        // The y axis points up. The monkey reaches above the board, so its top and the board's
        // bottom are the outer limits.
        EXPECT_TRUE(screen.Contains(extentOf("Monkey").Max()) && screen.Contains(extentOf("Board").Min())) << length;
        // From here each element's lower edge is at or above the upper edge of the next, from
        // title to text to buttons, and the buttons end inside the board.
        EXPECT_GE(extentOf("TxtTitle").Min().y, extentOf("TxtInfo").Max().y);
        EXPECT_GE(extentOf("TxtInfo").Min().y, extentOf("ButtonGroup").Max().y);
        EXPECT_GE(extentOf("ButtonGroup").Min().y, extentOf("Board").Min().y);
        WndMgr::Hide<UIMsgBox>();
    }
}

// The scales match the smaller ratio to a layout of 1080 by 1920. For 180 by 800 the width
// decides, 180 / 1080 = 1/6, and for 480 by 640 the height, 640 / 1920 = 1/3.
INSTANTIATE_TEST_SUITE_P(ScreenShapes, UIMsgBoxShapeTest,
                         Values(std::tuple(360, 640, 1 / 3.0f), std::tuple(180, 800, 1 / 6.0f),
                                std::tuple(480, 640, 1 / 3.0f)));

TEST_F(UIMsgBoxTest, AnOpenBoxStaysCompletelyVisibleInANarrowWindow) {
    const auto box = Push(EMsgBoxType::two, ButtonColorGroup::Default, "Sure?");
    Screen::SetNativeSize(200, 800);
    // The window changes its shape while the box is open, so the layout needs frames to follow.
    RunFrames(2);
    const Rect board = ChildOf(box, "Board")->GetComponent<UiRect>()->WorldExtent();
    EXPECT_LE(board.width, box->rectTransform()->WorldExtent().width);
}

}  // namespace
