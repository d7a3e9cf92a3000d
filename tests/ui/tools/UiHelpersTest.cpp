/*
 * Tests small UI helpers, each in a scene of its own: weighted draws, conversions between world
 * and canvas, text widths, sorting orders, sizes, and dragging by one or more fingers. Components
 * are built from JSON, frames or touches are run, and the resulting state is read back. Several
 * helpers act only in a later frame, so the number of frames before a check matters.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/ui/graphics/Image.h"
#include "engine/ui/graphics/Text.h"
#include "tests/support/PanelTest.h"
#include "ui/behaviours/UIDrag.h"
#include "ui/behaviours/UIImagePropertyHelper.h"
#include "ui/tools/RectTransformHelper.h"
#include "ui/tools/UIHelper.h"
#include "ui/tools/UITools.h"
#include "ui/tools/UIUtils.h"

namespace {

using UiHelpersTest = PanelTest;

TEST_F(UiHelpersTest, DrawsIndicesByTheirWeights) {
    std::map<int, int> drawn;
    for (int draw = 0; draw < 400; ++draw) ++drawn[UITools::RandomByWeight(std::array{1, 0, 3})];
    EXPECT_EQ(drawn.size(), 2u);
    // Index 2 has 3 of 4 parts of the weight, so 300 of 400 draws are expected. The margin of 30
    // is about 3.5 standard deviations. Index 1 has no weight and must not occur, which leaves two
    // keys.
    EXPECT_NEAR(drawn[2], 300, 30);

    // The sum of the two weights exceeds an int, so it has to be built in a wider type.
    constexpr int kHuge = std::numeric_limits<int>::max();
    EXPECT_THAT(UITools::RandomByWeight(std::array{0, kHuge, kHuge}), testing::AnyOf(1, 2));
    EXPECT_EQ(UITools::RandomByWeight(std::array{0, 0}), -1);
    EXPECT_EQ(UITools::RandomByWeight({}), -1);
}

TEST_F(UiHelpersTest, IconNamesAndColoursAreDefinedForAllLevelsAndQualities) {
    EXPECT_EQ(UITools::GetLevelIconName(0), "");
    EXPECT_EQ(UITools::GetLevelIconName(5), "level_bg_gold");
    EXPECT_EQ(UITools::GetLevelIconName(100), "level_bg_red");
    EXPECT_EQ(UITools::GetQualityColor(6), Color::White());
}

TEST_F(UiHelpersTest, ConvertsWorldPositionsToCanvasPositions) {
    const auto rect = Show(R"({"name": "A", "scale": [2, 2, 1], "components": {"UiRect": {"size": [30, 10]}}})")
                          ->GetComponent<UiRect>();
    mainCamera->Owner().SetPosition({1000, 0, -100});
    // The world point appears at (200, 320) on the screen, 20 to the right of the centre. The rect
    // is scaled by 2, so this is 10 in its own units, while WorldToUIPoint returns the 20 of the
    // canvas.
    const auto [point, above] = UITools::WordToScenePoint(*rect, {1200, 320, 0});
    EXPECT_THAT(point, IsNear(Vector2{10, 0}));
    EXPECT_THAT(above, IsNear(Vector2{10, 50}));
    EXPECT_THAT(Public::UIHelper::WorldToUIPoint(*canvas, {1200, 320, 0}, *mainCamera), IsNear(Vector2{20, 0}));
    EXPECT_FLOAT_EQ(RectTransformHelper::GetWidthInWorldSpace(*rect), 60);

    // Moves the rect behind the camera at z = -100. The point then falls back to zero, but the
    // screen position is still filled in.
    rect->Owner().SetLocalPosition({0, 0, -500});
    const auto missed = UITools::WordToScenePoint(*rect, {1200, 320, 0});
    EXPECT_THAT(missed.point, IsNear(Vector2{0, 0}));
    EXPECT_THAT(missed.screenPos, IsNear(Vector2{200, 320}));
}

TEST_F(UiHelpersTest, MeasuredTextWidthIsCloseToTheLayout) {
    const auto label =
        Show(R"({"name": "A", "components": {"Text": {"text": "Muster 你好", "fontSize": 40}}})")->GetComponent<Text>();
    EXPECT_NEAR(UIUtils::CalculateLengthOfText(*label, "Muster 你好"), label->PreferredWidth(), 6);
    // The character lies outside the 16-bit range; it must count once, as wide as an M, and not
    // once for each surrogate.
    EXPECT_EQ(UIUtils::CalculateLengthOfText(*label, "M\U000F0000"), UIUtils::CalculateLengthOfText(*label, "MM"));
}

TEST_F(UiHelpersTest, SortsEffectsAboveTheirCanvas) {
    canvas->sortingOrder = 105;
    Show(R"({"name": "Effect", "components": {"SyncCanvasSortLayer": {}},
             "children": [{"name": "Spark", "components": {"SpriteRenderer": {}}}]})");
    Show(R"({"name": "Front", "components": {"SyncCanvasSortLayer": {"isUI": true, "order": 7}}})");
    // One above the canvas, 105 + 1. "Front" has an order of its own instead and gets 7 + 1.
    EXPECT_EQ(At<SpriteRenderer>("Effect/Spark")->sortingOrder, 106);
    EXPECT_EQ(At<Canvas>("Front")->sortingOrder, 8);
    EXPECT_TRUE(At<Canvas>("Front")->OverridesSorting());
}

TEST_F(UiHelpersTest, ResizesToTheRootCanvas) {
    Show(R"({"name": "Root", "components": {"UiRect": {"size": [70, 90]}},
             "children": [{"name": "Cover", "components": {"FullScreenHelper": {"rootCanvasTrans": ".."}}}]})");
    // The path ".." makes the parent the reference, so its size counts and not that of the screen.
    EXPECT_THAT(At<UiRect>("Root/Cover")->Size(), IsNear(Vector2{70, 90}));
}

TEST_F(UiHelpersTest, ShowsAMeshOnlyNearTheCameraAndChecksAtIntervals) {
    const auto mesh =
        Build(R"({"name": "A", "position": [0, 0, -90], "components": {"MeshRenderer": {}, "VisableHelper": {}}})")
            ->GetComponent<MeshRenderer>();
    // Lets the interval run out, so that the next frame really checks the distance.
    clock.Advance(1);
    RunFrame();
    EXPECT_FALSE(mesh->Enabled());
    mesh->Owner().SetPosition({0, 0, -90.01f});
    RunFrame();
    // The mesh is now near enough, but the next check is not yet due.
    EXPECT_FALSE(mesh->Enabled());
    RunSeconds(0.1);
    EXPECT_TRUE(mesh->Enabled());
}

TEST_F(UiHelpersTest, KeepsTheAspectRatioOfARect) {
    const auto rect = Show(R"({"name": "A", "components": {"UiRect": {"size": [200, 100]}, "UISizeRelateLock": {}}})")
                          ->GetComponent<UiRect>();
    // The side that was changed leads. The first 100 x 100 changes the width of 200 x 100, giving
    // 100 x 50. The same value then changes the height of 100 x 50, giving 200 x 100. If both
    // change, the width wins: 60 gives 30.
    for (const auto& [set, expected] :
         {std::pair<Vector2, Vector2>{{100, 100}, {100, 50}}, {{100, 100}, {200, 100}}, {{60, 7}, {60, 30}}}) {
        rect->SetSizeDifference(set);
        RunFrame();
        EXPECT_THAT(rect->Size(), IsNear(expected));
    }
}

TEST_F(UiHelpersTest, CopiesTheLowBitsOfItsTintToTheMaterial) {
    const Ref<SceneObject> object = SceneObject::Create("A", canvas->Owner());
    const Ref<Material> material = Material::Create(nullptr);
    object->AddComponent<Image>()->SetMaterial(material);
    const auto helper = object->AddComponent<UIImagePropertyHelper>();
    // Only the low eight bits count, so 256 becomes 0 and the red part vanishes, which leaves
    // cyan.
    helper->tintColorR = 256;
    helper->offsetY = 0.5f;
    RunFrame();
    EXPECT_EQ(material->GetColor("_TintColor"), Color::Cyan());
    EXPECT_THAT(material->TextureOffset(), IsNear(Vector2{0, 0.5f}));
}

TEST_F(UiHelpersTest, AnEmptyDragHandlerDoesNotReplaceThePreviousOne) {
    const auto drag = Show(R"({"name": "A", "components": {"UiRect": {"size": [99, 99]}, "Image": {}, "UIDrag": {}}})")
                          ->GetComponent<UIDrag>();
    std::string heard;
    const auto note = [&](char letter) {
        // The letter is copied because the handler outlives this call; the text is shared by
        // reference.
        return [&heard, letter](Ref<SceneObject>, const PointerEvent&) { heard += letter; };
    };
    drag->Init(note('b'), note('d'), note('e'), 1);
    drag->Init(note('B'), nullptr, nullptr, 2);
    Drag({180, 320}, {280, 320});
    // One begin from the second Init, then the drag and end handlers that the first one set.
    EXPECT_THAT(heard, testing::MatchesRegex("Bd+e"));
}

TEST_F(UiHelpersTest, AnObjectIsDraggedByOneFingerAtATime) {
    const auto drag = Show(R"({"name": "A", "components": {"UiRect": {"size": [99, 99]}, "Image": {}, "UIDrag": {}}})")
                          ->GetComponent<UIDrag>();
    std::vector<int> fingers;
    const auto note = [&](Ref<SceneObject>, const PointerEvent& event) { fingers.push_back(event.pointerId); };
    drag->Init(note, note, note, 1);
    Press({180, 320});
    MoveTo({220, 320});
    Press({180, 320}, 1);
    MoveTo({180, 360}, 1);
    Release({180, 360}, 1);
    Release({220, 320});
    // Begin, drag and end of finger 0; the press, move and release of finger 1 in between are
    // ignored.
    EXPECT_THAT(fingers, testing::ElementsAre(0, 0, 0));
}

TEST_F(UiHelpersTest, AJoystickMovesWithinItsRadiusAndReturnsToTheCentre) {
    Show(R"({"name": "Stick", "components": {"UiRect": {"size": [100, 100]}, "Image": {},
             "ScrollCircle": {"content": "Knob", "horizontal": true, "ends": "Free"}},
             "children": [{"name": "Knob", "components": {"UiRect": {"size": [20, 20]}}}]})");
    Press({180, 320});
    MoveTo({180, 350});
    MoveTo({180, 600});
    // The finger is 280 above the centre, but the knob stops at 100.
    EXPECT_THAT(At<UiRect>("Stick/Knob")->AnchoredPosition(), IsNear(Vector2{0, 100}));

    Press({180, 320}, 1);
    MoveTo({180, 350}, 1);
    Release({180, 600});
    EXPECT_THAT(At<UiRect>("Stick/Knob")->AnchoredPosition(), IsNear(Vector2{0, 100}))
        << "the other finger still holds the knob";
    Release({180, 350}, 1);
    RunFrames(5);
    EXPECT_THAT(At<UiRect>("Stick/Knob")->AnchoredPosition(), IsNear(Vector2{0, 0}));
}

}  // namespace
