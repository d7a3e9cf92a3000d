/*
 * Checks rectangles, curves and rotations by their numbers, and outlines by the pixels they leave.
 * The drawing tests place edges on half units, which are the centres of pixels, so an edge at 10.5
 * colours pixel 10. Each of them also looks at a pixel inside the outline, to rule out a filled
 * area, and checks that the outline can disappear again.
 */
#include "foundation/geometry/Bezierd.h"
#include "foundation/geometry/DrawRect.h"
#include "foundation/geometry/QuaternionUtil.h"
#include "foundation/geometry/RectView.h"
#include "foundation/geometry/Rectangle.h"
#include "tests/support/DrawingTest.h"

namespace {

TEST(Rectangle, ChecksTheAxesOfItsPlaneAndIncludesTheBorder) {
    // The corners may come in any order. A ground rectangle compares x and z and ignores the
    // height; a UI rectangle compares x and y and ignores the depth.
    const Rectangle ground({5, 0, 1}, {1, 0, 5}, false);
    const Rectangle ui({5, 0, 1}, {1, 2, 5}, true);

    EXPECT_TRUE(ground.Contains({1, 7, 5}));
    EXPECT_FALSE(ground.Contains({3, 0, 6}));
    EXPECT_TRUE(ui.Contains({5, 2, 99}));
    EXPECT_FALSE(ui.Contains({3, 7, 3}));
    EXPECT_EQ(ground.CalcVertices()[1], (Vector3{5, 0, 1}));
    // This vertex lies at z 100, whatever the depth of the two corners.
    EXPECT_EQ(ui.CalcVertices()[3], (Vector3{1, 2, 100}));
}

TEST(Bezierd, UsesChangedPoints) {
    Bezierd curve({}, {0, 1, 0}, {0, 1, 0}, {4, 0, 0});
    // The middle points are offsets from the ends: the third counts from the fourth and lies at
    // (4, 1, 0). At 0.5 the weights are 1/8, 3/8, 3/8 and 1/8, so x is 1.5 + 0.5 and y is 0.375 +
    // 0.375.
    EXPECT_EQ(curve.GetPointAtTime(0.5f), (Vector3{2, 0.75f, 0}));

    curve.p3 = {8, 0, 2};
    EXPECT_EQ(curve.GetPointAtTime(1), curve.p3);
}

TEST(QuaternionUtil, RotatesAVectorByEulerAngles) {
    Vector4 turn{0, 90, 0, 7};
    Vector3 vector = Vector3::Forward();
    // Angles in degrees go in and the quaternion comes out in the same variables. The 7 in w is no
    // input and gets overwritten.
    QuaternionUtil::Euler(turn.x, turn.y, turn.z, turn.w);
    QuaternionUtil::MultiplyV3(turn.x, turn.y, turn.z, turn.w, vector.x, vector.y, vector.z);

    EXPECT_EQ(vector, Vector3::Right());
}

using OutlineTest = DrawingTest;

TEST_F(OutlineTest, ARectViewShowsOnlyItsEdge) {
    camera->Owner().SetPosition({0, 10, 0});
    // Looking straight down, the world's x and z become the x and y of the picture.
    camera->Owner().SetEulerAngles({90, 0, 0});
    RectView view("Outline");
    view.GetMaterial()->SetColor("_Color", Color::Red());
    // The point is the upper left corner: the edges lie at x 10.5 and 30.5 and at z 40.5 and 30.5.
    view.DrawRect({10.5f, 0, 40.5f}, 20, 10);

    for (const auto& [x, y] : {std::pair(20, 40), {30, 35}, {20, 30}, {10, 35}}) EXPECT_EQ(PixelAt(x, y), kRed) << x;
    EXPECT_EQ(PixelAt(20, 35), kBlack);

    view.Destroy();
    // The outline is gone only after the next frame.
    RunFrame();
    EXPECT_EQ(PixelAt(20, 40), kBlack);
}

TEST_F(OutlineTest, AnAreaIsOutlinedInBlueForDevelopers) {
    const auto area = SceneObject::Create("Area")->AddComponent<DrawRect>();
    area->rectangle = Rectangle({10.5f, 10.5f, 0}, {40.5f, 30.5f, 0}, /*isUI=*/true);
    // Without the switch for developers nothing is drawn, although the area is set.
    EXPECT_EQ(PixelAt(10, 20), kBlack);
    Gizmo::SetShown(true);
    for (const auto& [x, y] : {std::pair(10, 20), {40, 20}, {20, 10}, {20, 30}}) EXPECT_EQ(PixelAt(x, y), kBlue) << x;
    EXPECT_EQ(PixelAt(20, 20), kBlack);
    area->rectangle.reset();
    EXPECT_EQ(PixelAt(10, 20), kBlack);
}

}  // namespace
