/*
 * Builds small scenes from JSON or code, runs frames, and checks what the canvas draws, mostly by
 * reading single pixels and sometimes through hit tests, mesh extents or call counts. Changes take
 * effect at the next RunFrame, so each test alters objects first, runs a frame, and then looks.
 * The expected positions assume a 400 by 400 screen with y pointing up, where an object without a
 * position is centred on (200, 200). CountedGraphic reveals when cached work is repeated even
 * though the picture stays the same.
 */
#include "base/Format.h"
#include "engine/graphics/assets/Material.h"
#include "engine/graphics/assets/SpriteAtlas.h"
#include "engine/ui/canvas/CanvasGroup.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/pointer/UiHits.h"
#include "tests/support/UiTest.h"

namespace {

using CanvasTest = UiTest;

// Counts the calls the canvas makes into a graphic. builds tells whether the mesh was made again,
// and paintings whether the graphic was asked for its texture again. Both only go up, so a test
// resets them or compares totals.
class CountedGraphic : public Graphic {
public:
    int builds = 0;
    int paintings = 0;

    Ref<Texture> MainTexture() override {
        ++paintings;
        return nullptr;
    }

protected:
    // The base class still builds the mesh, so the counted graphic remains visible and can be
    // checked by pixel as well.
    void BuildMesh(UiMesh& mesh) override {
        ++builds;
        Graphic::BuildMesh(mesh);
    }
};

/// Three by three pixels: red corners, green edges, a blue middle.
Picture NineFields() {
    Picture picture(3, 3, {0, 255, 0});
    for (const int x : {0, 2}) picture.At(x, 0) = picture.At(x, 2) = {255, 0, 0};
    picture.At(1, 1) = {0, 0, 255};
    return picture;
}

// Hand is the first child, so tree order alone would put it behind Back and Front. Its own order 9
// lifts it above the patch at 5, which in turn lies above the canvas. Along y = 200, Back begins
// at x = 100, Front at 150, the patch at 180 and Hand at 195, and each sample falls between two of
// these edges.
TEST_F(CanvasTest, DrawsByCanvasOrderThenTreeOrderWithSpritesBetween) {
    Show(R"({"name": "A", "components": {"UiRect": {"anchors": "Stretch"}}, "children": [
        {"name": "Hand", "components": {"UiRect": {"size": [10, 10]}, "Image": {},
                                        "Canvas": {"overrideSorting": true, "sortingOrder": 9}}},
        {"name": "Back", "components": {"UiRect": {"size": [200, 200]}, "Image": {"color": "#FF0000"}}},
        {"name": "Front", "components": {"UiRect": {"size": [100, 100]}, "Image": {"color": "#00FF00"}}}]})");
    AddPatch({180, 180, 40, 40}, kBlue, 5);
    RunFrame();
    EXPECT_THAT(PixelAt(120, 200), LooksLike(kRed));
    EXPECT_THAT(PixelAt(160, 200), LooksLike(kGreen));
    EXPECT_THAT(PixelAt(185, 200), LooksLike(kBlue));
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kWhite));
}

TEST_F(CanvasTest, EqualOrdersAreDrawnAndHitInTreeOrder) {
    const auto sheet = [](const char* color) {
        return Build(
            Format(R"({{"components": {{"Canvas": {{"sortingOrder": 1}}, "Image": {{"color": "{0}"}}}}}})", color));
    };
    const auto red = sheet("#FF0000");
    const auto green = sheet("#00FF00");
    // Switching red off and on makes it the most recently activated canvas. Green must still win,
    // because siblings with equal orders are ranked by their place in the tree and not by when
    // they became active.
    red->SetActive(false);
    red->SetActive(true);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kGreen));
    EXPECT_EQ(UiHits::FrontMost({200, 200}).object, green);

    red->SetAsLastSibling();
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kRed));
    EXPECT_EQ(UiHits::FrontMost({200, 200}).object, red);
}

// Hand has a canvas with its own sorting, yet it must vanish from both drawing and hit testing
// along with the outer canvas. Its rectangle keeps its 10 by 10 size.
TEST_F(CanvasTest, ADisabledCanvasHidesInnerCanvasesWithoutResizingThem) {
    Show(R"({"name": "Hand", "components": {"UiRect": {"size": [10, 10]}, "Image": {},
                                            "Canvas": {"overrideSorting": true}}})");
    canvas->SetEnabled(false);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kBlack));
    EXPECT_FALSE(UiHits::FrontMost({200, 200}).object);
    EXPECT_THAT(At<UiRect>("Hand")->Size(), IsNear(Vector2{10, 10}));
}

TEST_F(CanvasTest, OnlyAGroupAboveTheCanvasInvalidatesItsCachedMeshesFromOutside) {
    const auto group = SceneObject::Create("Above")->AddComponent<CanvasGroup>();
    canvas->Owner().SetParent(group->Owner());
    const auto graphic = Show(R"({"components": {"UiRect": {"size": [20, 20]}}})")->AddComponent<CountedGraphic>();
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kWhite));

    // The first frame has already asked for the texture, so the count restarts here. The patch
    // joins the group but stays outside the canvas, and must therefore not make the canvas visit
    // its graphics again.
    graphic->paintings = 0;
    AddPatch({0, 0, 10, 10}, kRed)->Owner().SetParent(group->Owner());
    RunFrame();
    EXPECT_THAT(PixelAt(5, 5), LooksLike(kRed));
    EXPECT_EQ(graphic->paintings, 0);

    // Unlike the patch, the alpha of a group above the canvas affects the cached content, so the
    // graphic has to disappear.
    group->SetAlpha(0);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kBlack));
}

TEST_F(CanvasTest, EveryKindOfChangeInvalidatesTheCachedMeshes) {
    const auto holder = Show(R"({"name": "Holder", "components": {"CanvasGroup": {}}, "children": [
        {"name": "Dot", "components": {"UiRect": {"size": [20, 20], "position": [50, 0]}, "Image": {}}}]})");
    const auto dot = At<Image>("Holder/Dot");
    // The steps build on each other, so their order matters. The draw colour multiplies the
    // colour: yellow (255, 255, 0) times cyan (0, 255, 255) leaves green, and the cyan still
    // applies when the colour later turns blue. A scale of 0.1 moves the dot from x = 250 to 205,
    // away from the sampled pixel. Half alpha over black turns 255 into 128, and moving the dot
    // out of the group brings back full green.
    const std::pair<std::function<void()>, Color32> steps[] = {
        {[&] { dot->SetColor(Color::Yellow()); }, {255, 255, 0}},
        {[&] { dot->SetDrawColor(Color::Cyan()); }, kGreen},
        {[&] {
             holder->SetLocalScale({0.1f, 0.1f, 1});
         },
         kBlack},
        {[&] { holder->SetLocalScale(Vector3::One()); }, kGreen},
        {[&] { dot->SetCulled(true); }, kBlack},
        {[&] { dot->SetCulled(false); }, kGreen},
        {[&] { At<CanvasGroup>("Holder")->SetAlpha(0); }, kBlack},
        {[&] { At<CanvasGroup>("Holder")->SetAlpha(0.5f); }, {0, 128, 0}},
        {[&] { dot->Owner().SetParent(canvas->Owner()); }, kGreen},
        {[&] { dot->Owner().SetActive(false); }, kBlack},
        {[&] { dot->SetColor(Color::Blue()), dot->Owner().SetActive(true); }, kBlue},
        {[&] { Destroy(dot), RunFrame(); }, kBlack},
    };
    ASSERT_THAT(PixelAt(250, 200), LooksLike(kWhite));
    for (const auto& step : steps) {
        step.first();
        RunFrame();
        EXPECT_THAT(PixelAt(250, 200), LooksLike(step.second)) << "step " << &step - steps;
    }
}

// The first frame builds both meshes once. A new colour and a new size in the same frame cost one
// more build together, which makes 2. Moving a graphic or changing its draw alpha needs no build,
// even though its parent was resized too, and the two further frames add nothing.
TEST_F(CanvasTest, OnlyTheMeshOfAChangedGraphicIsRebuiltOncePerFrame) {
    const auto changed = SceneObject::Create("Changed", canvas->Owner())->AddComponent<CountedGraphic>();
    const auto still = SceneObject::Create("Still", changed->Owner())->AddComponent<CountedGraphic>();
    RunFrame();
    changed->SetColor(Color::Red());
    changed->GetRect().SetSizeDifference({5, 5});
    still->GetRect().SetAnchoredPosition({9, 9});
    still->SetDrawAlpha(0.5f);
    RunFrames(3);
    EXPECT_EQ(changed->builds, 2);
    EXPECT_EQ(still->builds, 1);
}

TEST_F(CanvasTest, NestedMasksClipOnlyTheirDescendants) {
    Show(R"({"name": "Window", "components": {"UiRect": {"size": [200, 100]}, "RectMask": {}}, "children": [
        {"name": "Diamond", "rotation": [0, 0, 45],
         "components": {"UiRect": {"size": [100, 100]}, "Image": {}, "StencilMask": {"showGraphic": false}},
         "children": [{"name": "Paint", "components": {"UiRect": {"size": [999, 999]}, "Image": {"color": "#FF0000"}}}]},
        {"name": "After", "components": {"UiRect": {"size": [40, 10], "position": [100, 0]}, "Image": {}}}]})");
    // The window spans x 100 to 300 and y 150 to 250, and the diamond reaches about 70.7 from the
    // centre, measured as |dx| + |dy|. Here that sum is 60, inside both masks. At (245, 245) it is
    // 90, outside the diamond only, and (200, 260) is inside the diamond but above the window.
    EXPECT_THAT(PixelAt(255, 205), LooksLike(kRed));
    EXPECT_THAT(PixelAt(245, 245), LooksLike(kBlack));
    EXPECT_THAT(PixelAt(200, 260), LooksLike(kBlack));
    // After is a sibling of the diamond, so the stencil must no longer apply to it, but the window
    // still cuts it off at x = 300.
    EXPECT_THAT(PixelAt(290, 200), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(310, 200), LooksLike(kBlack));
}

TEST_F(CanvasTest, AMaskClipsAShaderThatPaintsOnceAndTheGraphicAboveIt) {
    Show(R"({"name": "Mask",
        "components": {"UiRect": {"size": [100, 100]}, "Image": {}, "StencilMask": {"showGraphic": false}},
        "children": [{"name": "Once", "components": {"UiRect": {"size": [200, 200]}, "Image": {"color": "#FF0000"}}},
                     {"name": "Above", "components": {"UiRect": {"size": [20, 200]}, "Image": {}}}]})");
    // A shader that paints each pixel once has to get along with the mask's clipping. Once must
    // stay inside 150 to 250, and Above, drawn later over the same pixels, must still appear there
    // and be clipped too.
    const std::string_view shader = "#pragma overlap Once\nvec4 Shade() { return color; }";
    At<Image>("Mask/Once")->SetMaterial(Material::Create(*Shader::Create("Once", shader)));
    RunFrame();
    EXPECT_THAT(PixelAt(240, 200), LooksLike(kRed));
    EXPECT_THAT(PixelAt(270, 200), LooksLike(kBlack));
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kWhite));
    EXPECT_THAT(PixelAt(200, 270), LooksLike(kBlack));
}

TEST_F(CanvasTest, ASlicedImageShrinksItsBorderEvenlyIfItDoesNotFit) {
    Show(R"({"name": "A", "components": {"UiRect": {"size": [200, 100]}, "Image": {"spriteScale": 20}}})");
    // Nearest filtering keeps the three colours from blending, so samples two pixels either side
    // of a border are unambiguous.
    const auto texture = Texture::Create("Nine", NineFields(), TextureFilter::Nearest);
    At<Image>("A")->SetSprite(Sprite::Create("Nine", texture, {.area = {0, 0, 3, 3}, .border = {1, 1, 1, 1}}));
    RunFrame();
    // One border pixel at scale 20 covers 20 units, so the corner ends at x = 120 and y = 170.
    EXPECT_THAT(PixelAt(118, 168), LooksLike(kRed));
    EXPECT_THAT(PixelAt(122, 168), LooksLike(kGreen));
    EXPECT_THAT(PixelAt(122, 172), LooksLike(kBlue));

    // Two borders of 20 need 40 units, but the height is now 20, so they are halved to 10. The
    // horizontal borders shrink by the same factor although the width has room, which moves the
    // corner's edge to x = 110.
    At<UiRect>("A")->SetSize(1, 20);
    RunFrame();
    EXPECT_THAT(PixelAt(108, 195), LooksLike(kRed));
    EXPECT_THAT(PixelAt(112, 195), LooksLike(kGreen));
}

TEST_F(CanvasTest, AFilledImageShowsAFractionOfItsSprite) {
    struct Case {
        FillMethod method;
        float amount;
        std::string quarters;  // Clockwise from the top right.
    };
    // The turning methods start at the top, so a clockwise 0.75 leaves only the top left empty.
    // The last case shows that an amount above 1 fills the whole image.
    const Case cases[] = {{FillMethod::FromLeft, 0.5f, "--xx"},   {FillMethod::FromRight, 0.5f, "xx--"},
                          {FillMethod::FromBottom, 0.5f, "-xx-"}, {FillMethod::FromTop, 0.5f, "x--x"},
                          {FillMethod::Clockwise, 0.75f, "xxx-"}, {FillMethod::CounterClockwise, 0.25f, "---x"},
                          {FillMethod::Clockwise, 0, "----"},     {FillMethod::Clockwise, 7, "xxxx"}};
    Show(R"({"name": "A", "components": {"UiRect": {"size": [100, 100]}, "Image": {"mode": "Filled"}}})");
    for (const auto& [method, amount, expected] : cases) {
        At<Image>("A")->SetFillMethod(method);
        At<Image>("A")->SetFillAmount(amount);
        RunFrame();
        std::string quarters;
        // The samples lie just inside the corners of the image, which spans 150 to 250, in the
        // order that the expected strings use.
        for (const auto& [x, y] : {std::pair{247, 247}, {247, 152}, {152, 152}, {152, 247}}) {
            quarters += PixelAt(x, y) == kWhite ? 'x' : '-';
        }
        EXPECT_EQ(quarters, expected) << EnumName(method) << " " << amount;
    }
}

TEST_F(CanvasTest, AnImageThatKeepsItsAspectStaysAtThePivot) {
    Show(
        R"({"name": "A", "components": {"UiRect": {"size": [200, 50], "pivot": [0, 0]}, "Image": {"keepAspect": true}}})");
    At<Image>("A")->SetSprite(Sprite::Create(Texture::Create("Square", NineFields())));
    RunFrame();
    // A square sprite in a 200 by 50 box shrinks to 50 by 50. With the pivot at the lower left it
    // starts at 0, whereas centring would start it at 75.
    EXPECT_THAT(At<Image>("A")->Mesh().Extent(), Covers(Rect{0, 0, 50, 50}));
}

TEST_F(CanvasTest, AnImageIsInvisibleUntilItsAtlasIsLoaded) {
    SpriteAtlas::Answer answer;
    // The listener only stores the answer, which keeps the atlas pending until the test supplies
    // it below.
    SpriteAtlas::Requested().Add([&](const std::string&, SpriteAtlas::Answer asked) { answer = asked; });
    const SpriteSheet::Entry entry{.name = "Dot", .shape = {.area = {0, 0, 4, 4}}};
    Show(R"({"name": "A", "components": {"UiRect": {"size": [50, 50]}, "Image": {}}})");
    At<Image>("A")->SetSprite(Sprite::FromSheet("Dot", {.sprites = {entry}, .atlasTag = "Kit"}));
    RunFrames(2);
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kBlack));

    answer(SpriteAtlas::Create("Kit", {.pages = {Picture(4, 4, kGreen)}, .sprites = {entry}}));
    RunFrame();
    EXPECT_THAT(PixelAt(200, 200), LooksLike(kGreen));
}

}  // namespace
