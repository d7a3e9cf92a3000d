/*
 * Checks what reaches the screen when cameras gather patches and kept lists into a batch: the
 * order, clipping, masks, textures, depth and light. Most tests place content and read pixels
 * back, while one counts painted frames to show that unchanged frames are skipped. The scene is 64
 * x 64 units on a screen of as many pixels, so positions can be read as pixels. A list is filled
 * once and appended to each frame in which a camera sees its object.
 */
#include "engine/graphics/pipeline/Batch.h"

#include "engine/graphics/MeshRenderer.h"
#include "engine/platform/Screen.h"
#include "tests/support/DrawingTest.h"

namespace {

/// Draws a list that it keeps between frames, like a canvas.
class KeptList : public Drawable {
public:
    // Without an order, the list is left out for this camera. Otherwise it has the default order,
    // so patches with a higher order are drawn after it.
    std::optional<DrawOrder> OrderFor(const Camera& camera) override {
        return camera.Sees(Owner().Layer()) ? std::optional(DrawOrder{}) : std::nullopt;
    }
    void Draw(const Camera&, DrawList& frame) override { frame.Append(list); }

    void Add(const DrawState& state, const Rect& area, Color32 color = Color32::White()) {
        list.AddQuads(state, QuadOf(area, {0, 0, 1, 1}, color), Matrix4::Identity());
    }

    DrawList list;
};

class BatchTest : public DrawingTest {
protected:
    static constexpr Rect kWholeScreen{0, 0, 64, 64};

    static KeptList& AddList() { return *SceneObject::Create("List")->AddComponent<KeptList>(); }

    // Runs three frames after the change: 1 means that the change was painted once and the two
    // equal frames after it were skipped, 3 means that no frame was skipped.
    int FramesPaintedAfter(const std::function<void()>& change) {
        const int before = Graphics::GetStatistics().paintedFrames;
        change();
        RunFrames(3);
        return Graphics::GetStatistics().paintedFrames - before;
    }
};

TEST_F(BatchTest, SortsByOrderThenDistanceThenCreation) {
    // The widths are nested, so each strip of 10 pixels shows which patch is on top. Red is the
    // farthest but has the highest order, green is nearer to the camera than the other two, and
    // blue was created after white.
    AddPatch({0, 0, 10, 64}, kRed, 1)->Owner().SetPosition({0, 0, 50});
    AddPatch({0, 0, 20, 64}, kGreen)->Owner().SetPosition({0, 0, -1});
    AddPatch({0, 0, 40, 64}, kWhite);
    AddPatch({0, 0, 30, 64}, kBlue);

    EXPECT_EQ(PixelAt(5, 5), kRed);
    EXPECT_EQ(PixelAt(15, 5), kGreen);
    EXPECT_EQ(PixelAt(25, 5), kBlue);
    EXPECT_EQ(PixelAt(35, 5), kWhite);
    EXPECT_EQ(PixelAt(45, 5), kBlack);
    // The four patches differ in colour and place but not in draw state, so they must be merged.
    EXPECT_EQ(Graphics::GetStatistics().drawCalls, 1);
}

TEST_F(BatchTest, CamerasDrawTheirLayersByDepth) {
    // The mask 32 is 1 << 5, so this camera sees layer 5 alone. It clears just the depth and thus
    // keeps the picture of the first camera below its own.
    Build(R"({"position": [0, 0, -100], "components": {"Camera": {"orthographic": true,
        "orthographicSize": 32, "anchoredAtCorner": true, "depth": 1, "layerMask": 32, "clear": "Depth"}}})");
    camera->layerMask = 1;
    AddPatch({0, 0, 20, 64}, kRed, 100);
    AddPatch({0, 0, 10, 64}, kGreen)->Owner().SetLayer(5);
    // Neither camera sees layer 6, so the blue patch must not appear despite its high order.
    AddPatch(kWholeScreen, kBlue, 200)->Owner().SetLayer(6);
    EXPECT_EQ(PixelAt(5, 5), kGreen);
    EXPECT_EQ(PixelAt(15, 5), kRed);

    camera->SetEnabled(false);
    EXPECT_EQ(PixelAt(5, 5), kGreen);
    // The remaining camera does not clear colours, yet the red of the previous frame must be gone.
    EXPECT_EQ(PixelAt(15, 5), kBlack);
}

TEST_F(BatchTest, ClipsToARectangle) {
    AddList().Add({.clip = Rect{10, 20, 5, 5}}, kWholeScreen, kRed);
    // This patch is drawn after the list and outside the clip rectangle, so it would vanish if the
    // clipping outlasted the quads it belongs to.
    AddPatch({40, 40, 4, 4}, kBlue, 1);

    EXPECT_EQ(Graphics::ReadScreen({10, 20, 5, 5}), Picture(5, 5, kRed));
    EXPECT_EQ(std::ranges::count(Graphics::ReadScreen().Pixels(), kRed), 25);
    EXPECT_EQ(PixelAt(41, 41), kBlue);
}

TEST_F(BatchTest, NestedMasksShowTheirIntersectionAndDoNotAffectLaterContent) {
    Picture leftHalf(2, 1);
    leftHalf.At(0, 0) = kWhite;
    const Ref<Texture> shape = Texture::Create("Shape", leftHalf, TextureFilter::Nearest);
    const Rect lowerHalf{0, 0, 64, 32};
    KeptList& canvas = AddList();
    // `maskDepth` is the number of masks already open around a quad. Opening a mask at depth 0
    // thus lets content at depth 1 show inside it, and each mask is closed with the same shape and
    // depth, the inner one first.
    canvas.Add({.texture = shape, .maskStep = MaskStep::Open}, kWholeScreen);
    canvas.Add({.maskDepth = 1}, kWholeScreen, kGreen);
    canvas.Add({.maskDepth = 1, .maskStep = MaskStep::Open}, lowerHalf);
    canvas.Add({.maskDepth = 2}, kWholeScreen, kRed);
    canvas.Add({.maskDepth = 1, .maskStep = MaskStep::Close}, lowerHalf);
    canvas.Add({.texture = shape, .maskStep = MaskStep::Close}, kWholeScreen);
    // Both masks are closed by now, so no pixel is at depth 1. If closing left anything behind,
    // blue would cover the green or red pixels below.
    canvas.Add({.maskDepth = 1}, kWholeScreen, kBlue);

    EXPECT_EQ(PixelAt(10, 10), kRed);
    EXPECT_EQ(PixelAt(10, 50), kGreen);
    // The point is inside the lower half but outside the left one, so the inner mask alone must
    // not reveal it.
    EXPECT_EQ(PixelAt(50, 10), kBlack);
}

TEST_F(BatchTest, PaintsOnlyChangedFrames) {
    Graphics::SetDrawingEachFrame(true);
    const Ref<SpriteRenderer> patch = AddPatch({0, 0, 10, 10}, kRed);
    // The changes build on each other and run in this order. The renderer is destroyed last,
    // because the earlier ones need a visible patch.
    const std::pair<const char*, std::function<void()>> changes[] = {
        {"first frame", [] {}},
        {"moved",
         [&] {
             patch->Owner().SetPosition({5, 5, 0});
         }},
        {"tinted", [&] { patch->color.a = 0.5f; }},
        {"material", [] { Material::Globals().SetColor("_Color", Color::Gray()); }},
        {"texture", [] { Texture::White()->Paste(Picture(1, 1, kGreen), 0, 0); }},
        {"camera",
         [&] {
             camera->Owner().SetPosition({1, 0, -100});
         }},
        {"resized", [] { Screen::SetNativeSize(32, 32); }},
        {"destroyed", [&] { Destroy(patch->Owner().GetComponent<Renderer>()); }},
    };
    for (const auto& [name, change] : changes) EXPECT_EQ(FramesPaintedAfter(change), 1) << name;
    // Setting a value that is already set is no change.
    EXPECT_EQ(FramesPaintedAfter([] { Material::Globals().SetColor("_Color", Color::Gray()); }), 0);
    EXPECT_EQ(FramesPaintedAfter([] { Screen::SetNativeSize(0, 32); }), 0);

    Screen::SetNativeSize(64, 64);
    const auto blinking = Material::Create(*Shader::Create("Blink", "vec4 Shade() { return vec4(fract(time)); }"));
    // The shader reads the time, so its picture can differ in each frame and none of the three may
    // be skipped.
    EXPECT_EQ(FramesPaintedAfter([&] { AddPatch(kWholeScreen, kRed)->SetSharedMaterial(blinking); }), 3);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(BatchTest, ARenderTextureIsShownInTheFrameInWhichItWasRendered) {
    // The camera shows 16 units in height on 16 pixels, with the origin in the middle. The red
    // patch therefore fills the upper right quarter of the target, and of the screen on which the
    // target is stretched.
    const Ref<RenderTexture> target = RenderTexture::Create("View", 32, 16);
    const Ref<Camera> second = Build(R"({"position": [0, 0, -1], "components": {"Camera": {"orthographic": true,
        "orthographicSize": 8, "depth": 9, "layerMask": 2, "background": "#0000FF"}}})")
                                   ->GetComponent<Camera>();
    // With depth 9 this camera comes after the main one, but it must still be rendered first, or
    // the screen would show the target of the previous frame.
    second->targetTexture = target;
    camera->layerMask = 1;
    AddPatch({0, 0, 16, 8}, kRed)->Owner().SetLayer(1);
    AddList().Add({.texture = target}, kWholeScreen);

    EXPECT_EQ(PixelAt(50, 50), kRed);
    EXPECT_EQ(PixelAt(50, 10), kBlue);
    EXPECT_EQ(second->WorldToScreen({16, 8, 0}), (Vector3{32, 16, 1}));

    second->SetEnabled(false);
    second->background = Color::Green();
    // A disabled camera is left out of the frames but can still be rendered by hand.
    second->Render();
    EXPECT_EQ(Graphics::Read(*target, {0, 0, 16, 16}), Picture(16, 16, kGreen));
}

TEST_F(BatchTest, SmallSpritesAreSmoothAndShowNoNeighbours) {
    // The gaps are transparent but have green in their colour channels. Each screen pixel covers 8
    // texels, half of them red, which gives (255, 127, 127) on white. Green would seep in if
    // colours were averaged without regard to alpha.
    Picture stripes(64, 64, {0, 255, 0, 0});
    for (int x = 0; x < 64; x += 4) stripes.Paste(Picture(2, 64, kRed), x, 0);
    camera->background = Color::White();
    AddList().Add({.texture = Texture::Create("Stripes", stripes)}, {0, 0, 8, 8});

    for (int x = 1; x < 7; ++x) EXPECT_THAT(PixelAt(x, 4), LooksLike(Color32{255, 127, 127})) << x;
}

TEST_F(BatchTest, PartsOfATextureCanBeReplacedAfterDrawing) {
    const Ref<Texture> page = Texture::Create("Page", Picture(64, 64, kBlue), TextureFilter::Linear);
    AddList().Add({.texture = page}, kWholeScreen);
    EXPECT_EQ(PixelAt(5, 60), kBlue);

    // The picture sticks out below the page, so just its upper 6 rows land there. Both pastes
    // happen before the next drawing, and neither may be lost.
    page->Paste(Picture(8, 8, kRed), 2, -2);
    page->Paste(Picture(1, 1, kGreen), 40, 30);

    EXPECT_EQ(Graphics::ReadScreen(), page->Pixels());
}

TEST_F(BatchTest, SolidMeshesHideObjectsBehindThemAndAreLit) {
    const auto quad = QuadOf({0, 0, 32, 64}, {});
    const Ref<MeshRenderer> wall = SceneObject::Create("Wall")->AddComponent<MeshRenderer>();
    wall->mesh = Mesh::Create("Wall");
    wall->mesh->SetVertices({quad.begin(), quad.end()});
    wall->mesh->SetIndices({0, 1, 2, 2, 3, 0});
    wall->mesh->ComputeNormals();
    wall->SetSharedMaterial(Material::Create(Shader::Find("Lit/Solid")));
    // The patch has the higher order but lies behind the wall, so the depth has to decide.
    AddPatch(kWholeScreen, kBlue, 5)->Owner().SetPosition({0, 0, 1});
    const Ref<SceneObject> sun = Build(
        R"({"components": {"Light": {"color": "#FF0000", "intensity": 1}, "AmbientLight": {"color": "#004000"}}})");
    EXPECT_THAT(PixelAt(10, 10), LooksLike(Color32{255, 64, 0}));
    EXPECT_EQ(PixelAt(50, 10), kBlue);

    // At 60 degrees the light has half its strength, cos 60 = 0.5, which turns 255 into 128. The
    // ambient green of 64 does not depend on the angle.
    sun->SetEulerAngles({60, 0, 0});
    wall->Owner().SetPosition({32, 0, 0});
    EXPECT_THAT(PixelAt(50, 10), LooksLike(Color32{128, 64, 0}));

    // The mesh has the vertices 0 to 3. Index 4 is refused as a whole, and the wall keeps its
    // former triangles.
    wall->mesh->SetIndices({0, 1, 4});
    EXPECT_THAT(PixelAt(50, 10), LooksLike(Color32{128, 64, 0}));
    EXPECT_EQ(log.Count("Invalid indices for sub-mesh 0 of the mesh \"Wall\""), 1);
}

}  // namespace
