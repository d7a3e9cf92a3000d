/*
 * Checks that after a change just the affected parts of the picture are repainted, and that the
 * result equals a complete painting. Some tests gather a batch before and after a change and
 * measure the planned area without painting. Others run frames with checking switched on and
 * expect an empty error log. The content comes from collages, whose quads can be edited between
 * frames, and some of it is seen through render textures that have cameras of their own.
 */
#include "engine/graphics/pipeline/PaintPlan.h"

#include "engine/maths/Random.h"
#include "engine/platform/Screen.h"
#include "tests/support/DrawingTest.h"

namespace {

/// Draws quads in the order of `quads`, with clipping and masks, like a canvas.
class Collage : public Drawable {
public:
    std::optional<DrawOrder> OrderFor(const Camera& camera) override {
        return camera.Sees(Owner().Layer()) ? std::optional(DrawOrder{}) : std::nullopt;
    }
    void Draw(const Camera&, DrawList& frame) override {
        // The position in the vector is the drawing order, so inserting, erasing and rotating
        // quads changes what covers what.
        for (const auto& [state, area, color, pull] : quads) {
            auto corners = QuadOf(area, {0, 0, 1, 1}, color);
            // A pulled corner makes the quad irregular, so its texture is no longer mapped evenly
            // to the screen.
            corners[2].position += Vector3::FromXY(pull);
            frame.AddQuads(state, corners, Matrix4::Identity());
        }
    }

    struct Quad {
        DrawState state;
        Rect area;
        Color32 color = Color32::White();
        /// Moves only the upper right corner.
        Vector2 pull = {};
    };
    std::vector<Quad> quads;
};

class PaintPlanTest : public DrawingTest {
protected:
    // Frames are requested continuously, so that `RunFrame` draws without further prompting.
    PaintPlanTest() : DrawingTest(kWidth, kHeight) { Graphics::SetDrawingEachFrame(true); }

    static constexpr int kWidth = 320;
    static constexpr int kHeight = 256;

    // Collects what the cameras would draw at this moment, without painting it.
    static Batch Gathered() {
        Batch batch;
        batch.AddEnabledCameras();
        return batch;
    }

    /// The fraction of the screen that is repainted after the change.
    static float ShareChangedBy(const std::function<void()>& change) {
        const Batch before = Gathered();
        change();
        const Batch now = Gathered();
        float pixels = 0;
        const PaintPlan plan = PaintPlan::Changes(before, now, Screen::Size());
        // The areas are added up, so a pixel that lies in two parts would count twice. The sums
        // are whole pixels, which is why the tests can compare the shares exactly.
        for (const PaintPlan::Part& part : plan.PartsOf(0)) pixels += part.area.width * part.area.height;
        return pixels / (kWidth * kHeight);
    }

    static Ref<Texture> Opaque() { return Texture::Create("Opaque", Picture(2, 2, kBlue)); }

    Collage& collage = *SceneObject::Create("Collage")->AddComponent<Collage>();
};

TEST_F(PaintPlanTest, OnlyVisibleChangesArePainted) {
    // The quads are 8 units apart, so four of them share each column of 32 pixels, and the row
    // from y = 100 to 106 stays within one square.
    for (int i = 0; i < 40; ++i) collage.quads.push_back({{}, {i * 8.0f, 100, 6, 6}, kRed});
    // The expected unit of repainting is a square of 32 x 32 pixels. The screen has 10 x 8 of
    // them, so one is 1/80 of it.
    const float square = 32.0f * 32 / (kWidth * kHeight);
    EXPECT_EQ(ShareChangedBy([] {}), 0);
    EXPECT_EQ(ShareChangedBy([&] { collage.quads[5].color = kGreen; }), square);
    EXPECT_EQ(ShareChangedBy([&] { collage.quads.erase(collage.quads.begin() + 1); }), square);
    // Only the first quad changes its position in the order, so only its area is repainted.
    EXPECT_EQ(ShareChangedBy([&] { std::ranges::rotate(collage.quads, collage.quads.begin() + 1); }), square);
    // Index 3 is now the quad at x = 40, because one quad was erased and the first one moved to
    // the end. Its old and its new place are in different squares, so both are repainted.
    EXPECT_EQ(ShareChangedBy([&] { collage.quads[3].area = {300, 240, 6, 6}; }), 2 * square);
    // The new place is off the screen, so only the square of the old place counts.
    EXPECT_EQ(ShareChangedBy([&] { collage.quads[4].area.y = -100; }), square);

    // The quad reaches from x = -5 to 324 and is opaque, so it hides the ones below it and their
    // changes need no painting.
    collage.quads.push_back({{.texture = Opaque()}, {-5, 0, kWidth + 9, kHeight}});
    EXPECT_EQ(ShareChangedBy([&] { collage.quads[9].area.y = 10; }), 0);
    // With an alpha of 254 the quad lets the content below show through, so the whole screen
    // changes and later changes below it count again.
    EXPECT_EQ(ShareChangedBy([&] { collage.quads.back().color.a = 254; }), 1);
    EXPECT_GT(ShareChangedBy([&] { collage.quads[9].area.y = 60; }), 0);
}

TEST_F(PaintPlanTest, PartialAndCompletePaintingHaveTheSameResult) {
    const Ref<RenderTexture> view = RenderTexture::Create("View", 100, 80);
    const Ref<Camera> second = Build(R"({"position": [0, 0, -100], "components": {"Camera": {"orthographic": true,
        "orthographicSize": 40, "layerMask": 2, "anchoredAtCorner": true, "background": "#00000000"}}})")
                                   ->GetComponent<Camera>();
    second->targetTexture = view;
    camera->layerMask = 1;
    Collage& seenBySecond = *SceneObject::Create("Seen")->AddComponent<Collage>();
    seenBySecond.Owner().SetLayer(1);

    // A fixed seed repeats the same sequence of changes, so a failing frame can be reproduced.
    // Numbers in braces are evaluated from left to right, which keeps the order of the random
    // calls fixed as well.
    Random::Seed(5);
    const auto number = [](float most) { return Random::Range(0.0f, most); };
    // The rectangles start between -20 and 310 in x, so some of them cross the edges of the
    // screen.
    const auto anyRect = [&] { return Rect{number(330) - 20, number(270) - 20, number(90), number(90)}; };
    // The mix matters: no texture, an opaque one that can hide others, the view that changes by
    // itself, and a translucent one.
    const Ref<Texture> textures[] = {nullptr, Opaque(), view,
                                     Texture::Create("Soft", Picture(3, 3, {255, 200, 0, 99}))};
    const auto anyQuad = [&] {
        Collage::Quad quad{{.texture = textures[Random::Range(0, 4)]}, anyRect()};
        // A fifth of the quads span the full width: they start at -20 or later and are 400 wide.
        // The high ones among them can cover the whole screen.
        if (number(1) < 0.2f) quad.area = {-number(20), 0, 400, number(400)};
        if (number(1) < 0.3f) quad.state.clip = anyRect();
        if (number(1) < 0.3f) quad.color = {255, 0, 90, static_cast<uint8_t>(number(255))};
        return quad;
    };
    // Less than a third of the calls insert a quad and the others erase one, down to 8 quads. The
    // vector thus never becomes empty, which `back` and the random place rely on.
    const auto change = [&](std::vector<Collage::Quad>& quads) {
        const size_t place = Random::Range(0, static_cast<int>(quads.size()));
        const float choice = number(1);
        if (number(1) < 0.3f) quads.back().state.clip = anyRect();
        if (choice < 0.3f) quads.insert(quads.begin() + place, anyQuad());
        if (choice > 0.3f && quads.size() > 8) quads.erase(quads.begin() + place);
        if (choice > 0.8f) std::swap(quads.front(), quads.back());
    };

    for (int i = 0; i < 30; ++i) collage.quads.push_back(anyQuad());
    for (int i = 0; i < 9; ++i) seenBySecond.quads.push_back({{}, anyRect(), kGreen});
    Collage& masked = *SceneObject::Create("Masked")->AddComponent<Collage>();
    Graphics::SetCheckingFrames(true);
    for (int frame = 0; frame < 200; ++frame) {
        change(collage.quads);
        if (frame % 3 == 0) seenBySecond.quads[frame % 9].area = anyRect();
        if (frame % 20 == 0) {
            const Rect hole = anyRect();
            // The same hole opens and closes the mask, because a different one would leave a part
            // of the mask open for later content.
            masked.quads = {{{.maskStep = MaskStep::Open}, hole},
                            {{.texture = Opaque(), .maskDepth = 1}, anyRect()},
                            {{.maskStep = MaskStep::Close}, hole}};
        }
        RunFrame();
        ASSERT_THAT(log.Errors(), testing::IsEmpty()) << frame;
    }
    // Makes sure that the loop compared real paintings and did not pass because the frames were
    // skipped.
    EXPECT_GT(Graphics::GetStatistics().paintedFrames, 100);
}

TEST_F(PaintPlanTest, ChangedTexturesAreRepaintedOnDistortedQuads) {
    const Ref<RenderTexture> view = RenderTexture::Create("View", 2048, 2048);
    Collage& seen = *SceneObject::Create("Seen")->AddComponent<Collage>();
    seen.Owner().SetLayer(1);
    seen.quads = {{{}, {192.2f, 64.2f, 3.6f, 3.6f}, kRed}};
    const Ref<Camera> second = SceneObject::Create("Second")->AddComponent<Camera>();
    // The settings are copied first, and the target and the layers are set afterwards, so that
    // they differ from those of the main camera.
    second->Owner().SetPosition(camera->Owner().Position());
    second->CopyFrom(*camera);
    second->targetTexture = view;
    second->layerMask = 2;
    camera->layerMask = 1;
    // The upper right corner moves from (100, 16) to (1000, 716). No single linear mapping takes
    // the texture to such a quad, so the area to repaint cannot be scaled from the changed area of
    // the view.
    collage.quads = {{{.texture = view}, {0, 0, 100, 16}, Color32::White(), {900, 700}}};
    Graphics::SetCheckingFrames(true);
    RunFrame();
    // Only the small square in the view changes, while the quad that shows the view stays the
    // same. The change must still reach the screen.
    seen.quads[0].color = kGreen;
    RunFrame();
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(PaintPlanTest, ScreenWithoutCamerasIsBlack) {
    collage.quads = {{{}, {0, 0, 100, 100}, kRed}};
    RunFrame();
    EXPECT_THAT(PixelAt(50, 50), LooksLike(kRed));
    // No camera is left to clear the screen, but the red picture must not stay.
    camera->SetEnabled(false);
    RunFrame();
    EXPECT_THAT(PixelAt(50, 50), LooksLike(kBlack));
}

TEST_F(PaintPlanTest, ChangesStayHiddenBelowALaterCamera) {
    const Ref<RenderTexture> shared = RenderTexture::Create("Shared", kWidth, kHeight);
    const auto addCamera = [&](float depth, Ref<RenderTexture> target, int layerMask) {
        const Ref<Camera> added = SceneObject::Create("Camera")->AddComponent<Camera>();
        added->Owner().SetPosition(camera->Owner().Position());
        added->CopyFrom(*camera);
        added->depth = depth;
        added->targetTexture = target;
        added->layerMask = layerMask;
    };
    addCamera(1, shared, 1);
    addCamera(2, RenderTexture::Create("Between", 8, 8), 0);
    // The last camera sees no layer, but it clears the shared target after the first one has
    // drawn. The camera in between has another target, so the two are not neighbours in the order.
    addCamera(3, shared, 0);
    collage.quads = {{{}, {0, 0, 100, 100}, kRed}};
    RunFrame();
    const int painted = Graphics::GetStatistics().paintedFrames;
    collage.quads[0].color = kGreen;
    RunFrame();
    EXPECT_EQ(Graphics::GetStatistics().paintedFrames, painted + 1);
    // If only the first camera repainted its change, the collage would show up in a target that
    // the last camera has cleared.
    EXPECT_THAT(Graphics::Read(*shared).At(50, kHeight - 50), LooksLike(kBlack));
}

}  // namespace
