/*
 * Checks which points a camera sees, where its view meets a plane and that CameraView follows its
 * camera from frame to frame. The tests start from the camera of the fixture and compare positions
 * within a small tolerance.
 */
#include "core/camera/CameraTools.h"

#include "core/camera/CameraView.h"
#include "tests/support/DrawingTest.h"

namespace {

class CameraToolsTest : public DrawingTest {
protected:
    /// The camera looks straight down from a height of 10 and sees 10 units of the ground to each side.
    CameraToolsTest() {
        camera->orthographic = false;
        camera->fieldOfView = 90;
        camera->Owner().SetPosition({1, 10, 2});
        camera->Owner().SetEulerAngles({90, 0, 0});
    }
};

MATCHER(IsNear, "") { return Distance(std::get<0>(arg), std::get<1>(arg)) < 1e-3f; }

TEST_F(CameraToolsTest, APointBehindTheCameraIsOutOfView) {
    EXPECT_TRUE(CameraTools::IsInCameraView({10, 0, 2}, *camera));
    EXPECT_FALSE(CameraTools::IsInCameraView({12, 0, 2}, *camera));
    // This point lies on the axis of the camera but 10 units behind it, so a projection alone
    // would put it in the middle of the view.
    EXPECT_FALSE(CameraTools::IsInCameraView({1, 20, 2}, *camera));
}

TEST_F(CameraToolsTest, TheFirstRayWithoutAnIntersectionStopsTheCalculation) {
    camera->Owner().SetEulerAngles({});
    CameraTools::Corners corners;
    corners.fill(Vector3::One());

    EXPECT_FALSE(CameraTools::GetPlaneCorners({0, 3, 0}, {}, *camera, corners));
    // The two lower rays fall 10 units over 10 units of depth and hit at z = 12. The third rises
    // and never hits, so its corner becomes zero and the rest keep their ones.
    const CameraTools::Corners expected{{{-9, 0, 12}, {11, 0, 12}, {}, {1, 1, 1}, {1, 1, 1}}};
    EXPECT_THAT(corners, testing::Pointwise(IsNear(), expected));
}

TEST_F(CameraToolsTest, TheViewFollowsItsCamera) {
    const Ref<CameraView> view = camera->Owner().AddComponent<CameraView>();
    const CameraTools::Corners expected{{{-9, 0, -8}, {11, 0, -8}, {11, 0, 12}, {-9, 0, 12}, {1, 0, 2}}};
    RunFrame();
    EXPECT_THAT(view->Corners(), testing::Pointwise(IsNear(), expected));

    camera->Owner().SetPosition({5, 10, 2});
    RunFrame();
    EXPECT_NEAR(view->Corners().back().x, 5, 1e-3f);

    camera->Owner().SetPosition({1, 10, 2});
    RunFrame();
    EXPECT_THAT(view->Corners(), testing::Pointwise(IsNear(), expected));
}

}  // namespace
