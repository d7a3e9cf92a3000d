/*
 * Checks how a text becomes lines, character records and textured quads. Most tests set up the
 * shared settings, generate a text and compare the generator's records with the expected ones;
 * some also cut the pictures of the quads out of the glyph atlas. Records and line ranges count
 * UTF-16 units, while the test texts are UTF-8, so the helpers convert between them. Each Generate
 * replaces the previous result, so quads must be read before the next call.
 */
#include "engine/text/TextGenerator.h"

#include "base/Utf.h"
#include "engine/content/Content.h"
#include "engine/maths/Random.h"
#include "engine/text/GlyphAtlas.h"
#include "tests/support/EngineTest.h"

using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

class TextGeneratorTest : public EngineTest {
protected:
    size_t QuadCount() const { return generator.Vertices().size() / 4; }
    // Vertex 3 of the four is the lower left corner and vertex 1 the upper right one.
    Rect Quad(size_t index) const {
        const Vector3 lowerLeft = generator.Vertices()[4 * index + 3].position;
        const Vector3 upperRight = generator.Vertices()[4 * index + 1].position;
        return Rect::FromMinMax({lowerLeft.x, lowerLeft.y}, {upperRight.x, upperRight.y});
    }

    /// The part of the atlas that a quad shows.
    Picture PictureOf(size_t index) const {
        const Picture& page = GlyphAtlas::Shared().Page()->Pixels();
        // Vertices 0 and 2 are the upper left and lower right corners of the quad.
        const Vector2 first = generator.Vertices()[4 * index].uv;
        const Vector2 last = generator.Vertices()[4 * index + 2].uv;
        // Rounds to the nearest pixel, as the product may fall slightly below the whole number
        // that it stands for.
        const auto pixels = [](float share, int side) { return static_cast<int>(std::lround(share * side)); };
        // Texture coordinates count upwards from the bottom and picture rows downwards from the
        // top. On a page 128 pixels high, 0.75 is therefore row 32.
        return page.Cut({pixels(first.x, page.Width()), pixels(1 - first.y, page.Height()),
                         pixels(last.x - first.x, page.Width()), pixels(first.y - last.y, page.Height())});
    }
    // Overwrites the generator's result. The character has to yield exactly one quad, because only
    // the first is returned.
    Picture Drawn(std::string_view character) {
        generator.Generate(character, settings);
        EXPECT_EQ(QuadCount(), 1u) << character;
        return PictureOf(0);
    }

    std::vector<std::string> LinesOf(std::string_view text) {
        generator.Generate(text, settings);
        std::vector<std::string> lines;
        for (const LineRecord& line : generator.Lines()) {
            // The end of a line is exclusive, so the difference is the number of units.
            lines.emplace_back(Utf::Substring(text, line.begin, line.end - line.begin));
        }
        return lines;
    }

    float WidthOf(std::string_view text) {
        // Takes only the font from the settings, so that extents left over from an earlier case do
        // not affect the width.
        return generator.PreferredWidth(text, {.font = settings.font, .fontSize = 30});
    }

    TextGenerator generator;
    // This pivot puts the origin at the upper left corner of the box.
    TextSettings settings{.font = Font::Default(), .fontSize = 30, .pivot = {0, 1}};
};

TEST_F(TextGeneratorTest, TheRecordOfEachUnitShowsWhetherItHasAQuad) {
    // One character for each unit: q for an advance and a quad, _ for an advance only, . for neither.
    const std::pair<std::string, std::string> cases[] = {
        {"", ""},
        {"fi ffl", "qq_qqq"},
        {"a\r\nb\tc\u3000\u00A0", "q..qqqqq"},
        {"<b>a</b> <size= 16>b</size>", "...q...._..........q......."},
        {"<quad size=24 width=1.5 />x", "q.........................q"},
        {"a<x>b</b><color=no>", "qqqqqqqqqqqqqqqqqqq"},
        {"猴😀a", "qq.q"},
        {"👩‍🚀👍🏽🇩🇪1️⃣❤️", "q....q...q...q..q."},
        {"e\u0301x\u0301\u200B", "q.qq."},
        {"\xFF\U0010FFFD", "qq."},
    };
    // Units of a valid tag have no advance, except for the first unit of a quad tag, while unknown
    // or unmatched tags stay visible as text. A character of several units keeps its advance on
    // the first. The accent after e shares the letter's quad, but the one after x has its own.
    for (const auto& [text, expected] : cases) {
        generator.Generate(text, settings);
        const std::u16string units = Utf::ToUtf16(text);
        ASSERT_EQ(generator.Characters().size(), units.size()) << text;
        std::string found;
        for (size_t i = 0; i < units.size(); ++i) {
            found += generator.Characters()[i].advance == 0 ? '.' : units[i] == ' ' ? '_' : 'q';
        }
        EXPECT_EQ(found, expected) << text;
        EXPECT_EQ(QuadCount(), std::ranges::count(expected, 'q')) << text;
    }
}

TEST_F(TextGeneratorTest, RandomTextsFollowTheQuadRuleAndStartEachLineWithItsLeftmostQuad) {
    const std::string_view pieces[] = {"a",      "j",      ".",      " ",         "\n",  "\t",      "-", "猴",
                                       "。",     "😀",      "🇩",      "<b>",       "<i>", "</i>",    "<", ">",
                                       "\u0301", "\u200D", "\uFE0F", "<size=90>", "ж",   "<quad />"};
    // Narrow enough to break the texts into several lines.
    settings.extents.x = 120;
    for (int round = 0; round < 500; ++round) {
        std::string text;
        for (int i = 0; i < 25; ++i) text += pieces[Random::Range(0, static_cast<int>(std::size(pieces)))];
        generator.Generate(text, settings);

        const std::u16string units = Utf::ToUtf16(text);
        size_t quad = 0;
        for (const LineRecord& line : generator.Lines()) {
            const size_t first = quad;
            for (size_t i = line.begin; i < line.end; ++i) {
                // Skips the units that have no quad, so the counter moves through the quads in
                // step with the characters.
                if (generator.Characters()[i].advance == 0 || units[i] == ' ') continue;
                ASSERT_LT(quad, QuadCount()) << text;
                // No quad may lie further left than the first of its line, which callers can then
                // take as the line's left edge.
                ASSERT_GE(Quad(quad++).x, Quad(first).x) << text;
            }
        }
        // Quads left over here would belong to no character.
        ASSERT_EQ(quad, QuadCount()) << text;
    }
}

TEST_F(TextGeneratorTest, BreaksBetweenWordsAndByTheRulesOfEachScript) {
    const struct {
        std::string text;
        std::string room;
        std::vector<std::string> lines;
    } cases[] = {
        {"one two  six", "one two", {"one two  ", "six"}},
        {"one\n\ntwo\n", "one two", {"one\n", "\n", "two\n", ""}},
        {"well-fed", "well-fe", {"well-", "fed"}},
        {"a 5\u00A0kg", "a 5 k", {"a ", "5\u00A0kg"}},
        {"mmmmm", "mm", {"mm", "mm", "m"}},
        {"mm", "i", {"m", "m"}},
        {"<b>one</b> <i>two</i>", "one t", {"<b>one</b> <i>", "two</i>"}},
        {"猴子吃香蕉", "猴子吃", {"猴子吃", "香蕉"}},
        {"猴子吃。香", "猴子吃", {"猴子", "吃。香"}},
        {"猴子「吃」", "猴子吃", {"猴子", "「吃」"}},
        {"원숭이 바나나", "원숭이 바나", {"원숭이 ", "바나나"}},
        {"👩‍🚀👩‍🚀", "i", {"👩‍🚀", "👩‍🚀"}},
    };
    for (const auto& [text, room, lines] : cases) {
        // The room is the width of a sample text, with one pixel to spare for rounding. Spaces at
        // the end of a line may exceed it, and a character wider than the room still gets a line
        // to itself. Chinese text may break between characters, but a full stop must not begin a
        // line and an opening bracket must not end one, so both pull a break forward.
        settings.extents.x = WidthOf(room) + 1;
        EXPECT_THAT(LinesOf(text), ElementsAreArray(lines));
    }
}

TEST_F(TextGeneratorTest, MeasuresInPixelsAndTreatsZeroExtentsAsUnlimited) {
    const std::string text = "The monkeys want to be paid";
    const float width = generator.PreferredWidth(text, settings);
    const float height = generator.PreferredHeight(text, settings);
    // One line at size 30 is about 36.3 pixels high.
    EXPECT_NEAR(height, 30 * 1.21f, 0.1f);

    settings.scale = 1.5f;
    // Preferred sizes are in pixels but the extents are not, hence the division by the scale.
    settings.extents.x = generator.PreferredWidth(text, settings) / settings.scale;
    EXPECT_FLOAT_EQ(settings.extents.x, width);
    EXPECT_FLOAT_EQ(generator.PreferredHeight(text, settings), height * 1.5f);

    // One unit less forces a second line. With double spacing that line adds two heights to the
    // first, which makes three.
    settings.extents.x -= 1;
    settings.lineSpacing = 2;
    EXPECT_FLOAT_EQ(generator.PreferredHeight(text, settings), 3 * height * 1.5f);
}

TEST_F(TextGeneratorTest, KernsLettersButNotSpaces) {
    EXPECT_LT(WidthOf("AV"), WidthOf("A") + WidthOf("V") - 0.5f);
    // A space must keep its full width before a V, so the sum has to match almost exactly.
    EXPECT_NEAR(WidthOf(" V"), WidthOf(" ") + WidthOf("V"), 0.01f);
}

TEST_F(TextGeneratorTest, TruncatesWholeLinesAtTheEnd) {
    const std::string text = "一二三四五六七八九十";
    // Three characters of 30 fit into a width of 95, and two lines fit into a height of 80, which
    // leaves 6 of the 10 visible. The records still cover all ten.
    settings.extents = {95, 80};
    generator.Generate(text, settings);
    EXPECT_EQ(generator.VisibleCount(), 6);
    EXPECT_EQ(QuadCount(), 6u);
    EXPECT_EQ(generator.Characters().size(), 10u);

    // The first line stays even if it is higher than the box.
    settings.extents.y = 5;
    generator.Generate(text, settings);
    EXPECT_EQ(generator.VisibleCount(), 3);

    settings.generateOutOfBounds = true;
    generator.Generate(text, settings);
    EXPECT_EQ(QuadCount(), 10u);
}

TEST_F(TextGeneratorTest, AlignsWithinTheBoxAroundThePivot) {
    settings.extents = {200, 100};
    // The box now reaches from -100 to 100 across and from 0 to 100 upwards. The character is 30
    // wide, so it begins at -15 when centred and at 70 on the right; its cursor is at the top of
    // the line.
    settings.pivot = {0.5f, 0};
    const float height = generator.PreferredHeight("猴", settings);
    const std::pair<TextAlignment, Vector2> cases[] = {{TextAlignment::TopLeft, {-100, 100}},
                                                       {TextAlignment::Center, {-15, 50 + height / 2}},
                                                       {TextAlignment::BottomRight, {70, height}}};
    for (const auto& [alignment, cursor] : cases) {
        settings.alignment = alignment;
        generator.Generate("猴", settings);
        EXPECT_LT((generator.Characters()[0].cursor - cursor).Length(), 0.01f) << EnumName(alignment);
    }
    // The alignment is still the last one of the loop, at the right. The visible dot must now
    // touch the edge at 100, without the blank part of its character cell.
    settings.alignByInk = true;
    generator.Generate("。", settings);
    EXPECT_NEAR(Quad(0).XMax(), 100, 0.5f);
}

TEST_F(TextGeneratorTest, TagsSetColourAndSizeAndLeaveSpaceForPictures) {
    settings.color = {0, 0, 1, 0.4f};
    generator.Generate("<color=#FF000080>a<color=white>a</color>a</color>a<size=60>a</size><quad size=24 width=1.5 />",
                       settings);
    std::vector<std::string> colors;
    for (size_t quad = 0; quad < 4; ++quad) colors.push_back(generator.Vertices()[4 * quad].color.ToHex());
    // A tag replaces the colour, but its alpha is multiplied by that of the settings: 128 * 0.4 is
    // about 51, or 33 in hexadecimal. A closing tag brings back the enclosing colour.
    EXPECT_THAT(colors, ElementsAre("FF000033", "FFFFFF66", "FF000033", "0000FF66"));
    EXPECT_NEAR(Quad(4).height, 2 * Quad(3).height, 4);
    // The width of a quad tag is a factor of its size: 24 * 1.5 = 36.
    EXPECT_EQ(Quad(5).Size(), Vector2(36, 24));
    EXPECT_FLOAT_EQ(WidthOf("<quad size=24 width=1.5 />"), 36);

    EXPECT_NE(Drawn("<b>a</b>"), Drawn("a"));
    EXPECT_NE(Drawn("<i>a</i>"), Drawn("a"));
    // Huge sizes in tags must be limited, or the width would overflow.
    EXPECT_LT(WidthOf("<size=1e30>a<quad size=1e30 width=1e30 />"), 1e6f);
}

TEST_F(TextGeneratorTest, UsesFallBackTypefacesAndThenABox) {
    // No typeface has this character, so its picture is the box with which the others are
    // compared.
    const Picture box = Drawn("\U0010FFFD");
    EXPECT_EQ(Drawn("\u0F40"), box);
    for (const char* character : {"_", "ł", "ğ", "ά", "ї", "猴", "體", "の", "한", "🐒"}) {
        EXPECT_NE(Drawn(character), box) << character;
    }
    settings.color = {0, 0, 1, 0.4f};
    const Picture banana = Drawn("🍌");
    // The banana keeps its own colours although the text is blue: some opaque pixels are far more
    // red than blue. Only the alpha of the settings applies, so the vertex colour is white.
    EXPECT_TRUE(std::ranges::any_of(banana.Pixels(), [](Color32 c) { return c.a == 255 && c.r > c.b + 100; }));
    EXPECT_EQ(generator.Vertices()[0].color.ToHex(), "FFFFFF66");
}

TEST_F(TextGeneratorTest, GlyphPixelsMatchScreenPixelsAtEveryScale) {
    for (const float scale : {0.6f, 1.0f, 1.5f, 2.133f}) {
        settings.scale = scale;
        generator.Generate("Sharp猴🍌", settings);
        for (size_t quad = 0; quad < QuadCount(); ++quad) {
            // Multiplied by the scale, corners must fall on whole pixels and widths must equal
            // those of the atlas pictures. Otherwise glyphs would be blurred.
            const Vector2 corner = Quad(quad).Min() * scale;
            EXPECT_NEAR(corner.x, std::round(corner.x), 0.001f);
            EXPECT_NEAR(corner.y, std::round(corner.y), 0.001f);
            EXPECT_NEAR(Quad(quad).width * scale, PictureOf(quad).Width(), 0.001f);
        }
    }
}

TEST_F(TextGeneratorTest, ShrinksNoFurtherThanNecessary) {
    settings.shrinkToFit = true;
    settings.extents = {200, 40};
    // The advance of this character equals its font size, so it reveals the size that was chosen.
    const auto sizeOf = [&](std::string_view text) {
        generator.Generate(text, settings);
        return generator.Characters()[0].advance;
    };
    EXPECT_FLOAT_EQ(sizeOf("猴猴"), 30);
    // Eight characters share a width of 200, which gives 25 each.
    EXPECT_FLOAT_EQ(sizeOf("猴猴猴猴猴猴猴猴"), 25);
    // This text does not fit at any permitted size, so shrinking stops at the minimum.
    EXPECT_FLOAT_EQ(sizeOf("猴" + std::string(500, 'm')), settings.minFontSize);

    // The box now has the height for several lines, yet the word must stay whole.
    settings.extents.y = 500;
    EXPECT_THAT(LinesOf("Bananenplantage"), ElementsAre("Bananenplantage"));
}

TEST_F(TextGeneratorTest, GlyphsStayCorrectWhenTheAtlasGrowsWhileATextIsGenerated) {
    settings.fontSize = 200;
    const Picture alone = Drawn("A");
    int notices = 0;
    GlyphAtlas::Shared().rearranged.Add([&] { ++notices; });
    generator.Generate("ABCDEFGHIJKLMNOPQRSTUVWXYZ", settings);
    // Makes sure that the atlas really changed during the call; without that, the comparison below
    // would prove nothing.
    EXPECT_GT(notices, 0);
    // The first quad was laid out before the change, so its coordinates must have been adapted to
    // the new page.
    EXPECT_EQ(PictureOf(0), alone);
}

TEST_F(TextGeneratorTest, AFullAtlasIsClearedAndNotifiesItsListeners) {
    GlyphAtlas atlas(64, 128);
    int notices = 0;
    atlas.rearranged.Add([&] { ++notices; });
    for (float size = 20; size < 90; ++size) {
        // Without a typeface the atlas supplies the box glyph, here in 70 different sizes, which
        // together are more than it can hold.
        const AtlasGlyph glyph = atlas.Find(nullptr, 0, {size});
        // Leaves out the border of one pixel on each side of the glyph.
        const PixelRect inner{glyph.area.x + 1, glyph.area.y + 1, glyph.area.width - 2, glyph.area.height - 2};
        ASSERT_EQ(atlas.Page()->Pixels().Cut(inner), GlyphPicture::Box(size).pixels);
    }
    EXPECT_EQ(atlas.Page()->Height(), 128);
    EXPECT_GT(atlas.Generation(), 0);
    // Listeners hear of every new generation and of two other changes besides.
    EXPECT_EQ(notices, 2 + atlas.Generation());
    // A glyph larger than the whole atlas gets an empty area.
    EXPECT_EQ(atlas.Find(nullptr, 0, {1000}).area.width, 0);
}

TEST_F(TextGeneratorTest, ADamagedTypefaceIsLoggedOnceAndSkipped) {
    AddContent("Broken.ttf", "no font at all");
    AddContent("Broken.font", R"({"faces": ["Broken.ttf", "Fonts/Fredoka/latin-500.woff"]})");
    settings.font = Content::Load<Font>("Broken.font");
    generator.Generate("ab", settings);
    EXPECT_EQ(QuadCount(), 2u);
    // Both letters look for a glyph, but the typeface may be reported only once.
    EXPECT_EQ(log.Count("Cannot load Broken.ttf"), 1);
    EXPECT_GT(settings.font->Advance('m', 30, FontStyle::Normal), settings.font->Advance('i', 30, FontStyle::Normal));
    // Neither face of this font has the character, and the font itself reports that instead of
    // measuring a box.
    EXPECT_EQ(settings.font->Advance(U'猴', 30, FontStyle::Normal), std::nullopt);

    // Without a font there is nothing to draw, which must not be a failure.
    settings.font = nullptr;
    generator.Generate("ab", settings);
    EXPECT_EQ(QuadCount(), 0u);
}

}  // namespace
