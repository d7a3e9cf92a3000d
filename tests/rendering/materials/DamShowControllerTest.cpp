/*
 * Tests the component that shows a number by writing glyph numbers into the material of a
 * particle. SetValue rounds the value, splits it into glyphs and stores their count and places as
 * material properties, which Glyphs reads back as text. The last test checks the pixels as well,
 * with a sheet of plain cells in place of the real digits. Errors are expected in the log, never
 * as exceptions.
 */
#include "rendering/materials/DamShowController.h"

#include "base/Format.h"
#include "engine/content/Content.h"
#include "engine/particles/Particles.h"
#include "tests/support/DrawingTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

using testing::ElementsAre;
using testing::HasSubstr;

class DamageNumber : public DrawingTest {
protected:
    DamageNumber() : DrawingTest(128, 32) {
        OpenShippedBundles();
        // The object stands in the middle of the 128 x 32 screen, and the long lifetime keeps its
        // single particle alive throughout a test.
        const Ref<SceneObject> object = Build(R"({"name": "Number", "position": [64, 16, 0], "components": {
            "Particles": {"material": "Assets/Tools/Materials/Digits.mat", "burst": 1, "lifetime": 100},
            "DamShowController": {}}})");
        number = object->GetComponent<DamShowController>();
        particles = object->GetComponent<Particles>();
    }

    /// The glyph numbers in the material.
    std::string Glyphs() const {
        const Material& material = *particles->SharedMaterial();
        std::string text;
        // Place 1 is the last glyph, so the loop runs downwards to get reading order. For "25%",
        // _Len is 3, _v3 is 2, _v2 is 5 and _v1 is 10, the percent sign.
        for (int place = material.GetInt("_Len"); place > 0; --place)
            text += "0123456789%"[material.GetInt(Format("_v{0}", place))];
        return text;
    }

    Ref<DamShowController> number;
    Ref<Particles> particles;
};

TEST_F(DamageNumber, ValuesAreRoundedUpWithoutSignAndFractionsArePercentages) {
    // Values below 1 become percentages, but 1 itself does not. 0.3f is slightly more than 0.3, so
    // rounding up without tolerance would give 31%, while 0.301 must do so. 16777216 has eight
    // glyphs, the longest number shown here.
    const std::pair<float, const char*> cases[] = {
        {123, "123"},  {-45.2f, "46"},  {0.25f, "25%"},   {0, "0%"},      {1, "1"},
        {0.3f, "30%"}, {0.301f, "31%"}, {0.999f, "100%"}, {1000, "1000"}, {16777216, "16777216"}};
    for (const auto& [value, text] : cases) {
        number->SetValue(value, 1, 1, 1, 1);
        EXPECT_EQ(Glyphs(), text);
    }
    // The values belong to this number alone. If they reached the shared asset, every other number
    // using it would change too.
    EXPECT_FALSE(Content::Load<Material>("Assets/Tools/Materials/Digits.mat")->FindValue("_Len"));
}

TEST_F(DamageNumber, InvalidValuesLogAnErrorAndKeepThePreviousNumber) {
    number->SetValue(7, 1, 1, 1, 1);
    // 1e8 has nine digits, one more than the longest number accepted above. Refused values must
    // not leave a half-written number behind.
    for (const float value : {NAN, -INFINITY, 1e8f, 3e38f}) number->SetValue(value, 1, 1, 1, 1);
    EXPECT_EQ(Glyphs(), "7");
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("not finite"), HasSubstr("not finite"), HasSubstr(" 9 glyphs"),
                                          HasSubstr(" 39 glyphs")));

    log.Clear();
    // Three states in which there is nothing to write to: a material without glyph properties, no
    // material, and a destroyed particle component, which is reported like a missing material.
    particles->SetSharedMaterial(Material::Default());
    number->SetValue(1, 1, 1, 1, 1);
    particles->SetSharedMaterial(nullptr);
    number->SetValue(1, 1, 1, 1, 1);
    DestroyNow(particles);
    number->SetValue(1, 1, 1, 1, 1);
    EXPECT_THAT(log.Errors(), ElementsAre(HasSubstr("no glyphs"), "DamShowController: material is null.",
                                          "DamShowController: material is null."));
}

TEST_F(DamageNumber, GlyphsAreDrawnInOrderInTheSizeOfTheSheetsCells) {
    // A sheet of plain cells; the opacity of each cell depends on its number.
    Picture sheet(4, 3);
    // Glyph 4 gets the opacity 100, glyph 9 gets 200 and the percent sign, glyph 10, gets 220.
    for (int glyph = 0; glyph < 12; ++glyph) sheet.At(glyph % 4, glyph / 4) = {0, 0, 0, uint8_t(20 * glyph + 20)};
    particles->OwnMaterial().SetTexture(Material::kMainTexture,
                                        Texture::Create("Sheet", sheet, TextureFilter::Nearest));
    RunFrames(2);

    // Shows "49%". The sizes are those of the whole sheet of 4 x 3 cells, so a glyph is 80 / 4 =
    // 20 pixels wide and 48 / 3 = 16 high. Three glyphs centred on 64 cover the columns 34 to 93,
    // and the rows run from 8 to 23. In pure green on black, the opacity appears directly as the
    // green value.
    number->SetValue(0.49f, 0, 1, 0, /*x_size=*/80, /*y_size=*/48, /*z_size=*/1);
    const std::pair<int, uint8_t> greens[] = {{32, 0}, {35, 100}, {52, 100}, {55, 200}, {75, 220}, {92, 220}, {95, 0}};
    for (const auto& [x, green] : greens) EXPECT_THAT(PixelAt(x, 16), LooksLike(Color32{0, green, 0})) << x;
    EXPECT_THAT(PixelAt(64, 22), LooksLike(Color32{0, 200, 0}));
    EXPECT_THAT(PixelAt(64, 25), LooksLike(kBlack));
}

}  // namespace
