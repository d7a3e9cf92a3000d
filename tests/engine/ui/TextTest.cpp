/*
 * Renders labels and checks that their glyphs stay correct when the shared glyph atlas grows and
 * that they become sharper when the canvas is scaled up.
 */
#include "engine/ui/graphics/Text.h"

#include "engine/text/GlyphAtlas.h"
#include "engine/ui/canvas/CanvasScaler.h"
#include "tests/support/UiTest.h"

namespace {

class TextTest : public UiTest {
protected:
    Ref<Text> AddLabel(const std::string& components) {
        return Show(R"({"name": "Label", "components": {)" + components + "}}")->GetComponent<Text>();
    }
};

TEST_F(TextTest, StaysVisibleWhenAnotherTextGrowsTheAtlas) {
    AddLabel(R"("UiRect": {}, "Text": {"text": "I", "fontSize": 60, "color": "#FF0000", "alignment": "Center"})");
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kRed));
    EXPECT_THAT(PixelAt(180, 200), LooksLike(kBlack));

    const int width = GlyphAtlas::Shared().Page()->Width();
    // Lies far off the screen, so it affects the first label only through the atlas. The first
    // label must still find its glyph on the larger page.
    AddLabel(
        R"("UiRect": {"position": [2000, 0]}, "Text": {"text": "ABCDEFGHJKLM", "fontSize": 300, "horizontalOverflow": "Overflow"})");
    EXPECT_GT(GlyphAtlas::Shared().Page()->Width(), width);
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kRed));
}

TEST_F(TextTest, DrawsItsGlyphsAgainForAHigherResolution) {
    const Ref<Text> label = AddLabel(R"("UiRect": {}, "Text": {"text": "I", "fontSize": 60})");
    const auto glyphPixels = [&] {
        RunFrame();
        // The height of the glyph in the texture as a fraction, times the texture height, gives
        // its height in atlas pixels.
        return (label->Mesh().Vertices()[0].uv.y - label->Mesh().Vertices()[3].uv.y) * label->MainTexture()->Height();
    };
    const float before = glyphPixels();
    // A reference of 200 on the 400 wide screen doubles the scale of the canvas.
    canvas->Owner().AddComponent<CanvasScaler>()->referenceSize = {200, 200};
    EXPECT_NEAR(glyphPixels(), 2 * before, 4);
}

}  // namespace
