/*
 * These tests control the map camera through posted touches, wheel turns and keys, and through the
 * commands of MapCameraMgr, and then check the point it looks at and its height. Input takes
 * effect when frames run, so the helpers post an event and run frames before anything is read.
 * Time is simulated by RunFrames and RunSeconds, which also let smoothing, flicks and timed moves
 * come to an end. The state of the camera carries over between the steps of a test, and LookAt
 * puts it back to a known place.
 */
#include <gmock/gmock.h>

#include "engine/platform/Input.h"
#include "engine/ui/canvas/Canvas.h"
#include "map/camera/MapCameraMgr.h"
#include "map/hosts/MapHost.h"
#include "tests/support/map/MapTest.h"
#include "ui/root/QeltUIMaskLayer.h"

namespace Qelt::Map {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// The offline host on a large map. The camera looks at the map's centre from a height of 30.
class MapCameraTest : public MapTest {
protected:
    using Action = PointerInput::Action;
    static constexpr Vector3 kMiddle{3600, 0, 3600};

    // The model is completed and shipped before the host is created, since the host loads the map
    // in the frames that follow.
    void SetUp() override {
        model.map.width = model.map.height = 7200;
        // A wall that is higher further away from the camera.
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

    // Runs a frame for each event, so consecutive movements arrive one by one. To move two fingers
    // in the same frame, tests post the first event directly and use this for the second.
    void Finger(Action action, Vector2 point, int finger = 0) {
        Input::Post(PointerInput{action, point, finger});
        RunFrame();
    }

    void Tap(Vector2 point) {
        Finger(Action::Press, point);
        Finger(Action::Release, point);
    }

    /// Does not lift the finger.
    void DragWithoutRelease(Vector2 from, Vector2 step, int steps) {
        // The positions are computed from the start and not added up. From x = 600 with steps of
        // -40, five steps end at 400, which is where a test has to release the finger.
        Finger(Action::Press, from);
        for (int done = 1; done <= steps; ++done) Finger(Action::Move, from + step * done);
    }

    void TurnWheel(float notches) {
        Input::Post(PointerInput{Action::Move, {360, 640}});
        Input::Post(WheelInput{{0, notches}});
        // The wheel is worked off over several frames, so the wait grows with the number of
        // notches: six notches get 15 frames. Negative notches raise the camera.
        RunFrames(2 * std::abs(notches) + 3);
    }

    /// Adds a panel in the centre of the screen, from y = 440 to 840. It blocks drags.
    Ref<UI::QeltUIMaskLayer> ShowPanel() {
        const Ref<SceneObject> panel = SceneObject::Create("Panel", SceneObject::Create("Canvas"));
        panel->Parent()->AddComponent<Canvas>();
        const Ref<UI::QeltUIMaskLayer> mask = panel->AddComponent<UI::QeltUIMaskLayer>();
        mask->BlockDrag = true;
        RunFrame();
        panel->GetComponent<UiRect>()->SetAnchors(Anchors::At({0.5f, 0.5f}));
        panel->GetComponent<UiRect>()->SetSizeDifference({720, 400});
        return mask;
    }

    static Vector3 Ground(Vector2 point) { return MapMgr::ConvertScreenPositionToWorldPosition(point); }
    static float Height() { return TheMap().GetCameraHeight(); }
    static float Away(Vector3 point) { return Distance(MapMgr::GetLookAtPosition(), point); }
    // A move changes the border and flicker settings while it runs. The test for them also finds a
    // move that has ended without restoring them.
    static bool IsMoveRunning() {
        return MapCameraMgr::isMovingToTarget || !MapCameraMgr::clampBorder || MapMgr::disableLODFlicker();
    }
};

TEST_F(MapCameraTest, TheGroundFollowsTheFingerAtAnySpeed) {
    // The second step is so small that each movement alone is below the jitter limit. The
    // movements must still add up.
    for (const Vector2 step : {Vector2{9, -6}, Vector2{0.5f, 0.5f}}) {
        const Vector3 held = Ground({300, 700});
        DragWithoutRelease({300, 700}, step, 40);
        RunSeconds(0.3);
        const Vector2 finger = Vector2{300, 700} + step * 40;
        // The allowed error is the ground distance that four pixels cover at this point, so it
        // adapts to the perspective.
        EXPECT_LT(Distance(Ground(finger), held), Distance(Ground(finger), Ground(finger + Vector2{0, 4})));
        Finger(Action::Release, finger);
        // Lets the camera come to rest after the release, so that a remaining flick does not
        // disturb the next round.
        RunSeconds(3);
    }
}

TEST_F(MapCameraTest, JitterIsIgnoredAndAfterAFlickTheCameraMovesOnUntilItStopsOrIsTouched) {
    const Vector3 before = MapMgr::GetLookAtPosition();
    Finger(Action::Press, {300, 700});
    // The finger alternates between x = 300 and 301.5, and the camera must not move at all.
    for (int shake = 0; shake < 20; ++shake) Finger(Action::Move, {300 + shake % 2 * 1.5f, 700});
    Finger(Action::Release, {300, 700});
    EXPECT_EQ(Away(before), 0);

    for (const bool isCaught : {false, true}) {
        DragWithoutRelease({600, 700}, {-40, 0}, 5);
        Finger(Action::Release, {400, 700});
        const Vector3 letGo = MapMgr::GetLookAtPosition();
        if (isCaught) Finger(Action::Press, {100, 100});
        RunSeconds(2.5);
        const Vector3 rest = MapMgr::GetLookAtPosition();
        // The finger goes left, so the camera moves towards greater x. Without a touch it must
        // travel more than 2 units after the release, and with one it must stop.
        EXPECT_EQ(rest.x > letGo.x + 2, !isCaught);
        RunSeconds(1);
        EXPECT_EQ(Away(rest), 0);
    }
}

TEST_F(MapCameraTest, AFlickMayEndWithASmallMovementButNotWithAPause) {
    for (const int restingFrames : {0, 5}) {
        DragWithoutRelease({600, 700}, {-40, 0}, 5);
        // The last movement is a single pixel. It must not cancel the speed of the drag before it,
        // while five frames of rest must.
        Finger(Action::Move, {399, 700});
        RunFrames(restingFrames);
        Finger(Action::Release, {399, 700});
        const Vector3 letGo = MapMgr::GetLookAtPosition();
        RunSeconds(3);
        EXPECT_EQ(Away(letGo) > 2, restingFrames == 0);
    }
}

TEST_F(MapCameraTest, ADragNearTheHorizonMovesTheCameraByALimitedDistance) {
    // The minimum is lowered first, because the usual 15 would not allow the height of 4.36. With
    // an angle of 5 degrees the view is nearly level, and a few pixels near the horizon span a
    // huge distance on the ground.
    MapCameraMgr::currentMinimumHeight = 4;
    MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/4.36f, /*targetAngle=*/5, 0.3f, {});
    RunSeconds(1);
    const Vector3 before = MapMgr::GetLookAtPosition();
    for (const float y : {700, 780, 860, 1100}) {
        DragWithoutRelease({360, y}, {3, -10}, 10);
        RunSeconds(1);
        Finger(Action::Release, {390, y - 100});
        // `before` is taken once, so the limit of 300 applies to all drags and wheel turns
        // together.
        EXPECT_LT(Away(before), 300) << y;
        TurnWheel(1);
        EXPECT_LT(Away(before), 300) << y;
    }
}

// Sends a NaN through each entry point that takes a number. A single one that got through would
// spread into the camera's position and make every later calculation NaN too.
TEST_F(MapCameraTest, PositionsThatAreNotFiniteAreIgnored) {
    constexpr float kNoNumber = std::numeric_limits<float>::quiet_NaN();
    MapMgr::SetLookAtPosition(kNoNumber, 3600, 30);
    MapMgr::SetLookAtPosition(3600, 3600, kNoNumber);
    MapMgr::SetZoom(kNoNumber);
    MapMgr::SetMinimumCameraHeight(kNoNumber);
    MapCameraMgr::MoveCameraToTarget(kNoNumber, 3600, /*duration=*/0.1f, {}, false, false);
    MapCameraMgr::Shake(/*duration=*/0.1f, kNoNumber, /*speed=*/200);
    MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/30, kNoNumber, /*duration=*/0.1f, {});
    RunSeconds(0.5);
    EXPECT_EQ(Away(kMiddle), 0);
    // The camera is a child of the root, so equal positions mean that the shake has left no
    // offset.
    EXPECT_EQ(MapCameraMgr::MapCamera()->Owner().Position(), MapCameraMgr::MapCameraRoot()->Position());
    ASSERT_TRUE(MapMgr::LoadMap(model, kNoNumber, 3600));
    // Valid commands must still work after a map was loaded with an invalid start. Three notches
    // from 30 give 30 * 1.08^3 = 37.8.
    MapMgr::SetLookAtPosition(3000, 3000, 30);
    EXPECT_EQ(Away({3000, 0, 3000}), 0);
    TurnWheel(-3);
    EXPECT_GT(Height(), 35);
}

TEST_F(MapCameraTest, NoWheelNotchIsLostAndTheWheelStopsAtBothLimits) {
    ASSERT_TRUE(MapMgr::LoadMap(MapHost::kMapFile, kMiddle.x, kMiddle.z));
    for (int notch = 0; notch < 6; ++notch) TurnWheel(-1);
    const float oneByOne = Height();
    // One notch changes the height by 8 percent, so six of them lead from 30 to about 47.6. Turned
    // all at once, they must give the same height.
    EXPECT_NEAR(oneByOne, 30 * std::pow(1.08f, 6), 0.2f);
    LookAt(kMiddle, 30);
    TurnWheel(-6);
    EXPECT_NEAR(Height(), oneByOne, 0.05f);
    // The pointer is at the centre of the screen, so zooming must keep the point that the camera
    // looks at.
    EXPECT_LT(Away(kMiddle), 0.1f);

    // Ninety notches would multiply the height by about 1000, and 110 back would divide it by more
    // than 4000. Both go far beyond the limits of 6000 and 15.
    TurnWheel(-90);
    EXPECT_NEAR(Height(), 6000, 1);
    TurnWheel(110);
    EXPECT_NEAR(Height(), 15, 0.01f);

    Finger(Action::Press, {360, 640});
    TurnWheel(-5);
    Finger(Action::Release, {360, 640});
    RunFrames(20);
    EXPECT_NEAR(Height(), 15, 0.01f) << "notches during a touch are discarded";
}

TEST_F(MapCameraTest, TwoFingersPinchOrPan) {
    const auto moveBoth = [&](Vector2 left, Vector2 right) {
        Finger(Action::Press, {160, 640});
        Finger(Action::Press, {560, 640}, 1);
        for (int step = 1; step <= 20; ++step) {
            // This event is posted without a frame, so both fingers move in the same frame.
            // Otherwise their distance would change during a pan, which would then count as a
            // pinch.
            Input::Post(PointerInput{Action::Move, Vector2{160, 640} + left * step, 0});
            Finger(Action::Move, Vector2{560, 640} + right * step, 1);
        }
        Input::Post(PointerInput{Action::Release, Vector2{160, 640} + left * 20, 0});
        Finger(Action::Release, Vector2{560, 640} + right * 20, 1);
        RunFrames(2);
    };
    // The fingers approach each other from 400 to 200 pixels, and half the distance doubles the
    // height from 30 to 60. In the pan below, both move by 100 pixels and the distance stays the
    // same.
    moveBoth({5, 0}, {-5, 0});
    EXPECT_NEAR(Height(), 60, 6);
    const float height = Height();
    moveBoth({5, 0}, {5, 0});
    EXPECT_NEAR(Height(), height, 0.01f);
    EXPECT_LT(MapMgr::GetLookAtPosition().x, kMiddle.x - 2);
}

TEST_F(MapCameraTest, RestingAndSlowFingersStillPinch) {
    const auto restThenMove = [&](float left, float right, int steps) {
        LookAt(kMiddle, 30);
        Finger(Action::Press, {160, 640});
        Finger(Action::Press, {560, 640}, 1);
        // The fingers rest before they move, so the gesture has to be recognised from the later
        // movement.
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
    // Both calls halve the distance from 400 to 200: one with a single finger moving by 200
    // pixels, the other with both moving by 100 in steps of one pixel.
    EXPECT_NEAR(restThenMove(0, -10, 20), 60, 6) << "one finger does not move";
    EXPECT_NEAR(restThenMove(1, -1, 100), 60, 6) << "each movement is smaller than the jitter limit";
}

TEST_F(MapCameraTest, EveryKindOfMoveCallsBackOnceEvenWithoutADuration) {
    // With a duration of 0 there is no time to interpolate over, yet the target and the callback
    // must be reached in the same way.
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
            // Each kind of move is counted on its own, so one callback too many cannot hide one
            // that is missing elsewhere.
            arrivals = 0;
            move();
            RunSeconds(1);
            EXPECT_EQ(arrivals, 1);
            EXPECT_LT(Away({3500, 0, 3300}), 0.1f);
            // The level "world_min" stands for a height of 30 here.
            EXPECT_NEAR(Height(), 30, 0.1f);
            EXPECT_FALSE(IsMoveRunning());
        }
    }
}

TEST_F(MapCameraTest, AMoveReachesItsTargetEvenIfItsCallbackThrows) {
    // The exception must not leave the camera short of the target or stop the frames.
    MapCameraMgr::MoveCameraToTarget(
        3500, 3300, "world_min", 0, 0, [] { throw std::runtime_error("faulty"); }, false, false);
    RunFrames(2);
    EXPECT_LT(Away({3500, 0, 3300}), 0.1f);
}

TEST_F(MapCameraTest, ACommandReachesItsTargetOverMountainsAndFromTheMaximumHeight) {
    // The collider rises from 0 at z = 3000 to 80 at z = 3160, so it is 40 high here. The commands
    // ask for 20 and 30, which is lower, and must not be lifted by it.
    const Vector3 inTheMountain{3000, 0, 3080};
    const auto isAt = [](Vector3 place, float height) {
        return Away(place) < 0.1f && std::abs(Height() - height) < 0.1f;
    };
    LookAt(kMiddle, 6000);
    // Starts from 6000, where the camera is held back most by the border. A jump must apply the
    // target's height and not the limits of the old one.
    LookAt(inTheMountain, 20);
    EXPECT_TRUE(isAt(inTheMountain, 20));
    LookAt(kMiddle, 15);
    EXPECT_TRUE(isAt(kMiddle, 15));

    for (const bool clampToBorder : {false, true}) {
        for (const Vector3 place : {inTheMountain, Vector3{1000, 0, 1500}}) {
            LookAt(kMiddle, 6000);
            MapCameraMgr::MoveCameraToTarget(place.x, place.z, "world_min", 0.3f, 0.3f, {}, false, clampToBorder);
            RunSeconds(1);
            EXPECT_TRUE(isAt(place, 30)) << MapMgr::GetLookAtPosition().x << " " << clampToBorder;
        }
    }
}

TEST_F(MapCameraTest, ACommandMayCrossTheBorderAndADragReturnsWithoutAJump) {
    LookAt(kMiddle, 200);
    // At the maximum height the view reaches beyond the map. Without clamping, the command may
    // still put its centre on the middle of the map.
    MapCameraMgr::MoveCameraToTarget(3600, 3600, "max", 0.3f, 0.3f, {}, false, /*clampToBorder=*/false);
    RunSeconds(1);
    EXPECT_LT(Away(kMiddle), 1);
    const Vector3 held = Ground({360, 700});
    DragWithoutRelease({360, 700}, {0, 5}, 10);
    // A drag clamps to the border again, but the camera must not leap back inside with the first
    // movement. The ground may slip by less than 20 units under the finger.
    EXPECT_LT(Distance(Ground({360, 750}), held), 20);
    DragWithoutRelease({360, 700}, {0, -5}, 10);
    EXPECT_GT(Away(kMiddle), 100) << "the camera must not move further outside";
}

TEST_F(MapCameraTest, UnloadingTheMapStopsAllCameraMoves) {
    bool hasArrived = false;
    const auto arrive = [&] { hasArrived = true; };
    const std::function<void()> moves[] = {
        [&] { MapCameraMgr::MoveCameraToTarget(1000, 1000, /*duration=*/1, arrive, false, /*clampToBorder=*/false); },
        [&] { MapCameraMgr::StartFollowTarget(1000, 1000, /*catchDuration=*/1); },
        [&] { MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/20, /*targetAngle=*/45, 0.3f, arrive); },
        [&] {
            MapCameraMgr::EnableChangeCameraHeight(kMiddle, 1, /*highestCameraHeight=*/60, 2, 20);
            MapCameraMgr::SetCameraHeightChangeTargetHeight(60);
        }};
    // Each kind of move is interrupted after three frames by unloading. Two seconds on the new map
    // are longer than any of the durations, so a surviving move would show itself by a changed
    // place or height, or by its callback.
    for (const auto& move : moves) {
        move();
        RunFrames(3);
        MapMgr::UnloadMap();
        ASSERT_TRUE(MapMgr::LoadMap(model, 3000, 2000));
        const float height = Height();
        RunSeconds(2);
        EXPECT_LT(Away({3000, 0, 2000}), 0.1f);
        EXPECT_EQ(Height(), height);
        EXPECT_FALSE(hasArrived || IsMoveRunning());
    }

    // Here the move's own callback replaces the map. The move must not write its old target over
    // the new map's start position afterwards.
    const auto loadAnother = [&] { hasArrived = MapMgr::LoadMap(model, 3000, 2000); };
    MapCameraMgr::MoveCameraToTarget(1000, 1000, /*duration=*/0.1f, loadAnother, false, /*clampToBorder=*/false);
    RunSeconds(0.5);
    EXPECT_TRUE(hasArrived);
    EXPECT_LT(Away({3000, 0, 2000}), 0.1f);
}

TEST_F(MapCameraTest, TheTiltKeyRestoresTheMinimumHeightEvenIfTheMapIsUnloaded) {
    // The key is pressed twice, and the map is unloaded a tenth of a second after the second
    // press, so the tilt has little time to finish its work.
    for (const float seconds : {1.0f, 0.1f}) {
        Input::Post(KeyInput{Key::C});
        Input::Post(KeyInput{Key::C, /*pressed=*/false});
        RunSeconds(seconds);
    }
    MapMgr::UnloadMap();
    RunFrame();
    EXPECT_EQ(MapCameraMgr::currentMinimumHeight, 15);
}

TEST_F(MapCameraTest, TouchesThatBeginOnAPanelAreIgnored) {
    ShowPanel();
    const Vector3 before = MapMgr::GetLookAtPosition();
    const auto moveBoth = [&] {
        for (int step = 1; step <= 10; ++step) {
            Finger(Action::Move, {160 + 10.f * step, 640});
            Finger(Action::Move, {560 - 10.f * step, 640}, 1);
        }
    };
    // Both fingers go down at y = 640, which is on the panel. Their later pinch would otherwise
    // double the height or more.
    Finger(Action::Press, {160, 640});
    Finger(Action::Press, {560, 640}, 1);
    moveBoth();
    Finger(Action::Release, {260, 640});
    EXPECT_NEAR(Height(), 30, 0.01f);

    // The first finger has been lifted and now taps outside the panel while the second one still
    // rests on it. The movements that follow must not turn into a pinch.
    Finger(Action::Press, {160, 200});
    Finger(Action::Release, {160, 200});
    moveBoth();
    EXPECT_EQ(Away(before), 0) << "the other finger is still on the panel";
    // A new drag outside the panel works, even though the second finger has not been lifted.
    DragWithoutRelease({160, 200}, {10, 0}, 5);
    EXPECT_GT(Away(before), 0.5f);
}

TEST_F(MapCameraTest, AMaskCanBlockTouchesByPosition) {
    const Ref<UI::QeltUIMaskLayer> panel = ShowPanel();
    panel->JudgePostionClick = [](Vector2 point) { return point.x < 360; };
    int taps = 0;
    // A gesture reports several states, so counting just the start gives one per tap.
    MapCameraMgr::RegisterTapGestureCallback([&](Gesture& tap) { taps += tap.state == GestureState::Starting; });
    for (const float x : {500, 200, 500, 200}) {
        Tap({x, 640});
        RunFrames(3);
    }
    EXPECT_EQ(taps, 2);
}

TEST_F(MapCameraTest, AMoveThatIsStoppedByAJumpRestoresItsSettingsWithoutACallback) {
    bool hasArrived = false;
    MapCameraMgr::MoveCameraToTarget(
        1000, 1000, 2, [&] { hasArrived = true; }, false, /*clampToBorder=*/false);
    RunFrames(5);
    // Confirms that the move has begun, so that the checks below are not true merely because
    // nothing ever ran.
    EXPECT_TRUE(IsMoveRunning());
    LookAt(kMiddle, 30);
    // Three seconds are longer than the move's two, so a callback that was still pending would
    // have come by now.
    RunSeconds(3);
    EXPECT_FALSE(IsMoveRunning() || hasArrived);
    EXPECT_LT(Away(kMiddle), 0.1f);
}

TEST_F(MapCameraTest, TheCameraRisesWhenADragLeavesTheCentreButNotDuringACommand) {
    MapCameraMgr::EnableChangeCameraHeight(kMiddle, /*startDistance=*/1, /*highestCameraHeight=*/60,
                                           /*xzDistanceAndHeightRatio=*/2, /*cameraRisingSpeed=*/20);
    // The drag covers 300 pixels and takes the camera far enough from the centre for its height to
    // rise.
    DragWithoutRelease({360, 900}, {0, -15}, 20);
    RunSeconds(1);
    Finger(Action::Release, {360, 600});
    const float risen = Height();
    EXPECT_GT(risen, 35);
    // A command has priority: the camera stays at 20 during the zoom and during the move to a
    // place far from the centre, where a drag would raise it.
    MapCameraMgr::StartCurveZoom(0, /*targetHeight=*/20, /*targetAngle=*/45, 0.3f, {});
    RunSeconds(1);
    EXPECT_NEAR(Height(), 20, 0.01f);
    MapCameraMgr::MoveCameraToTarget(3700, 3700, /*duration=*/0.3f, {}, /*forceMoving=*/false, /*clampToBorder=*/true);
    RunSeconds(1);
    EXPECT_NEAR(Height(), 20, 0.01f);

    LookAt(kMiddle, 100);
    // Sixty notches would lower the camera from 100 to about 1, so it is the limit that stops it
    // at 60.
    TurnWheel(60);
    EXPECT_NEAR(Height(), 60, 0.01f) << "the minimum height outside the centre";
}

TEST_F(MapCameraTest, TheCameraFollowsATargetUntilTheNextDrag) {
    MapCameraMgr::StartFollowTarget(3620, 3600, 0.5f);
    RunSeconds(0.25);
    // The target is 20 away and half of the catch time has passed, so about half of the distance
    // remains covered.
    EXPECT_NEAR(Away(kMiddle), 10, 1);
    RunSeconds(0.3);
    // The target has been caught by now, so the camera takes over a new position in the next frame
    // without another delay.
    MapCameraMgr::UpdateFollowTarget(3650, 3640);
    RunFrame();
    EXPECT_LT(Away({3650, 0, 3640}), 0.01f);
    DragWithoutRelease({300, 700}, {9, 0}, 3);
    EXPECT_FALSE(MapCameraMgr::IsFollowing());
}

TEST_F(MapCameraTest, TheCameraStaysOnTheMapRisesOverTheColliderAndReturnsAfterAShake) {
    LookAt({-500, 0, 3600}, 200);
    EXPECT_GE(MapMgr::GetLookAtPosition().x, 0);

    // The camera starts just in front of the collider, and the pulls take it across. Nothing else
    // changes the height, so rising from 20 to above 40 comes from the collider.
    LookAt({3000, 0, 2980}, 20);
    for (int pull = 0; pull < 12; ++pull) {
        DragWithoutRelease({360, 900}, {0, -25}, 20);
        RunSeconds(0.3);
        Finger(Action::Release, {360, 400});
    }
    EXPECT_GT(Height(), 40);

    LookAt(kMiddle, 30);
    const SceneObject& eye = MapMgr::MapCamera()->Owner();
    MapCameraMgr::Shake(0.5f, 0.5f, 200);
    RunFrames(5);
    // A shake moves the camera relative to its root. The root keeps the real position, so the
    // offset must be exactly zero at the end.
    EXPECT_NE(eye.LocalPosition(), Vector3::Zero());
    RunSeconds(1);
    EXPECT_EQ(eye.LocalPosition(), Vector3::Zero());
    EXPECT_LT(Away(kMiddle), 0.1f);
}

TEST_F(MapCameraTest, AShakeWithoutADurationReturnsTheCameraToItsRoot) {
    MapCameraMgr::Shake(0.5f, 0.5f, 200);
    RunFrames(5);
    // The new shake replaces one that is still running with an offset. Without a duration it has
    // no last step of its own that would clear this offset.
    MapCameraMgr::Shake(0, 0.5f, 200);
    RunFrames(3);
    EXPECT_EQ(MapMgr::MapCamera()->Owner().LocalPosition(), Vector3::Zero());
}

TEST_F(MapCameraTest, GesturesAreDistinguished) {
    std::vector<GestureType> heard;
    const GestureManager::Listener note = [&](Gesture& gesture) {
        if (gesture.state == GestureState::Starting) heard.push_back(gesture.type());
    };
    for (const GestureType type : {GestureType::kOneFingerTap, GestureType::LongTap, GestureType::DoubleClick})
        GestureManager::RegisterGestureListener(type, note);
    // Waits long enough for late gestures such as the long tap, then returns what was heard and
    // empties the list for the next part.
    const auto afterAPause = [&] {
        RunSeconds(1);
        return std::exchange(heard, {});
    };

    Tap({300, 700});
    RunFrames(2);
    // The double click is already reported when the finger goes down for the second time, 5 pixels
    // away from the first tap. The release is therefore not needed for the check.
    Finger(Action::Press, {305, 700});
    EXPECT_THAT(heard, ElementsAre(GestureType::kOneFingerTap, GestureType::DoubleClick));
    Finger(Action::Release, {305, 700});
    afterAPause();

    // The finger is held for a second without moving, so the long tap comes before the release,
    // and no ordinary tap comes with it.
    Finger(Action::Press, {300, 700});
    EXPECT_THAT(afterAPause(), ElementsAre(GestureType::LongTap));
    Finger(Action::Release, {300, 700});
    afterAPause();

    DragWithoutRelease({300, 700}, {40, 0}, 4);
    Finger(Action::Release, {460, 700});
    TurnWheel(3);
    EXPECT_THAT(afterAPause(), IsEmpty());

    Finger(Action::Press, {300, 700});
    Finger(Action::Press, {420, 700}, 1);
    Finger(Action::Release, {300, 700});
    Finger(Action::Release, {420, 700}, 1);
    EXPECT_THAT(afterAPause(), IsEmpty()) << "two fingers that are lifted one after the other";
}

TEST_F(MapCameraTest, InvalidSettingsAreSkippedAndTheFieldOfViewIsInterpolatedBetweenTheOthers) {
    MapCameraSetting setting;
    // Text that cannot be parsed logs one error and leaves no heights, so the camera's own field
    // of view is used.
    setting.Read("[", 45);
    EXPECT_EQ(setting.GetFOVAtHeight(100), MapMgr::MapCamera()->fieldOfView);
    setting.Read(
        R"({"camera_heights": [{"name": "a", "height": "10", "fov": "20"}, {"name": "b", "height": "NaN", "fov": "20"},
        7, {"name": "c", "height": "50", "fov": "0"}, {"name": "d", "height": "110", "fov": "40"}]})",
        45);
    // One error comes from the first text and three from the second: a height that is not a
    // number, an entry that is not an object and a field of view of 0.
    EXPECT_EQ(log.Errors().size(), 4);
    // The heights 10 and 110 remain, with 20 and 40 degrees. Height 60 is halfway between them and
    // gives 30.
    EXPECT_EQ(setting.GetFOVAtHeight(60), 30);
    const auto lens = setting.GetDistFovByDxf(setting.GetCameraDXFFromHeight(60));
    EXPECT_NEAR(lens.value().fov, 30, 0.01f);
}

}  // namespace
}  // namespace Qelt::Map
