/*
 * Checks how sprites, meshes and text in the world become batches and draw calls, and that sharing
 * a texture page between sprites does not alter the picture. The crowd tests set inCrowd, read the
 * screen and then look at the statistics, which describe the drawing just made, so the order of
 * these calls matters. Other tests use Gathered to count vertices instead of pixels: four stand
 * for one sprite or one letter.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/Primitives.h"
#include "engine/graphics/assets/MeshFile.h"
#include "engine/graphics/pipeline/Batch.h"
#include "engine/text/WorldText.h"
#include "tests/support/DrawingTest.h"

namespace {

class WorldDrawingTest : public DrawingTest {
protected:
    /// The sprite has its own texture, in which all pixels are different.
    static Ref<SpriteRenderer> AddFigure(int number, int side, Vector2 place) {
        Picture picture(side, side);
        for (int index = 0; Color32 & pixel : picture.Pixels()) {
            // The products wrap at 256, but as 9 is odd they stay distinct for sides of up to 256:
            // column 29 gives 261 - 256 = 5. Every third pixel is half transparent, so the drawing
            // order shows where figures overlap.
            pixel = {static_cast<uint8_t>(index % side * 9), static_cast<uint8_t>(index / side * 9),
                     static_cast<uint8_t>(number * 37), static_cast<uint8_t>(index % 3 == 0 ? 128 : 255)};
            ++index;
        }
        const auto renderer = SceneObject::Create("Figure")->AddComponent<SpriteRenderer>();
        renderer->sprite =
            Sprite::Create("", Texture::Create("", picture), {.area = picture.Area(), .pixelsPerUnit = 1});
        renderer->Owner().SetPosition(Vector3::FromXY(place));
        return renderer;
    }

    // Collects what the enabled cameras would draw, without drawing it.
    static Batch Gathered() {
        Batch batch;
        batch.AddEnabledCameras();
        return batch;
    }

    static std::string TriangleFile(uint16_t lastIndex = 2, float lastX = 60) {
        std::string file = "MESH";
        const auto add = [&](auto... numbers) {
            (file.append(reinterpret_cast<const char*>(&numbers), sizeof numbers), ...);
        };
        add(MeshFile::kColors, 3u, 3u);
        // Each vertex is three coordinates followed by its colour. The defaults describe a
        // right-angled triangle with both short sides 60 long.
        add(0.0f, 0.0f, 0.0f, kGreen, 0.0f, 60.0f, 0.0f, kGreen, lastX, 0.0f, 0.0f, kGreen);
        add(uint16_t{0}, uint16_t{1}, lastIndex);
        return file;
    }
};

TEST_F(WorldDrawingTest, SpritesOfManyTexturesLookTheSameInOneDrawCall) {
    for (const float scale : {1.0f, 0.25f}) {
        std::vector<Ref<SpriteRenderer>> figures;
        for (int number = 0; number < 30; ++number) {
            // The figures are 16, 24 or 32 wide but only 9 and 11 apart, so neighbours overlap and
            // a wrong order would be visible.
            figures.push_back(AddFigure(number, 16 + number % 3 * 8, {8.0f + number % 6 * 9, 8.0f + number / 6 * 11}));
            figures.back()->Owner().SetLocalScale(Vector3::One() * scale);
        }
        const Picture apart = Graphics::ReadScreen();
        EXPECT_EQ(Graphics::GetStatistics().drawCalls, 30);

        for (const auto& figure : figures) figure->inCrowd = true;
        const Picture together = Graphics::ReadScreen();
        EXPECT_EQ(Graphics::GetStatistics().drawCalls, 1);
        for (size_t index = 0; index < apart.Pixels().size(); ++index)
            ASSERT_THAT(together.Pixels()[index], LooksLike(apart.Pixels()[index])) << scale << " " << index;
        // The second round, at a quarter of the size, needs an empty scene for its own count of
        // 30.
        for (const auto& figure : figures) DestroyNow(figure);
    }
}

TEST_F(WorldDrawingTest, AFullCrowdPageIsReplacedByALargerOne) {
    // Twenty pictures of 480 by 480 are about 4.6 million pixels, more than the first page can
    // take.
    for (int number = 0; number < 20; ++number) AddFigure(number, 480, {})->inCrowd = true;
    AddPatch({0, 0, 8, 8}, kRed, 1)->inCrowd = true;
    for (int frame = 0; frame < 2; ++frame) {
        EXPECT_THAT(PixelAt(4, 4), LooksLike(kRed));
        // The first drawing must need more than one call, or at least not exactly one; after a
        // frame everything must fit in one. The red patch on top has to look right both times.
        EXPECT_EQ(Graphics::GetStatistics().drawCalls == 1, frame == 1);
        RunFrame();
    }
}

TEST_F(WorldDrawingTest, AFullCrowdPageReusesTheSpaceOfOldSprites) {
    const auto ofColor = [](Color32 color) {
        return Sprite::Create("", Texture::Create("", Picture(480, 480, color)),
                              {.area = {0, 0, 480, 480}, .pivot = {}, .pixelsPerUnit = 480});
    };
    const auto changing = AddPatch({0, 0, 8, 8}, kWhite);
    const auto standing = AddPatch({20, 0, 8, 8}, kGreen, 1);
    for (const auto& figure : {changing, standing}) figure->inCrowd = true;
    // Sixty pictures of 480 by 480 pass through the page, so one call per step is possible only if
    // the space of earlier ones is used again. The colour ends at 4 * 60 = 240 and still fits a
    // byte.
    for (int step = 1; step <= 60; ++step) {
        const Color32 color(4 * step, 0, 0);
        changing->sprite = ofColor(color);
        RunSeconds(0.1);
        ASSERT_THAT(PixelAt(4, 4), LooksLike(color)) << step;
        // The green patch does not change, and its space must not be handed to a new picture while
        // it is still shown.
        ASSERT_THAT(PixelAt(24, 4), LooksLike(kGreen)) << step;
        ASSERT_EQ(Graphics::GetStatistics().drawCalls, 1) << step;
    }
}

TEST_F(WorldDrawingTest, SpritesOutsideTheViewAreNotDrawn) {
    // Reaches from -50 to 1, so a single column is on the screen. That is enough for it to be
    // kept, while the other two lie wholly to the right and below.
    AddPatch({-50, 10, 51, 4}, kRed);
    AddPatch({80, 10, 4, 4}, kRed);
    AddPatch({10, -20, 4, 4}, kRed);
    EXPECT_EQ(Gathered().List().Vertices().size(), 4u);
    EXPECT_THAT(PixelAt(0, 12), LooksLike(kRed));
}

TEST_F(WorldDrawingTest, ATemplateCanShowAMeshFile) {
    AddContent("Assets/corner.mesh", TriangleFile());
    Build(R"({"components": {"MeshRenderer": {"mesh": "Assets/corner.mesh"}}})");
    // The slanted side is where x + y = 60: a sum of 20 is inside, 80 is outside.
    EXPECT_THAT(PixelAt(10, 10), LooksLike(kGreen));
    EXPECT_THAT(PixelAt(40, 40), LooksLike(kBlack));
}

TEST_F(WorldDrawingTest, DamagedMeshFilesFailToLoad) {
    const std::string sound = TriangleFile();
    // In turn: an index of 3 with only three vertices, an infinite coordinate, a byte too few, a
    // byte too many, a huge count in the header, nothing after the mark, and an empty file. The
    // length shown on failure tells them apart.
    const std::string cases[] = {TriangleFile(3),
                                 TriangleFile(2, Maths::kInfinity),
                                 sound.substr(0, sound.size() - 1),
                                 sound + "x",
                                 std::string(sound).replace(8, 4, "\xFF\xFF\xFF\xFF"),
                                 "MESH",
                                 ""};
    for (const std::string& file : cases) EXPECT_FALSE(MeshFile::Decode(AsBytes(file))) << file.size();
}

TEST_F(WorldDrawingTest, PrimitivesAreOneUnitWideWithOutwardNormals) {
    for (const auto shape : {Primitives::Shape::Cube, Primitives::Shape::Sphere}) {
        const Ref<Mesh> mesh = Primitives::Create(shape, "Marker")->GetComponent<MeshRenderer>()->mesh;
        EXPECT_EQ(mesh->LocalBounds(), (Bounds{{}, Vector3::One()}));
        // Both shapes are centred on the origin, so a corner also points outwards. A positive
        // product means that the corners' order makes the normal point the same way.
        for (const auto& [a, b, c] : mesh->Triangles()) ASSERT_GT(Dot(Cross(b - a, c - a), a), 0);
    }
}

TEST_F(WorldDrawingTest, WorldTextIsDrawnAtItsAnchorAndUpdated) {
    const auto label = Build(R"({"position": [32, 32, 0],
        "components": {"WorldText": {"text": "I", "fontSize": 100, "pixelSize": 0.5, "color": "#FF0000"}}})")
                           ->GetComponent<WorldText>();
    EXPECT_THAT(PixelAt(32, 32), LooksLike(kRed));
    label->anchor = TextAlignment::Left;
    label->text = "III";
    // With the left anchor the text begins at x = 32; one unit of tolerance is left for the shape
    // of the letter.
    EXPECT_GE(label->WorldBounds().Min().x, 31);
    EXPECT_EQ(Gathered().List().Vertices().size(), 12u);
}

}  // namespace
