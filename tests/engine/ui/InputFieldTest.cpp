/*
 * Types into a text field through simulated keys, text and pointer input, and checks the text, the
 * label that shows it, the caret and the order of events. The fixture builds one field, records
 * its changes and ends of editing in events, and gives it the focus, so a test can type at once.
 * The label holds only the visible part of the text, while GetText returns all of it. Several
 * tests let listeners move the focus or destroy objects in the middle of an input.
 */
#include "engine/maths/Random.h"
#include "engine/platform/Input.h"
#include "engine/ui/controls/InputCaret.h"
#include "tests/support/TypingTest.h"

using testing::ElementsAre;

namespace {

class InputFieldTest : public TypingTest {
protected:
    InputFieldTest() {
        BuildField(R"("InputField": {"label": "Label", "placeholder": "Hint"})");
        field->onValueChanged.Add([&events = events](const std::string& text) { events.push_back("changed " + text); });
        field->onEndEdit.Add([&events = events](const std::string& text) { events.push_back("ended " + text); });
        field->Focus();
    }

    // Among::All also finds the caret while it is disabled, which is its state when the field has
    // no focus.
    InputCaret& Caret() { return *field->Owner().GetComponentBelow<InputCaret>(Among::All); }

    std::vector<std::string> events;
};

TEST_F(InputFieldTest, AcceptsTypingOnlyWhileItHasTheFocus) {
    Strike(Key::Return);
    Type("lost");
    EXPECT_TRUE(field->placeholder->Enabled());

    Tap(Vector2{150, 150});
    Type("<b>Bo");
    EXPECT_FALSE(field->placeholder->Enabled());
    // Five characters with four vertices each show that the tag is drawn as typed and not read as
    // markup.
    EXPECT_EQ(label->Mesh().Vertices().size(), 5u * 4);
    Tap(Vector2{600, 600});
    Type("lost");
    EXPECT_FALSE(Caret().Enabled());

    // A tap to the right of the text puts the caret at its end, so the b is appended. Escape then
    // restores the text from when the field got the focus, which raises a change before the end.
    Tap(Vector2{290, 150});
    Type("b");
    Strike(Key::Escape);
    EXPECT_THAT(events, ElementsAre("ended ", "changed <b>Bo", "ended <b>Bo", "changed <b>Bob", "changed <b>Bo",
                                    "ended <b>Bo"));
}

TEST_F(InputFieldTest, TheGameReceivesNoKeysWhileAFieldHasTheFocus) {
    // Returns whether the game sees the key go down in the next frame. The release is posted
    // afterwards so that a later call with the same key counts as a new press.
    const auto gameReceives = [&](Key key) {
        Input::Post(KeyInput{key});
        RunFrame();
        const bool wentDown = Input::WentDown(key);
        Input::Post(KeyInput{key, /*pressed=*/false});
        return wentDown;
    };
    EXPECT_FALSE(gameReceives(Key::D));
    EXPECT_TRUE(gameReceives(Key::MiddleButton));
    field->Unfocus();
    EXPECT_TRUE(gameReceives(Key::D));

    // When the first field loses the focus, its listener hides the field that gets the focus.
    const auto addField = [&] {
        return SceneObject::Create("Next", field->Owner().Parent())->AddComponent<InputField>();
    };
    const Ref<InputField> next = addField(), other = addField();
    field->Focus();
    field->onEndEdit.Add([next](const std::string&) { next->Owner().SetActive(false); });
    // Focusing next ends the editing of field, whose listener hides next. Nothing may hold the
    // focus then, so the key reaches the game.
    next->Focus();
    EXPECT_TRUE(gameReceives(Key::D));

    // This time, a listener moves the focus to another field.
    next->Owner().SetActive(true);
    field->Focus();
    // The earlier listener is still attached and runs first. It hides next again, and then this
    // one gives the focus to other, which keeps the key from the game.
    field->onEndEdit.Add([other](const std::string&) { other->Focus(); });
    next->Focus();
    EXPECT_FALSE(gameReceives(Key::D));
}

TEST_F(InputFieldTest, AcceptsOnlyWhatItsContentTypeAndLimitAllow) {
    using enum InputContentType;
    // A limit of 0 means no limit. An emoji counts as two towards the limit, so it does not fit
    // after "ab" with a limit of 3 but does with 4, and it is never split. Numbers accept a minus
    // only at the start and a single decimal point.
    const std::tuple<InputContentType, int, std::string, std::string> cases[] = {
        {Standard, 0, "a\r\nb\x01猴", "ab猴"}, {Standard, 3, "ab😀", "ab"},     {Standard, 4, "ab😀c", "ab😀"},
        {Integer, 0, "-1a.2-3", "-123"},       {Decimal, 0, "1.5.2e", "1.52"},
    };
    for (const auto& [type, limit, typed, kept] : cases) {
        field->SetText("");
        field->SetContentType(type);
        field->SetCharacterLimit(limit);
        Type(typed);
        EXPECT_EQ(field->GetText(), kept);
    }
    field->SetText("ab😀");
    field->SetCharacterLimit(3);
    EXPECT_EQ(field->GetText(), "ab");
}

TEST_F(InputFieldTest, TheCaretMovesOverAndErasesWholeCharactersAndWords) {
    // The text ends with an accented letter of two code points, an emoji joined from several, and
    // two flags of two each. Every key below must treat each of them as one character.
    Type("one two e\u0301👩‍🚀🇩🇪🇫🇷");
    Strike(Key::Backspace);
    Strike(Key::Left);
    Strike(Key::Left);
    Strike(Key::Delete);
    EXPECT_EQ(field->GetText(), "one two e\u0301🇩🇪");
    Strike(Key::Backspace);
    // Erasing backwards takes the word and the space after it, whereas erasing forwards from the
    // start below leaves the space.
    Strike(Key::Backspace, Key::Control);
    EXPECT_EQ(field->GetText(), "one 🇩🇪");
    Strike(Key::Home);
    Strike(Key::Delete, Key::Control);
    EXPECT_EQ(field->GetText(), " 🇩🇪");
}

TEST_F(InputFieldTest, ADraggedSelectionCanBeCutAndPasted) {
    Type("一二三四五");
    // Each character is 20 wide and the text starts at x = 100. The ends of the drag snap to the
    // nearest gaps, 120 and 180, which selects the three middle characters, or -80 to -20 from the
    // centre.
    Drag({122, 170}, {177, 170});
    EXPECT_NEAR(Caret().Mesh().Extent().x, -80, 0.01f);
    EXPECT_NEAR(Caret().Mesh().Extent().width, 60, 0.01f);
    Strike(Key::X, Key::Control);
    Strike(Key::End);
    // Selects the last character, so the paste replaces it instead of adding to it.
    Strike(Key::Left, Key::Shift);
    Strike(Key::V, Key::Control);
    EXPECT_EQ(field->GetText(), "一二三四");
}

TEST_F(InputFieldTest, APasswordIsNeitherShownNorCopied) {
    field->SetContentType(InputContentType::Password);
    Type("nuts");
    Strike(Key::A, Key::Control);
    Strike(Key::C, Key::Control);
    Strike(Key::X, Key::Control);
    EXPECT_EQ(field->GetText(), "nuts");
    EXPECT_EQ(label->GetText(), "••••");
    EXPECT_EQ(Input::Clipboard(), "");
}

TEST_F(InputFieldTest, ALongLineScrollsWithTheCaret) {
    Type("甲乙一二三四五六七八九十");
    // Ten characters fit, so the first two of the twelve have scrolled out on the left.
    EXPECT_EQ(label->GetText(), "一二三四五六七八九十");
    EXPECT_NEAR(Caret().Mesh().Extent().Center().x, 100, 1);
    // The tap lands behind the first visible character, and Backspace erases it. The line then
    // scrolls back by one to fill the free space at the right.
    Tap(Vector2{121, 170});
    Strike(Key::Backspace);
    EXPECT_EQ(label->GetText(), "乙二三四五六七八九十");
    Strike(Key::Home);
    EXPECT_EQ(label->GetText(), "甲乙二三四五六七八九");
}

TEST_F(InputFieldTest, ManyLinesScrollWithTheCaret) {
    field->SetLineType(InputLineType::Paragraphs);
    Type("一一\n二二\n三三\n四四");
    // With this line type, Return adds a line instead of ending the edit. Three lines fit, the
    // last of them empty.
    Strike(Key::Return);
    EXPECT_EQ(label->GetText(), "三三\n四四\n");
    // The first Left goes back over the line break, the second between the two characters of the
    // fourth line. Two steps up keep that column and scroll the second line into view.
    Strike(Key::Left);
    Strike(Key::Left);
    Strike(Key::Up);
    Strike(Key::Up);
    Type("!");
    EXPECT_EQ(label->GetText(), "二!二\n三三\n四四");
}

TEST_F(InputFieldTest, TheCaretStaysInTheBoxWhateverIsTyped) {
    const Key keys[] = {Key::Left, Key::Right, Key::Up, Key::Down, Key::Home, Key::End, Key::Backspace, Key::Delete};
    // The lone accent and the half flag are incomplete characters, which can join with whatever
    // happens to stand before or after them.
    const char* texts[] = {"word ", "\n", "猴子", "👩‍🚀", "\u0301", "mmmmmmmmmmmmmmmm", "🇩"};
    const auto any = [](const auto& choices) {
        return choices[Random::Range(0, static_cast<int>(std::size(choices)))];
    };
    for (const InputLineType type : {InputLineType::SingleLine, InputLineType::Paragraphs}) {
        field->SetLineType(type);
        // Every third step types and the others press a random key. The text carries over to the
        // next line type.
        for (int step = 0; step < 400; ++step) {
            if (step % 3 == 0)
                Type(any(texts));
            else
                Strike(any(keys));
            const Vector2 caret = Caret().Mesh().Extent().Center();
            ASSERT_TRUE(Rect(-102, -40, 220, 80).Contains(caret)) << field->GetText() << field->Editor().Caret();
        }
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(InputFieldTest, ReturnCanMoveTheFocusToTheNextField) {
    const Ref<InputField> next = SceneObject::Create("Next", panel)->AddComponent<InputField>();
    field->onEndEdit.Add([next](const std::string&) { next->Focus(); });
    // The focus moves while Return is being handled, and next must keep it to receive the text.
    Strike(Key::Return);
    Type("nuts");
    EXPECT_EQ(next->GetText(), "nuts");
}

TEST_F(InputFieldTest, AListenerMayDestroyTheFieldDuringTyping) {
    // The fixture's own listener was added first, so it records the change before this one
    // destroys the panel. The destruction ends the edit, and the b that follows finds no field.
    field->onValueChanged.Add([panel = panel](const std::string&) { DestroyNow(panel); });
    Input::Post(TextInput{"a"});
    Type("b");
    EXPECT_THAT(events, ElementsAre("changed a", "ended a"));
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

}  // namespace
