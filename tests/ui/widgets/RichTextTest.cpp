/*
 * Tests rich text in which bracketed tags become pictures or clickable links, and the replacement
 * of standard emoji by tags. A manager in the scene joins the text line to a separate graphic that
 * draws the pictures, so the tests inspect both the line's markup and that graphic's mesh. Text is
 * set first, then frames run, and only then are the mesh and link boxes read.
 */
#include "base/Format.h"
#include "base/Utf.h"
#include "engine/text/GlyphAtlas.h"
#include "tests/support/UiTest.h"
#include "ui/widgets/rich/QeltRichText.h"
#include "ui/widgets/rich/StandardEmoji.h"

namespace {

/// The template connects link clicks to `Follow`.
class Traveller : public Component {
public:
    // Registers the name by which the scene description finds the method.
    static void Describe(Fields& fields) { fields.Operation("Follow", &Traveller::Follow); }
    void Follow(const std::tuple<std::string, int>& link) { place = std::get<std::string>(link); }

    std::string place;
};
REGISTER_TYPE(Traveller);

class RichTextTest : public UiTest {
protected:
    RichTextTest() {
        // Tag "a" appears twice, and the width of 1.5 expected below shows that the first group
        // counts. "bare" has no sprites.
        AddContent("set.asset", R"({"type": "QeltSpriteAsset", "fields": {"ListSpriteGroup": [
            {"Tag": "a", "Width": 1.5, "ListSpriteInfor": [{}]}, {"Tag": "a", "ListSpriteInfor": [{}]}, {"Tag": "bare"}]}})");
        Show(R"({"name": "Chat", "components": {"Traveller": {},
                                         "QeltTextManager": {"m_spriteGraphics": ["Pictures"]}}, "children": [
            {"name": "Line", "components": {"UiRect": {"size": [200, 120]}, "QeltRichText": {
                "fontSize": 24, "OnHrefClick": [{"target": "..:Traveller", "operation": "Follow"}]}}},
            {"name": "Pictures", "components": {"QeltSpriteGraphic": {"MQeltSpriteAsset": "set.asset"}}}]})");
        line = At<Qelt::UI::QeltRichText>("Chat/Line");
    }

    void Say(std::string text) {
        line->SetText(std::move(text));
        RunFrames(2);
    }

    // The pictures have their own mesh, apart from the letters of the line.
    const UiMesh& Pictures() const { return At<Graphic>("Chat/Pictures")->Mesh(); }

    Ref<Qelt::UI::QeltRichText> line;
};

TEST_F(RichTextTest, TagsBecomeMarkupOrStayAsWritten) {
    const std::string picture = "<quad size=24 width=1.5 />";
    // A number before # selects a picture set, a negative one makes a link. Unknown sets, unknown
    // tags and groups without sprites stay as written. So do numbers beyond the range of int, and
    // the lowest int, which has no positive counterpart; the tag after them is still replaced.
    const std::pair<const char*, std::string> cases[] = {
        {"[#a][0#a][-#a][-0#a]", picture + picture + picture + picture},
        {"[[#a]b]", "[" + picture + "b]"},
        {"[-15#Us]", "<color=#00ff00ff>[Us]</color>"},
        {"[-1#]]", "<color=#00ff00ff>[]]</color>"},
        {"[#b][7#a][#bare][#][#a", "[#b][7#a][#bare][#][#a"},
        {"[99999999999#a][-2147483648#x][#a]", "[99999999999#a][-2147483648#x]" + picture},
    };
    for (const auto& [input, output] : cases) {
        line->SetText(input);
        EXPECT_EQ(line->GetText(), output);
    }
}

TEST_F(RichTextTest, SettingTheSameTextAgainFindsNewPictures) {
    Say("[#late]");
    auto& pictures = At<Qelt::UI::QeltTextManager>("Chat")->IndexSpriteInfo.at(0);
    // The text was set before this picture existed. Setting the same text again must search anew
    // instead of stopping because nothing changed.
    pictures["late"] = pictures.at("a");
    Say("[#late]");
    EXPECT_EQ(Pictures().Vertices().size(), 4u);
}

TEST_F(RichTextTest, APictureIsDrawnAtItsTagAndFollowsTheText) {
    // The prefixes mix spaces, a four-byte character, an invalid byte, a combining accent, markup,
    // a handwritten quad and a stray bracket. Each could shift the count that leads to the
    // picture's place in the text.
    for (const char* before : {"", "a b  c", "🍌\xFF<b>e\u0301\t</b>", "<quad size=9/>[-1#<i>x]<"}) {
        Say(std::string(before) + "[#a]z");
        ASSERT_EQ(Pictures().Vertices().size(), 4u) << before;
        // Font size 24 times the width of 1.5 gives 36.
        EXPECT_THAT(Pictures().Extent().Size(), IsNear(Vector2(36, 24))) << before;
    }
    const float left = Pictures().Extent().x;
    line->GetRect().SetAnchoredPosition({10, 0});
    line->SetColor({1, 0, 0, 0.5f});
    RunFrames(2);
    EXPECT_NEAR(Pictures().Extent().x, left + 10, 0.01f);
    // Pictures take only the alpha from the text colour: half of 255 becomes 127, and the red is
    // ignored.
    EXPECT_EQ(Pictures().Vertices()[0].color, Color32(255, 255, 255, 127));

    line->SetEnabled(false);
    RunFrames(2);
    EXPECT_TRUE(Pictures().IsEmpty());
}

TEST_F(RichTextTest, APictureInATruncatedPartOfTheTextIsNotDrawn) {
    // Starts with two pictures, so the second must also disappear from the mesh when its tag moves
    // out of sight.
    Say("[#a][#a]");
    // Eight breaks put the second tag on the ninth line, while a height of 120 holds at most five
    // lines of size 24.
    Say("[#a]\n\n\n\n\n\n\n\n[#a]");
    EXPECT_EQ(Pictures().Vertices().size(), 4u);
}

TEST_F(RichTextTest, ALinkHasABoxOnEachLineAndIsClickableOnlyThere) {
    std::vector<std::string> clicks;
    line->OnHrefClick.Add([&](const std::string& name, int id) {
        // Replaces the text, and with it the links, while the click is being handled. The name is
        // read afterwards and must still be valid.
        line->SetText("[-3#the great banana alliance] and us");
        clicks.push_back(Format("{0} {1}", id, name));
    });
    Say("[-7#the great banana alliance] and we");
    // Copied, because the click handler replaces the links.
    const std::vector<Rect> boxes = line->Links().at(0).Boxes;
    ASSERT_EQ(boxes.size(), 2u);

    const Vector2 middle{200, 200};
    Tap(middle + boxes[1].Center());
    // 20 units beyond the right edge of the box, this tap must miss.
    Tap(middle + boxes[1].Center() + Vector2(boxes[1].width / 2 + 20, 0));
    EXPECT_THAT(clicks, testing::ElementsAre("7 the great banana alliance"));
    EXPECT_EQ(At<Traveller>("Chat")->place, "the great banana alliance");
}

TEST_F(RichTextTest, HugeLettersDoNotClearTheAtlas) {
    std::string text;
    // 250 sizes with three letters each ask for 750 large glyphs.
    for (int size = 150; size < 400; ++size) text += Format("<size={0}>MW@", size);
    // Overflow keeps the lines below the box from being cut off, so all letters are requested.
    line->SetVerticalOverflow(VerticalOverflow::Overflow);
    Say(text);
    EXPECT_EQ(GlyphAtlas::Shared().Generation(), 0);
    EXPECT_FALSE(line->IsMeshDirty());
}

TEST(StandardEmoji, ReplacesTheLongestEmojiFirst) {
    EXPECT_EQ(Qelt::StandardEmoji::Instance().Count(), 1617u);
    // A match takes the longest known sequence: the thumb absorbs the first skin tone and leaves
    // the second on its own. Flags use up letters in pairs, so a third letter stays. Joiners,
    // variation selectors and lone surrogates outside a match pass through unchanged.
    const std::pair<std::u16string, std::u16string> cases[] = {
        {u"plain ©", u"plain <A9>"},
        {u"👍🏽🏻", u"<1F44D_1F3FD><1F3FB>"},
        {u"🇺🇸😀🇹🇫🇦", u"<1F1FA_1F1F8><1F600><1F1F9_1F1EB>🇦"},
        {u"❤\uFE0F1\uFE0F\u20E3", u"<2764>\uFE0F1\uFE0F\u20E3"},
        {u"👨\u200D👨\u200D👩", u"<1F468>\u200D<1F468>\u200D<1F469>"},
        {u"👨\u200D👨\u200D👩\u200D👧\u200D👦🏻",
         u"<1F468>\u200D<1F468_200D_1F469_200D_1F467_200D_1F466><1F3FB>"},
        {u"\xD83D⭐\xD83D", u"\xD83D<2B50>\xD83D"},
    };
    for (const auto& [text, tagged] : cases)
        EXPECT_EQ(Qelt::StandardEmoji::ReplaceEmojiInStrWithTag(text, u"<", u">"), tagged) << Utf::ToUtf8(text);
    // Without the code point only the prefix and suffix remain, one pair per emoji.
    EXPECT_EQ(Qelt::StandardEmoji::ReplaceEmojiInStrWithTag(u"🇺🇸😀", u"<", u">", /*keepCodePoint=*/false), u"<><>");
}

}  // namespace
