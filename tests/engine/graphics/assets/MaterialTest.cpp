/*
 * Follows material properties from files, shaders and renderers to the pixels they produce. A
 * colour can come from a shared material, from a renderer's own copy, from overrides on one
 * renderer or from the shader's default, and the tests tell these apart by colour. Shipped
 * shaders, render passes, the pool of render textures and the handling of faulty shaders are
 * covered as well.
 */
#include "engine/graphics/assets/Material.h"

#include "engine/content/Content.h"
#include "tests/support/DrawingTest.h"

namespace {

using MaterialTest = DrawingTest;

TEST_F(MaterialTest, SharedMaterialsAffectAllRenderersAndOwnMaterialsOnlyOne) {
    AddContent("Assets/Paint.mat", R"({"shader": "Unlit/Transparent", "colors": {"_Color": "#FF0000"}})");
    const Ref<Material> paint = Content::Load<Material>("Assets/Paint.mat");
    std::vector<Ref<SpriteRenderer>> patches;
    for (const float x : {0, 1, 2, 3}) patches.push_back(AddPatch({x, 0, 1, 1}, kWhite));
    for (const auto& patch : patches) patch->SetSharedMaterial(paint);

    // Copies the material while it is still red, so the later change to green does not reach this
    // patch. The override on the next patch likewise wins over the shared colour.
    patches[1]->OwnMaterial();
    patches[2]->Overrides().SetColor("_Color", Color::Blue());
    patches[0]->SharedMaterial()->SetColor("_Color", Color::Green());
    EXPECT_THAT(Graphics::ReadScreen({0, 0, 4, 1}).Pixels(), testing::ElementsAre(kGreen, kRed, kBlue, kGreen));

    const Ref<Material> own = patches[1]->SharedMaterial();
    Destroy(patches[1]);
    Destroy(patches[3]);
    RunFrame();
    // The copy goes away with its renderer even though a Ref to it is still held, so a Ref must be
    // tested after a frame. The shared material outlives two of its users.
    EXPECT_FALSE(own);
    EXPECT_TRUE(paint);
}

TEST_F(MaterialTest, UnsetPropertiesHaveTheShadersDefaults) {
    const Ref<Shader> shader = *Shader::Create("Flat",
                                               "uniform vec4 _Flat = vec4(0.0, 1.0, 0.0, 1.0);  // green (a)\n"
                                               "vec4 Shade() { return _Flat; }");
    const Ref<Material> changed = Material::Create(shader);
    changed->SetColor("_Flat", Color::Red());
    AddPatch({0, 0, 1, 1}, kWhite)->SetSharedMaterial(changed);
    AddPatch({1, 0, 1, 1}, kWhite)->SetSharedMaterial(Material::Create(shader));

    EXPECT_THAT(Graphics::ReadScreen({0, 0, 2, 1}).Pixels(), testing::ElementsAre(kRed, kGreen));
    EXPECT_EQ(Material::Create(shader)->GetColor("_Flat"), Color::Green());
    EXPECT_FALSE(changed->HasProperty("_Color"));
}

TEST_F(MaterialTest, ShippedShadersDrawTheExpectedColours) {
    struct Case {
        const char* shader;
        const char* keyword;
        Color32 expected;
    };
    constexpr Color32 kOrange{255, 64, 0};
    // Several values can be worked out from orange (255, 64, 0). Additive adds the blue
    // background. Gray is 0.299 * 255 + 0.587 * 64 = 114. MULTIPLY takes 0.75 of each channel, so
    // 64 becomes 48. OVERLAY doubles that product for dark channels, so 64 becomes 96, and leaves
    // full red at 255.
    const Case cases[] = {
        {"Unlit/Color", "", kWhite},
        {"Unlit/Transparent", "", kOrange},
        {"Unlit/Additive", "", {255, 64, 255}},
        {"Lit/Solid", "", kOrange},
        {"Qelt/ImageGray", "", {114, 114, 114}},
        {"Qelt/Emoji", "EMOJI_ANIMATION", kOrange},
        {"Wn3/UI/Image", "MULTIPLY", {191, 48, 0}},
        {"Wn3/UI/Image", "OVERLAY", {255, 96, 0}},
    };
    camera->background = Color::Blue();
    const Ref<SpriteRenderer> patch = AddPatch({0, 0, 8, 8}, kWhite);
    patch->sprite = Sprite::Create(Texture::Create("Orange", Picture(100, 100, kOrange)));
    for (const auto& [shader, keyword, expected] : cases) {
        patch->SetSharedMaterial(Material::Create(Shader::Find(shader)));
        // Makes sure that the pixel below is judged for the shader that was asked for.
        ASSERT_EQ(patch->SharedMaterial()->GetShader()->Name(), shader);
        patch->SharedMaterial()->EnableKeyword(keyword);
        patch->SharedMaterial()->SetColor("_MaskColor", {0.75f, 0.75f, 0.75f});
        EXPECT_THAT(PixelAt(1, 1), LooksLike(expected)) << shader << ' ' << keyword;
    }
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(MaterialTest, EachBlurPassBlursAlongOneAxis) {
    Picture dot(9, 9, kBlack);
    dot.At(4, 4) = kWhite;
    const Ref<Material> blur = Material::Create(Shader::Find("tesk/post_process_stack/tesk_after_effect"));
    const Ref<RenderTexture> first = RenderTexture::FromPool(9, 9);
    const Ref<RenderTexture> second = RenderTexture::FromPool(9, 9);

    Graphics::Copy(Texture::Create("Dot", dot), *first, blur, 14);
    Graphics::Copy(first, *second, blur, 15);

    // Pass 14 spreads the dot vertically only: the pixel above is lit, the one beside it stays
    // black. Light on the diagonal neighbour after pass 15 needs both directions.
    EXPECT_GT(Graphics::Read(*first).At(4, 5).r, 40);
    EXPECT_EQ(Graphics::Read(*first).At(5, 4), kBlack);
    EXPECT_GT(Graphics::Read(*second).At(5, 5).r, 8);
    RenderTexture::ReturnToPool(first);
    // Returned twice on purpose. The pool must still hand the texture out once, or two users would
    // draw into the same one.
    RenderTexture::ReturnToPool(first);
    EXPECT_EQ(RenderTexture::FromPool(9, 9), first);
    EXPECT_NE(RenderTexture::FromPool(9, 9), first);
}

TEST_F(MaterialTest, BrokenShadersAreLoggedOnceAndSkipped) {
    AddPatch({0, 0, 8, 8}, kRed);
    AddPatch({0, 0, 8, 8}, kWhite)
        ->SetSharedMaterial(Material::Create(*Shader::Create("Typo", "\nvec4 Shade() { oops }")));
    // The second round must add no further errors: exactly one for the shader and one for the pass
    // are expected afterwards. Red shows that the white patch with the broken shader is left out.
    for (int i = 0; i < 2; ++i) {
        EXPECT_EQ(PixelAt(1, 1), kRed);
        Graphics::Copy(Texture::White(), *RenderTexture::FromPool(1, 1), nullptr, 7);
    }

    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("Shader \"Typo\", pass 0"),
                                                   testing::HasSubstr("pass 7: the pass does not exist")));
    EXPECT_THAT(Shader::Create("Odd", "\n#pragma blend Sideways").Error(), testing::StartsWith("line 2"));
    EXPECT_FALSE(Shader::Find("Missing"));
}

}  // namespace
