#include <gmock/gmock.h>

#include "engine/platform/Input.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapHost.h"
#include "tests/support/map/MapTest.h"

namespace Qelt::Map {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The offline host on a large map, looking at its middle from a height of 30.
class MapCameraTest : public MapTest {
protected:
    using Action = PointerInput::Action;
    static constexpr Vector3 kMiddle{3600, 0, 3600};

    void SetUp() override {
        model.map.width = model.map.height = 7200;
        // A wall that rises away from the camera.
        model.cameraCollider = {{{2900, 0, 3000}, {3100, 0, 3000}, {3000, 80, 3160}}, {0, 1, 2}};
        ShipAssets();
        SceneObject::Create("Host")->AddComponent<MapOffline>();
        RunFrames(2);
        LookAt(kMiddle, 30);
    }

    void LookAt(Vector3 point, float height) {
        MapCameraMgr::MoveCameraToTargetInstantly(
            MapMgr::CalculateCameraPositionFromLookAtPosition(point.x, point.z, height), {});
        RunFrames(2);
    }

    void Finger(Action action, Vector2 point, int finger = 0) {
        Input::Post(PointerInput{action, point, finger});
        RunFrame();
    }

    void Tap(Vector2 point) {
        Finger(Action::Press, point);
        Finger(Action::Release, point);
    }

    /// Leaves the finger down.
    void Pull(Vector2 from, Vector2 step, int steps) {
        Finger(Action::Press, from);
        for (int done = 1; done <= steps; ++done) Finger(Action::Move, from + step * done);
    }

    void TurnWheel(float notches) {
        Input::Post(PointerInput{Action::Move, {360, 640}});
        Input::Post(WheelInput{{0, notches}});
        RunFrames(2 * std::abs(notches) + 3);
    }

    static Vector3 Ground(Vector2 point) { return MapMgr::ConvertScreenPositionToWorldPosition(point); }
    static float Height() { return TheMap().GetCameraHeight(); }
    static float Away(Vector3 point) { return Distance(MapMgr::GetLookAtPosition(), point); }
    static bool IsAnnounced() {
        return MapCameraMgr::isMovingToTarget || !MapCameraMgr::clampBorder || MapMgr::disableLODFlicker();
    }
};

TEST_F(MapCameraTest, TheGroundStaysUnderTheFingerHoweverSlowlyItMoves) {
    for (const Vector2 step : {Vector2{9, -6}, Vector2{0.5f, 0.5f}}) {
        const Vector3 held = Ground({300, 700});
        Pull({300, 700}, step, 40);
        RunSeconds(0.3);
        const Vector2 finger = Vector2{300, 700} + step * 40;
        EXPECT_LT(Distance(Ground(finger), held), Distance(Ground(finger), Ground(finger + Vector2{0, 4})));
        Finger(Action::Release, finger);
        RunSeconds(3);
    }
}

TEST_F(MapCameraTest, JitterMovesNothingAndAFlickGlidesUntilItEndsOrIsCaught) {
    const Vector3 before = MapMgr::GetLookAtPosition();
    Finger(Action::Press, {300, 700});
    for (int shake = 0; shake < 20; ++shake) Finger(Action::Move, {300 + shake % 2 * 1.5f, 700});
    Finger(Action::Release, {300, 700});
    EXPECT_EQ(Away(before), 0);

    for (const bool isCaught : {false, true}) {
        Pull({600, 700}, {-40, 0}, 5);
        Finger(Action::Release, {400, 700});
        const Vector3 letGo = MapMgr::GetLookAtPosition();
        if (isCaught) Finger(Action::Press, {100, 100});
        RunSeconds(2.5);
        const Vector3 rest = MapMgr::GetLookAtPosition();
        EXPECT_EQ(rest.x > letGo.x + 2, !isCaught);
        RunSeconds(1);
        EXPECT_EQ(Away(rest), 0);
    }
}

TEST_F(MapCameraTest, TheWheelLosesNoNotchAndStopsAtBothHeights) {
    for (int notch = 0; notch < 6; ++notch) TurnWheel(-1);
    const float oneByOne = Height();
    EXPECT_NEAR(oneByOne, 30 * std::pow(1.08f, 6), 0.2f);
    LookAt(kMiddle, 30);
    TurnWheel(-6);
    EXPECT_NEAR(Height(), oneByOne, 0.05f);
    EXPECT_LT(Away(kMiddle), 0.1f);

    TurnWheel(-90);
    EXPECT_NEAR(Height(), 6000, 1);
    TurnWheel(110);
    EXPECT_NEAR(Height(), 15, 0.01f);
}

TEST_F(MapCameraTest, TwoFingersPinchOrPan) {
    const auto moveBoth = [&](Vector2 left, Vector2 right) {
        Finger(Action::Press, {160, 640});
        Finger(Action::Press, {560, 640}, 1);
        for (int step = 1; step <= 20; ++step) {
            Input::Post(PointerInput{Action::Move, Vector2{160, 640} + left * step, 0});
            Finger(Action::Move, Vector2{560, 640} + right * step, 1);
        }
        Input::Post(PointerInput{Action::Release, Vector2{160, 640} + left * 20, 0});
        Finger(Action::Release, Vector2{560, 640} + right * 20, 1);
        RunFrames(2);
    };
    moveBoth({5, 0}, {-5, 0});
    EXPECT_NEAR(Height(), 60, 6);
    const float height = Height();
    moveBoth({5, 0}, {5, 0});
    EXPECT_NEAR(Height(), height, 0.01f);
    EXPECT_LT(MapMgr::GetLookAtPosition().x, kMiddle.x - 2);
}

TEST_F(MapCameraTest, FingersThatRestOrCreepStillPinch) {
    const auto restThenMove = [&](float left, float right, int steps) {
        LookAt(kMiddle, 30);
        Finger(Action::Press, {160, 640});
        Finger(Action::Press, {560, 640}, 1);
        RunFrames(5);
        for (int step = 1; step <= steps; ++step) {
            Input::Post(PointerInput{Action::Move, {160 + left * step, 640}, 0});
            Finger(Action::Move, {560 + right * step, 640}, 1);
        }
        Input::Post(PointerInput{Action::Release, {160 + left * steps, 640}, 0});
        Finger(Action::Release, {560 + right * steps, 640}, 1);
        RunFrames(2);
        return Height();
    };
    EXPECT_NEAR(restThenMove(0, -10, 20), 60, 6) << "one finger stays where it is";
    EXPECT_NEAR(restThenMove(1, -1, 100), 60, 6) << "both move by less than jitter";
}

TEST_F(MapCameraTest, EveryKindOfMoveArrivesOnceAlsoInNoTime) {
    for (const float seconds : {0.3f, 0.f}) {
        int arrivals = 0;
        const auto arrive = [&] { ++arrivals; };
        const std::function<void()> moves[] = {
            [&] { MapCameraMgr::MoveCameraToTarget(3500, 3300, "world_min", seconds, seconds, arrive, false, false); },
            [&] { MapCameraMgr::MoveCameraToTargetRev(3500, 3300, "world_min", seconds, seconds, arrive); },
            [&] {
                MapCameraMgr::MoveCameraStraightToTarget(3500, 3300, "world_min", seconds, seconds, arrive, false);
            }};
        for (const auto& move : moves) {
            LookAt(kMiddle, 200);
            arrivals = 0;
            move();
            RunSeconds(1);
            EXPECT_EQ(arrivals, 1);
            EXPECT_LT(Away({3500, 0, 3300}), 0.1f);
            EXPECT_NEAR(Height(), 30, 0.1f);
            EXPECT_FALSE(IsAnnounced());
        }
    }
}

TEST_F(MapCameraTest, AMoveThatAJumpEndsPutsItsSwitchesBackAndTellsNobody) {
    bool hasArrived = false;
    MapCameraMgr::MoveCameraToTarget(
        1000, 1000, 2, [&] { hasArrived = true; }, false, /*clampToBorder=*/false);
    RunFrames(5);
    EXPECT_TRUE(IsAnnounced());
    LookAt(kMiddle, 30);
    RunSeconds(3);
    EXPECT_FALSE(IsAnnounced() || hasArrived);
    EXPECT_LT(Away(kMiddle), 0.1f);
}

TEST_F(MapCameraTest, ItRisesWhenAFingerTakesTheViewOutAndGoesWhereACommandWantsIt) {
    MapCameraMgr::EnableChangeCameraHeight(kMiddle, /*startDistance=*/1, /*highestCameraHeight=*/60,
                                           /*xzDistanceAndHeightRatio=*/2, /*cameraRisingSpeed=*/20);
    Pull({360, 900}, {0, -15}, 20);
    RunSeconds(1);
    Finger(Action::Release, {360, 600});
    const float risen = Height();
    EXPECT_GT(risen, 35);
    MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/20, /*targetAngle=*/45, 0.3f, {});
    RunSeconds(1);
    EXPECT_NEAR(Height(), 20, 0.01f);
    MapCameraMgr::MoveCameraToTarget(3700, 3700, /*duration=*/0.3f, {}, /*forceMoving=*/false, /*clampToBorder=*/true);
    RunSeconds(1);
    EXPECT_NEAR(Height(), 20, 0.01f);

    LookAt(kMiddle, 100);
    TurnWheel(60);
    EXPECT_NEAR(Height(), 60, 0.01f) << "the least height outside";
}

TEST_F(MapCameraTest, ItFollowsATargetUntilTheFingerTakesOver) {
    MapCameraMgr::StartFollowTarget(3620, 3600, 0.5f);
    RunSeconds(0.25);
    EXPECT_NEAR(Away(kMiddle), 10, 1);
    RunSeconds(0.3);
    MapCameraMgr::UpdateFollowTarget(3650, 3640);
    RunFrame();
    EXPECT_LT(Away({3650, 0, 3640}), 0.01f);
    Pull({300, 700}, {9, 0}, 3);
    EXPECT_FALSE(MapCameraMgr::IsFollowing());
}

TEST_F(MapCameraTest, ItKeepsToTheMapClimbsOverItsColliderAndShakesInPlace) {
    LookAt({-500, 0, 3600}, 200);
    EXPECT_GE(MapMgr::GetLookAtPosition().x, 0);

    LookAt({3000, 0, 2980}, 20);
    for (int pull = 0; pull < 12; ++pull) {
        Pull({360, 900}, {0, -25}, 20);
        RunSeconds(0.3);
        Finger(Action::Release, {360, 400});
    }
    EXPECT_GT(Height(), 40);

    LookAt(kMiddle, 30);
    const SceneObject& eye = MapMgr::MapCamera()->Owner();
    MapCameraMgr::Shake(0.5f, 0.5f, 200);
    RunFrames(5);
    EXPECT_NE(eye.LocalPosition(), Vector3::Zero());
    RunSeconds(1);
    EXPECT_EQ(eye.LocalPosition(), Vector3::Zero());
    EXPECT_LT(Away(kMiddle), 0.1f);
}

TEST_F(MapCameraTest, AShakeOfNoTimePutsAShakenCameraBack) {
    MapCameraMgr::Shake(0.5f, 0.5f, 200);
    RunFrames(5);
    MapCameraMgr::Shake(0, 0.5f, 200);
    RunFrames(3);
    EXPECT_EQ(MapMgr::MapCamera()->Owner().LocalPosition(), Vector3::Zero());
}

TEST_F(MapCameraTest, EachGestureIsToldFromTheOthers) {
    std::vector<GestureType> heard;
    const GestureManager::Listener note = [&](Gesture& gesture) {
        if (gesture.state == GestureState::Starting) heard.push_back(gesture.type());
    };
    for (const GestureType type : {GestureType::kOneFingerTap, GestureType::LongTap, GestureType::DoubleClick})
        GestureManager::RegisterGestureListener(type, note);
    const auto afterAPause = [&] {
        RunSeconds(1);
        return std::exchange(heard, {});
    };

    Tap({300, 700});
    RunFrames(2);
    Finger(Action::Press, {305, 700});
    EXPECT_THAT(heard, ElementsAre(GestureType::kOneFingerTap, GestureType::DoubleClick));
    Finger(Action::Release, {305, 700});
    afterAPause();

    Finger(Action::Press, {300, 700});
    EXPECT_THAT(afterAPause(), ElementsAre(GestureType::LongTap));
    Finger(Action::Release, {300, 700});
    afterAPause();

    Pull({300, 700}, {40, 0}, 4);
    Finger(Action::Release, {460, 700});
    TurnWheel(3);
    EXPECT_THAT(afterAPause(), IsEmpty());
}

TEST_F(MapCameraTest, BadSettingsAreSkippedAndTheLensIsMixedBetweenTheOthers) {
    MapCameraSetting setting;
    setting.Read("[", 45);
    EXPECT_EQ(setting.GetFOVAtHeight(100), MapMgr::MapCamera()->fieldOfView);
    setting.Read(
        R"({"camera_heights": [{"name": "a", "height": "10", "fov": "20"}, {"name": "b", "height": "NaN", "fov": "20"},
        7, {"name": "c", "height": "50", "fov": "0"}, {"name": "d", "height": "110", "fov": "40"}]})",
        45);
    EXPECT_EQ(log.Errors().size(), 4);
    EXPECT_EQ(setting.GetFOVAtHeight(60), 30);
    const auto lens = setting.GetDistFovByDxf(setting.GetCameraDXFFromHeight(60));
    EXPECT_NEAR(lens.value().fov, 30, 0.01f);
}

}  // namespace
}  // namespace Qelt::Map
