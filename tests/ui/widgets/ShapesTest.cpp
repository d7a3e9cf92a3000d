/*
 * Checks drawn shapes, point tests, screen captures and motion actions against positions that can
 * be worked out by hand. The drawing tests render a frame and then sample single pixels, while the
 * others query the components directly. Colliders read the position of their object during a
 * frame, so those tests run one before they ask.
 */
#include "engine/graphics/assets/PictureFile.h"
#include "tests/support/UiTest.h"
#include "ui/actions/PathActions.h"
#include "ui/widgets/PlainWidgets.h"
#include "ui/widgets/pictures/PolygonResponse.h"
#include "ui/widgets/pictures/RadarChart.h"
#include "ui/widgets/pictures/UICapture.h"

namespace {

using ShapesTest = UiTest;

// The axes stretch with the rect, 200 units sideways and 100 upwards from the middle at (200,
// 200). SetValue limits 1.5 to 1, so the first axis ends at y 300. The axis at 162 degrees with
// value 0.5 ends near (105, 215), which makes (120, 213) red and leaves the background at (50,
// 224).
TEST_F(ShapesTest, ARadarChartFillsEachAxisUpToItsValue) {
    const auto chart = Show(R"({"components": {"UiRect": {"size": [400, 200]}, "RadarChart": {"color": "#FF0000",
        "angleOffset": 90, "showSplitLine": false, "showBackground": true, "backgroundColor": "#0000FF"}}})")
                           ->GetComponent<RadarChart>();
    EXPECT_TRUE(chart->Mesh().IsEmpty());
    chart->SetValue(1.5f, 0.5f, 0.5f, 0.5f, 0.5f);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 290), LooksLike(kRed));
    EXPECT_THAT(PixelAt(200, 310), LooksLike(kBlack));
    EXPECT_THAT(PixelAt(120, 213), LooksLike(kRed));
    EXPECT_THAT(PixelAt(50, 224), LooksLike(kBlue));

    chart->isFill = false;
    // A value set by index is not limited to 1: the outline now reaches y 335, above the rect's
    // edge at 300. Without the fill, the background shows in the middle.
    chart->SetValueByIndex(0, 1.5f);
    RunFrame();
    EXPECT_THAT(PixelAt(200, 335), LooksLike(kRed));
    EXPECT_THAT(PixelAt(205, 205), LooksLike(kBlue));
}

TEST_F(ShapesTest, APolygonIsProjectedToTheGroundAndFollowsItsObject) {
    Build(R"({"tag": "MainCamera", "position": [0, 10, 0], "rotation": [90, 0, 0], "components": {"Camera": {}}})");
    const auto area = Build(R"({"position": [0, 5, 0], "rotation": [90, 0, 0], "components":
        {"PolygonResponseCollider": {"AutoApply": true, "UVPoints": [[0, 0], [1, 0], [0, 1]]}}})");
    const auto holds = [](Vector2 point) {
        return bool(Qelt::UI::PolygonResponseMgr::GetInstance().GetResponseCollider(point));
    };
    RunFrame();
    EXPECT_TRUE(holds({1.5f, 0.2f}));
    EXPECT_FALSE(holds({1.2f, 1.2f}));

    area->SetPosition({0.5f, 5, 0.5f});
    RunFrame();
    EXPECT_TRUE(holds({1.2f, 1.2f}));
    area->SetActive(false);
    EXPECT_FALSE(holds({1.2f, 1.2f}));
}

TEST(PolygonTests, TheThreePolygonTestsDifferOnlyOnEdges) {
    using Tests = Qelt::UI::PolygonResponseMgr;
    // The notch reaches down to (2, 1), so the height y = 2 crosses four sides. The point (2, 2)
    // lies within the outer bounds but in the notch, which a test of the bounds alone would get
    // wrong.
    const std::vector<Vector2> notched{{0, 0}, {4, 0}, {4, 4}, {2, 1}, {0, 4}};
    for (const auto isInside : {Tests::PosInPolygon, Tests::PosInPolygon2, Tests::PosInPolygon3}) {
        EXPECT_TRUE(isInside({0.5f, 2}, notched) && isInside({3.5f, 2}, notched));
        EXPECT_FALSE(isInside({2, 2}, notched) || isInside({-1, 2}, notched) || isInside({0, 0}, {}));
    }
}

TEST_F(ShapesTest, CapturesAreClippedToTheScreenAndToTheSizeOfTheFirst) {
    camera->Owner().SetTag(std::string(Camera::kMainTag));
    canvas->SetCamera(camera);
    AddPatch({0, 0, 400, 200}, kRed);
    const auto photo = Show(R"({"components": {"UICapture": {}, "QeltRawImage": {}}})");
    const auto capture = photo->GetComponent<Qelt::UI::UICapture>();
    EXPECT_FALSE(capture->SaveImage());
    // The vector is a margin on both sides: 300 left and right of a 400 pixel screen leaves
    // nothing to capture. Below, margins of 100 and 150 leave 200 by 100.
    EXPECT_FALSE(capture->CaptureScreenUI({300, 0}));

    const auto saved = capture->CaptureScreenUI({100, 150});
    EXPECT_EQ(PictureFile::Decode(AsBytes(persistentFolder.Read("ScreenShot.jpg")))->Area(),
              (PixelRect{0, 0, 200, 100}));
    EXPECT_EQ(saved->fileName, persistentFolder / "ScreenShot.jpg");

    // The area is cut to the screen, so it starts at (0, 190), and the picture keeps the 200 by
    // 100 of the first capture. Rows count from the top: the lowest ten show the red patch below y
    // 200, so row 95 is red and row 85 black.
    capture->CaptureFrame({-50, 190, 9999, 9999});
    const Picture& kept = photo->GetComponent<Graphic>()->MainTexture()->Pixels();
    EXPECT_THAT(kept.At(199, 95), LooksLike(kRed));
    EXPECT_THAT(kept.At(199, 85), LooksLike(kBlack));
    EXPECT_FALSE(camera->targetTexture);
}

TEST_F(ShapesTest, ActionsMoveAlongACurveFollowAndCopyAnObject) {
    const Ref<SceneObject> leader = Show(R"({"components": {"UiRect": {}}})");
    const Ref<SceneObject> follower = Show(R"({"components": {"UiRect": {"position": [25, 0]}}})");
    const Ref<SceneObject> twin = Show(R"({"components": {"UiRect": {"position": [0, 7]}}})");
    Qelt::BezirAction curve({0, 0}, {100, 0}, {0, 80}, {100, 80}, 1, /*isWorldPos=*/false);
    Qelt::FollowAction chase(leader, 10);
    Qelt::ImitateAction imitation(leader);
    curve.StartWithGameObject(leader);
    chase.StartWithGameObject(follower);
    imitation.StartWithGameObject(twin);

    // The follower moves 10 units per call whatever time is passed, even 0: from 25 to 15 to 5,
    // and the last step is shortened to end at the leader.
    for (const float x : {15, 5, 0}) {
        EXPECT_TRUE(chase.Update(x));
        EXPECT_THAT(follower->LocalPosition(), IsNear(Vector2(x, 0)));
    }
    EXPECT_TRUE(chase.IsEnd());

    curve.Update(0.5f);
    imitation.Update(0);
    // Halfway along the curve the leader is at (50, 60), since y is (3 * 80 + 3 * 80) / 8. The
    // twin keeps the offset of 7 it had at the start.
    EXPECT_THAT(twin->LocalPosition(), IsNear(Vector2(50, 67)));
    DestroyNow(leader);
    imitation.Update(0);
    EXPECT_TRUE(imitation.IsEnd());
}

}  // namespace
