/*
 * Pins down the conventions of the geometric types with values that can be checked by hand: a
 * left-handed space, rotation about Z, then X, then Y, and clip space from -1 to 1. Degenerate
 * input, such as zero vectors, opposite directions or a scale of zero, must give usable results.
 * Computed vectors are mostly compared with a small tolerance, and exact results with `Identical`
 * or plain equality.
 */
#include <gmock/gmock.h>

#include "engine/maths/Bounds.h"
#include "engine/maths/Matrix4.h"
#include "engine/maths/Plane.h"
#include "engine/maths/Rect.h"

namespace {

MATCHER_P(IsNear, expected, "") {
    *result_listener << "(" << arg.x << ", " << arg.y << ", " << arg.z << ")";
    // The tolerance is an absolute distance, so it suits the small values used here.
    return Distance(arg, expected) < 0.002f;
}

TEST(Vector3, EqualityToleratesOnlyRoundingErrors) {
    EXPECT_EQ(Vector3::One(), (Vector3{1, 1, 1.000005f}));
    EXPECT_NE(Vector3::One(), (Vector3{1, 1, 1.00002f}));
    // Vectors shorter than the tolerance have no usable direction and become exactly zero.
    // `Identical` is needed because plain equality would also accept a tiny remainder.
    EXPECT_TRUE(Identical(Vector3{9e-6f, 0, 0}.Normalized(), Vector3::Zero()));
    EXPECT_EQ(MoveTowards(Vector3{}, Vector3{3, 4, 0}, 1), (Vector3{0.6f, 0.8f, 0}));
    // The distance is 5, so a step of 9 must stop at the target.
    EXPECT_EQ(MoveTowards(Vector3{}, Vector3{3, 4, 0}, 9), (Vector3{3, 4, 0}));
}

TEST(Quaternion, RotatesAboutZThenXThenYInLeftHandedSpace) {
    EXPECT_EQ(Quaternion::Euler(90, 90, 0), (Quaternion{0.5f, 0.5f, -0.5f, 0.5f}));
    EXPECT_THAT(Quaternion::Euler(0, 90, 0) * Vector3::Forward(), IsNear(Vector3::Right()));
    // Z comes first and turns right into up, then X turns up into forward. With X first, the
    // result would be up.
    EXPECT_THAT(Quaternion::Euler(90, 0, 90) * Vector3::Right(), IsNear(Vector3::Forward()));
}

TEST(Quaternion, EulerAnglesArePositive) {
    const std::pair<Vector3, Vector3> cases[] = {{{10, 20, 30}, {10, 20, 30}},
                                                 {{-10, -20, -30}, {350, 340, 330}},
                                                 {{90, 40, 10}, {90, 30, 0}},
                                                 {{-90, 40, 10}, {270, 50, 0}},
                                                 {{0, 360, 0}, {0, 0, 0}}};
    for (const auto& [given, read] : cases) EXPECT_THAT(Quaternion::Euler(given).EulerAngles(), IsNear(read));
}

TEST(Quaternion, LookRotationRestoresARotationFromItsAxes) {
    for (float x = 0; x < 360; x += 45) {
        for (float y = 0; y < 360; y += 40) {
            for (float z = 0; z < 360; z += 60) {
                const Quaternion turn = Quaternion::Euler(x, y, z);
                // The angle between the rotations is compared instead of their components, because
                // a quaternion and its negative are the same rotation. The steps of 45 degrees
                // include x = 90 and 270, where the Euler angles are ambiguous.
                ASSERT_EQ(Angle(Quaternion::LookRotation(turn * Vector3::Forward(), turn * Vector3::Up()), turn), 0);
                ASSERT_EQ(Angle(Quaternion::Euler(turn.EulerAngles()), turn), 0);
            }
        }
    }
}

TEST(Quaternion, RotationsOfDegenerateDirectionsAreValid) {
    EXPECT_EQ(Quaternion::LookRotation({}), Quaternion::Identity());
    EXPECT_THAT(Quaternion::LookRotation(Vector3::Up()) * Vector3::Forward(), IsNear(Vector3::Up()));
    // Opposite directions do not determine an axis, so only the direction after the turn is
    // checked.
    EXPECT_THAT(Quaternion::FromTo(Vector3::Right(), Vector3::Left()) * Vector3::Right(), IsNear(Vector3::Left()));
}

TEST(Quaternion, SlerpTakesTheShorterWayAtConstantSpeed) {
    // The shorter way from 340 to 100 leads through 0 and has 120 degrees; a quarter of it is 30,
    // and 340 + 30 is 10.
    const Quaternion quarter = Slerp(Quaternion::Euler(0, 340, 0), Quaternion::Euler(0, 100, 0), 0.25f);
    EXPECT_THAT(quarter.EulerAngles(), IsNear(Vector3{0, 10, 0}));
}

TEST(Matrix4, ScalesThenRotatesThenTranslates) {
    const Matrix4 placement = Matrix4::Compose({1, 2, 3}, Quaternion::Euler(0, 90, 0), {1, 1, 5});
    // Forward is stretched to (0, 0, 5), turned to (5, 0, 0) and moved to (6, 2, 3).
    EXPECT_THAT(placement.TransformPoint(Vector3::Forward()), IsNear(Vector3{6, 2, 3}));
    EXPECT_THAT(placement.Inverse().TransformPoint({6, 2, 3}), IsNear(Vector3::Forward()));
    // A scale of 0 cannot be undone, so the inverse takes the point to zero instead of producing
    // infinite values.
    EXPECT_EQ(Matrix4::Compose({1, 2, 3}, {}, {0, 1, 1}).Inverse().TransformPoint({4, 5, 6}), Vector3::Zero());
}

TEST(Matrix4, ProjectsTheViewToClipSpaceAndBack) {
    const Matrix4 perspective = Matrix4::Perspective(90, 2, 1, 10);
    // With a field of view of 90 degrees, the view at distance 1 is 1 high to each side, and the
    // aspect of 2 makes it 2 wide. The point is thus the upper right corner of the near plane.
    EXPECT_THAT(perspective.ProjectPoint({2, 1, 1}), IsNear(Vector3{1, 1, -1}));
    EXPECT_THAT(perspective.ProjectPoint({-20, 0, 10}), IsNear(Vector3{-1, 0, 1}));
    EXPECT_THAT(Matrix4::Orthographic(0, 4, 2, 4, 1, 3).ProjectPoint({4, 2, 1}), IsNear(Vector3{1, -1, -1}));

    const Matrix4 camera = perspective * Matrix4::Compose({1, 2, 3}, Quaternion::Euler(10, 20, 30), Vector3::One());
    EXPECT_THAT(camera.Inverse().ProjectPoint(camera.ProjectPoint({1, 1, 4})), IsNear(Vector3{1, 1, 4}));
}

TEST(Ray, HitsOnlyBoxesAndPlanesInFront) {
    const Bounds box{{0, 0, 5}, {2, 2, 2}};
    // The ray runs exactly along a side of the box, which counts as a hit.
    EXPECT_EQ(box.Raycast({{1, 0, 0}, Vector3::Forward()}), 4);
    EXPECT_EQ(box.Raycast({box.center, Vector3::Up()}), 0);
    EXPECT_FALSE(box.Raycast({{1.1f, 0, 0}, Vector3::Forward()}));
    EXPECT_FALSE(box.Raycast({{}, Vector3::Back()}));

    // The normal has length 7, but the distance below must still be in plain units: from y = 4 to
    // y = 1.
    const Plane floor = Plane::Through({0, 1, 0}, {0, 7, 0});
    EXPECT_EQ(floor.Raycast({{0, 4, 0}, Vector3::Down()}), 3);
    EXPECT_FALSE(floor.Raycast({{0, 4, 0}, Vector3::Up()}));
    EXPECT_FALSE(floor.Raycast({{0, 4, 0}, Vector3::Right()}));
}

TEST(Rect, AdjacentRectanglesShareNoPoint) {
    const Rect left{0, 0, 2, 2};
    const Rect right{2, 0, 2, 2};
    // The left and lower edges belong to a rectangle, the right and upper ones do not, so a point
    // on a shared edge is in one of them.
    EXPECT_FALSE(left.Contains({2, 1}));
    EXPECT_TRUE(right.Contains({2, 1}));
    EXPECT_FALSE(left.Overlaps(right));
    EXPECT_TRUE(left.Intersection(right).IsEmpty());
    EXPECT_EQ(left.Intersection({1, -1, 5, 2}), (Rect{1, 0, 1, 1}));
}

}  // namespace
