/*
 * Checks that the camera's conversions between world, viewport and screen agree with each other
 * and with what is really drawn. Every test runs once with a perspective and once with an
 * orthographic camera. The camera is moved and turned about all three axes, so that a swapped axis
 * or a wrong sign cannot cancel out.
 */
#include "engine/graphics/Camera.h"

#include "engine/platform/Screen.h"
#include "tests/support/DrawingTest.h"

namespace {

class CameraTest : public DrawingTest, public testing::WithParamInterface<bool> {
protected:
    CameraTest() : DrawingTest(96, 64) {
        camera->orthographic = GetParam();
        camera->anchoredAtCorner = false;
        camera->orthographicSize = 8;
        camera->Owner().SetPosition({-6, 9, -7});
        camera->Owner().SetEulerAngles({40, 35, 10});
    }

    static constexpr Vector3 kPoint{3, 1, -1};
};

TEST_P(CameraTest, WorldToScreenMatchesTheDrawnPosition) {
    const Ref<SpriteRenderer> patch = AddPatch({0, 0, 1, 1}, kRed);
    patch->Owner().SetRotation(camera->Owner().Rotation());
    // The patch extends one unit to the right and up from its position. Stepping back by half of
    // each puts its centre on kPoint, and the camera's rotation makes it face the view squarely.
    patch->Owner().SetPosition(kPoint - (camera->Owner().Right() + camera->Owner().Up()) / 2);

    EXPECT_TRUE(camera->MaySee({kPoint, Vector3::One()}));
    // Changed after MaySee has already used the camera, so results kept from that call would no
    // longer match the drawing.
    camera->fieldOfView /= 2;
    const Vector3 screen = camera->WorldToScreen(kPoint);

    EXPECT_EQ(PixelAt(Maths::FloorToInt(screen.x), Maths::FloorToInt(screen.y)), kRed);
    // The patch must not cover the centre of the screen, or the check above would say little about
    // the position.
    EXPECT_EQ(PixelAt(48, 32), kBlack);
}

TEST_P(CameraTest, ScreenPointsAndRaysConvertBackToWorldPositions) {
    const Vector3 screen = camera->WorldToScreen(kPoint);
    const Ray ray = camera->ScreenRay(screen.XY());

    EXPECT_LT(Distance(camera->ScreenToWorld(screen), kPoint), 1e-4f);
    // Going along the ray by the distance to kPoint arrives there only if the ray passes through
    // it and its direction has length one.
    EXPECT_LT(Distance(ray.PointAt(Distance(ray.origin, kPoint)), kPoint), 1e-4f);
    EXPECT_NEAR(camera->DistanceTo(ray.origin), camera->nearClip, 1e-4f);
}

TEST_P(CameraTest, BoxesPartlyInTheViewAreVisible) {
    const auto maySee = [&](Vector3 viewport, float size) {
        return camera->MaySee({camera->ViewportToWorld(viewport), Vector3::One() * size});
    };
    // The centre lies a tenth of the view's width beyond the right edge, but a box of side 6
    // reaches back into the view. Half a width outside, a box of side 1 does not. The last box is
    // behind the camera.
    EXPECT_TRUE(maySee({1.1f, 0.5f, 10}, 6));
    EXPECT_FALSE(maySee({1.5f, 0.5f, 10}, 1));
    EXPECT_FALSE(maySee({0.5f, 0.5f, -10}, 1));
}

TEST_P(CameraTest, ResultsAreFiniteForAScreenWithoutHeight) {
    Screen::SetNativeSize(0, 0);
    EXPECT_TRUE(std::isfinite(camera->ScreenToWorld({5, 5, 1}).Length()));
    // The camera's own position has depth zero, which a perspective division must survive. Length
    // is finite only if no component is infinite or NaN.
    EXPECT_TRUE(std::isfinite(camera->WorldToScreen(camera->Owner().Position()).Length()));
}

// Bool() supplies false and then true, so the tests ending in /0 are the perspective ones.
INSTANTIATE_TEST_SUITE_P(Orthographic, CameraTest, testing::Bool());

}  // namespace
