/*
 * Checks a label that shows either a localized key or its own text, and the splitting of battle
 * log lines to the label's width. Setting a key or a text changes what is shown, measured and
 * drawn.
 */
#include "ui/widgets/text/QeltText.h"

#include "core/toolbox/CommonRichText.h"
#include "tests/support/EngineTest.h"

using Qelt::UI::QeltText;

namespace {

class QeltTextTest : public EngineTest {
protected:
    // Runs a frame so that the mesh matches the latest text, then counts four vertices per glyph.
    size_t DrawnGlyphs() {
        RunFrame();
        return label->Mesh().Vertices().size() / 4;
    }

    Ref<QeltText> label = Build(R"({"name": "Label", "components": {"UiRect": {"size": [100, 100]},
        "QeltText": {"text": "own", "m_Key": "猴\\n猴子", "fontSize": 20}}})")
                              ->GetComponent<QeltText>();
};

TEST_F(QeltTextTest, TheLocalizedTextIsShownAndMeasuredUntilSetText) {
    EXPECT_EQ(label->GetText(), "猴\n猴子");
    // The longer line has two characters of 20, which makes 40; two lines of 24.2 make the height
    // 48.4.
    EXPECT_FLOAT_EQ(label->Measure(0).preferred, 40);
    EXPECT_NEAR(label->Measure(1).preferred, 2 * 20 * 1.21f, 0.1f);

    label->SetKey("Bananas");
    EXPECT_EQ(DrawnGlyphs(), 7u);
    label->SetText("own");
    EXPECT_EQ(label->Key(), "");
    EXPECT_EQ(DrawnGlyphs(), 3u);
    // A written backslash followed by n breaks the line just like a real newline.
    label->SetText("a\\nb\nc");
    EXPECT_EQ(label->GetText(), "a\nb\nc");
}

TEST_F(QeltTextTest, BattleLogLinesFitTheLabelAndKeepTheirMarkupWhole) {
    // The label is 100 wide at font size 20, so five characters fit and tags take no room. An
    // emoji moves to the next line whole.
    const std::pair<std::string, std::vector<std::string>> cases[] = {
        {"", {}},
        {"<b>一二三四五</b>", {"<b>一二三四五</b>"}},
        {"一二三四五六", {"一二三四五", "六"}},
        {"一<color=red>二三四五六</color>七", {"一<color=red>二三四五</color>", "<color=red>六</color>七"}},
        {"<b><i>一二三四五六</i></b>", {"<b><i>一二三四五", "六</i></b>"}},
        {"<b>一二三四五六>七</b>", {"<b>一二三四五", "<b>六>七</b>"}},
        {"一二三四😀😀", {"一二三四", "😀😀"}},
    };
    for (const auto& [value, lines] : cases) EXPECT_EQ(Qelt::Common::SplitBattleLogText(*label, value), lines);
}

}  // namespace
