#include "base/Format.h"
#include "base/Strings.h"
#include "engine/platform/Screen.h"
#include "engine/platform/ScreenDevice.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/ScrollArea.h"
#include "tests/support/TypingTest.h"
#include "ui/widgets/text/ChatViewAdaptMobileKeyBoard.h"
#include "ui/widgets/text/QeltInputFieldScaler.h"
#include "ui/widgets/text/QeltTouchKeyBoard.h"
#include "ui/widgets/text/QeltinputField.h"

using namespace Qelt::UI;
using testing::ElementsAre;

namespace {

/// A screen whose touch keyboard is always open.
struct Phone final : ScreenDevice {
    Rect SafeArea(Vector2 size) const override { return Rect::FromMinSize({}, size); }
    std::optional<int> VisibleHeight(int) const override { return visibleHeight; }
    void SetTyping(bool) override {}
    bool IsKeyboardOpen() const override { return true; }
    void SetKeyboardSelection(int start, int length) override { selections.emplace_back(start, length); }

    // Tests change this to move the keyboard; an empty value means that its height cannot be
    // measured.
    std::optional<int> visibleHeight = 768;
    std::vector<std::pair<int, int>> selections;
};

class InputWidgetsTest : public TypingTest {
protected:
    InputWidgetsTest() {
        // The screen takes ownership, and the raw pointer stays only for reading and changing the
        // device. The member initializer has already run when this body starts.
        Screen::SetDevice(std::unique_ptr<Phone>(phone));
        BuildField(R"("QeltinputField": {"label": "Label", "placeholder": "Hint", "SelectAllFlag": true})");
    }

    QeltinputField& Field() { return *field.As<QeltinputField>(); }
    UiRect& PanelRect() { return *panel->GetComponent<UiRect>(); }

    void AddScaler(bool fixedWidth) {
        // The panel is inactive while the scaler is added, so fixedWidth is set before the scaler
        // first becomes active.
        panel->SetActive(false);
        const auto scaler = field->Owner().AddComponent<QeltInputFieldScaler>();
        scaler->fixedWidth = fixedWidth;
        panel->SetActive(true);
    }
    // Focuses the field before it returns. Callers that want resizing set m_ChangRectSize
    // afterwards, before the next frame.
    Ref<QeltTouchKeyBoard> AddKeyboardMover() {
        const auto mover = field->Owner().AddComponent<QeltTouchKeyBoard>();
        mover->m_MovePanel = panel;
        field->Focus();
        return mover;
    }

    Phone* phone = new Phone();
};

TEST_F(InputWidgetsTest, TheValidatorReceivesWholeCharactersAndReturnsOne) {
    std::vector<std::string> asked;
    Field().SetOnValidateInput([&](const std::string& text, int index, const std::string& typed) {
        asked.push_back(Format("{0}|{1}|{2}", text, index, typed));
        // An empty result refuses the character. The added "!" shows that only the first character
        // of a longer result is kept.
        return typed == "x" ? "" : Strings::ToUpper(typed) + "!";
    });
    field->Focus();
    RunFrame();
    Type("a😀x");
    // Indices count UTF-16 units: the emoji takes two, so x is asked about at 3, while each call
    // still receives a whole character.
    EXPECT_THAT(asked, ElementsAre("|0|a", "A|1|😀", "A😀|3|x"));
    EXPECT_EQ(Field().CharacterLength(), 3);
}

TEST_F(InputWidgetsTest, ATapFocusesTheFieldAndADragDoesNot) {
    field->SetText("猴😀");
    Drag({120, 150}, {250, 150});
    EXPECT_FALSE(field->IsFocused());
    Tap(Vector2{120, 150});
    EXPECT_TRUE(field->IsFocused());
    // Selecting all covers three units, one for the first character and two for the emoji. The
    // single entry shows that the drag selected nothing.
    EXPECT_THAT(phone->selections, ElementsAre(std::pair(0, 3)));
}

TEST_F(InputWidgetsTest, AScaledFieldGrowsWithItsLinesAndKeepsItsLowerEdgeInAScrollView) {
    // A line is 1.21 times the font size of 50, which makes 60.5.
    constexpr float kLine = 50 * 1.21f;
    PanelRect().SetAnchors({});
    PanelRect().SetSizeDifference({300, 150});
    panel->AddComponent<ScrollArea>();
    const float startY = field->Owner().LocalPosition().y;
    AddScaler(/*fixedWidth=*/true);
    EXPECT_EQ(field->placeholder.As<Text>()->FontSize(), 50);
    EXPECT_FLOAT_EQ(field->GetRect().Size().y, 150);

    field->SetText("一二三四五六七八九");
    EXPECT_NEAR(field->GetRect().Size().y, 4 * kLine, 0.1f);
    // Half of the new height is 2 lines, half of the old one 75. Subtracting each from its
    // position gives the lower edge, which must not move.
    EXPECT_NEAR(field->Owner().LocalPosition().y - 2 * kLine, startY - 75, 0.1f);
    RunFrame();
    EXPECT_EQ(label->GetText(), field->GetText());
}

TEST_F(InputWidgetsTest, AScaledLineGrowsInWidthAndNeverShrinksBelowItsInitialWidth) {
    AddScaler(/*fixedWidth=*/false);
    field->SetText("一二三四五六");
    // Six characters of 50 plus 20 of padding make 320. Empty text would need less than the
    // initial 220, so that width holds.
    EXPECT_FLOAT_EQ(field->GetRect().Size().x, 6 * 50 + 20);
    field->SetText("");
    EXPECT_FLOAT_EQ(field->GetRect().Size().x, 220);
}

TEST_F(InputWidgetsTest, APanelMovesAboveTheKeyboardAndBackIfTheKeyboardCannotBeMeasured) {
    AddKeyboardMover();
    RunFrame();
    EXPECT_FLOAT_EQ(panel->Position().y, 648);
    phone->visibleHeight.reset();
    RunFrames(2);
    // Without a measured height the panel returns to its resting place at 640.
    EXPECT_FLOAT_EQ(panel->Position().y, 640);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(InputWidgetsTest, APanelShrinksAboveTheKeyboardWhileTheFieldHasTheFocus) {
    AddKeyboardMover()->m_ChangRectSize = true;
    RunFrame();
    // 768 of 1280 units stay visible, so the lower edge rises by the covered 512.
    EXPECT_FLOAT_EQ(PanelRect().OffsetMin().y, 512);
    Strike(Key::Return);
    EXPECT_EQ(PanelRect().Size(), Screen::Size());
}

TEST_F(InputWidgetsTest, APanelStaysAboveTheKeyboardForItsNextFieldUntilThatIsHidden) {
    AddKeyboardMover()->m_ChangRectSize = true;
    // The copy is made after the mover and its flag are set, so it starts with the same setup.
    const Ref<SceneObject> next = Templates::Copy(field->Owner(), panel);
    RunFrame();
    next->GetComponent<InputField>()->Focus();
    RunFrame();
    EXPECT_FLOAT_EQ(PanelRect().OffsetMin().y, 512);
    next->SetActive(false);
    // Hiding the focused field has to restore the panel, since no Return key ends the editing
    // here.
    EXPECT_EQ(PanelRect().OffsetMin(), Vector2());
}

TEST_F(InputWidgetsTest, AChatPanelMovesUpWhileItsFieldIsEdited) {
    Screen::SetNativeSize(1080, 2400);
    phone->visibleHeight = 1600;
    // Lets the new screen size take effect before the chat component is created.
    RunFrame();
    ChatViewAdaptMobileKeyBoard::Create(*panel, field);
    field->Focus();
    RunFrame();
    // 800 of 2400 pixels are covered, a third of the height, and 426.67 is a third of 1280.
    EXPECT_NEAR(panel->Position().y, 426.67f, 0.01f);
    EXPECT_TRUE(log.Contains("Screen.height：2400"));
    Strike(Key::Return);
    EXPECT_EQ(PanelRect().OffsetMin(), Vector2());
}

}  // namespace
