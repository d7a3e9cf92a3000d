/*
 * Checks the battle scene and the controller of its camera. One fixture loads the scenes and
 * projects points of the battlefield onto several screen sizes; the other builds on it, sets up a
 * small practice battle and feeds pointer input to the controller frame by frame. The camera's
 * position after SetUp is the origin from which the drag tests measure.
 */
#include "app/boot/BootObject.h"
#include "battle/levels/GameLevelMgr.h"
#include "battle/scene/FightingCamController.h"
#include "battle/scene/GameConfig.h"
#include "battle/units/TActor.h"
#include "core/quality/GameQuality.h"
#include "core/scenes/GameInstance.h"
#include "engine/navigation/NavigationGround.h"
#include "engine/physics/Collisions.h"
#include "engine/platform/Input.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"
#include "tests/support/EngineTest.h"
#include "tests/support/ShippedBundles.h"

namespace {

using Game::Config::GameConfig;
using Game::Config::GameInstance;

class BattlefieldTest : public EngineTest {
protected:
    static constexpr std::pair<int, int> kScreens[] = {{720, 1280}, {720, 1600}, {960, 1280}};

    void SetUp() override {
        Qelt::GameQuality::CapsResolution = false;
        ASSERT_EQ(Scenes::Load("Boot", SceneMode::Additive).Error(), "");
        // Removed before a frame runs, so that the application does not start itself beside the
        // test.
        DestroyNow(Scenes::Find("Logo")->GetComponent<BootObject>());
        OpenShippedBundles();
        ASSERT_EQ(Scenes::Load("New Battle Scene 02", SceneMode::Additive).Error(), "");
        camera = GameInstance::MainCamera();
    }

    void Pose(Vector3 position, Vector3 angles) const {
        camera->Owner().SetLocalPosition(position);
        camera->Owner().SetLocalEulerAngles(angles);
    }

    Ref<Camera> camera;
};

TEST_F(BattlefieldTest, EachBattlePoseShowsTheFrontRowsWithItsOwnLens) {
    const std::pair<Vector3, float> poses[] = {
        {{7.47f, -3, 1.6f}, 80}, {{6.32f, -2, 0.6f}, 70}, {{6.32f, -1, 0.6f}, 62}};
    for (const auto& [width, height] : kScreens) {
        Screen::SetNativeSize(width, height);
        for (const auto& [position, pixelsPerUnit] : poses) {
            Pose(position, GameConfig::MAIN_CAMERA_DEFAULT_EULER);
            // The point one unit from the origin along the camera's right is as deep in the view
            // as the origin, so their distance in x is the number of pixels per unit. It must be
            // the same on the three screens despite their different shapes.
            EXPECT_NEAR(camera->WorldToScreen(camera->Owner().Right()).x - camera->WorldToScreen({}).x, pixelsPerUnit,
                        0.01f);
            // The layer's number becomes a bit mask, so the ray along the line of sight meets only
            // the battle area.
            const auto ground = Collisions::NearestHit({camera->Owner().Position(), camera->Owner().Forward()}, 100,
                                                       1 << *Layers::NumberOf("BattleArea"));
            ASSERT_TRUE(ground);
            EXPECT_LT(Distance(ground->point, {3.6f, 0, 0}), 1);
        }
    }
}

TEST_F(BattlefieldTest, TheBoardIsBetweenTheBarAndTheBarracksOnEveryScreen) {
    constexpr float kBarHeight = 110;
    constexpr float kBarracksHeight = 320;
    Pose(GameConfig::MAIN_CAMERA_FORMATION_POS, GameConfig::MAIN_CAMERA_FORMATION_EULER);
    for (const auto& [width, height] : kScreens) {
        Screen::SetNativeSize(width, height);
        RunFrame();
        // The barracks takes the first 320 pixels of y and the bar the last 110. At a height of
        // 1280 that leaves y from 320 to 1170.
        const Rect free{0, kBarracksHeight, Screen::Size().x, Screen::Size().y - kBarHeight - kBarracksHeight};
        for (const Vector3 corner : {Vector3{4.2f, 0, 4.2f}, Vector3{-4.2f, 0, -4.2f}})
            EXPECT_TRUE(free.Contains(camera->WorldToScreen(corner).XY())) << width << "x" << height;
    }
}

TEST_F(BattlefieldTest, BothArmiesAndTheIdleBattleAreOnAGround) {
    for (const Vector3 place : {Vector3{-4, 0, -4}, {17.2f, 0, 4}, {0.46f, 0, 99.95f}, {9.95f, 0, 91.3f}}) {
        const Vector3 above = place + Vector3::Up() * 0.8f;
        const Ref<NavigationGround> ground = NavigationGround::Near(above);
        ASSERT_TRUE(ground);
        // A place off the ground would give a point at the ground's edge and so a greater
        // distance.
        EXPECT_LT(Distance(ground->ClosestPoint(above), place), 0.001f);
    }
}

TEST_F(BattlefieldTest, TheIdleBattlesCameraShowsItsWholeArea) {
    const Ref<Camera> idle = GameInstance::FakeWarCamera();
    // The texture fixes the picture's shape at 2:1, whatever the screen.
    idle->targetTexture = RenderTexture::Create("Idle", 1024, 512);
    for (const Vector3 corner : {Vector3{-0.5f, 0, 99.49f}, {3.71f, 0, 96.92f}, {3.71f, 0, 99.49f}})
        EXPECT_TRUE((Rect{0, 0, 1, 1}.Contains(idle->WorldToViewport(corner).XY())));
}

class FightingCamControllerTest : public BattlefieldTest {
protected:
    void SetUp() override {
        BattlefieldTest::SetUp();
        DestroyNow(Scenes::Find("LogoLoading"));
        GameInstance::Init();
        Practice armies;
        armies.board[48] = armies.board[46] = 101001;
        GameLevelMgr::I().InitPractice(armies);
        controller = FightingCamController::I();
        controller->Init();
        // Init moves the camera to its starting place, so the position is read after it.
        home = camera->Owner().Position();
    }

    // Runs one frame for each event, so the controller sees press, move and release separately.
    void Point(PointerInput::Action action, Vector2 point, int finger = 0) {
        Input::Post(PointerInput{action, point, finger});
        RunFrame();
    }

    void Pull(Vector2 by) {
        Point(PointerInput::Action::Press, kMiddle);
        Point(PointerInput::Action::Move, kMiddle + by);
        Point(PointerInput::Action::Release, kMiddle + by);
    }

    /// The camera's distance from `home`, sideways and forward.
    Vector2 Offset() const { return (Quaternion::Euler(0, -45, 0) * (camera->Owner().Position() - home)).XZ(); }

    static constexpr Vector2 kMiddle{360, 640};

    Ref<FightingCamController> controller;
    Vector3 home;
};

TEST_F(FightingCamControllerTest, DraggingMovesTheViewWithinTheBorder) {
    // SetUp has called Init before. If the second call listened to the input again, the first pull
    // would move the view by 12 instead of 6.
    controller->Init();
    controller->StartDrag();
    // 50 pixels move the camera 1 unit the opposite way: -300 gives 6. A pull that would leave the
    // border is dropped whole, not shortened: -250 more would give 11 and leaves 6, although the
    // next step shows that 9 is still allowed.
    const std::pair<Vector2, Vector2> steps[] = {{{-300, 0}, {6, 0}}, {{-250, 0}, {6, 0}}, {{-150, 150}, {9, -3}},
                                                 {{0, 100}, {9, -3}}, {{0, -500}, {9, 7}}, {{0, -100}, {9, 7}},
                                                 {{800, 0}, {-7, 7}}, {{100, 0}, {-7, 7}}};
    for (const auto& [pull, offset] : steps) {
        Pull(pull);
        EXPECT_LT(Distance(Offset(), offset), 0.001f) << pull.x << ", " << pull.y;
    }

    controller->Dispose();
    Pull({-100, 0});
    EXPECT_LT(Distance(Offset(), {-7, 7}), 0.001f);
    controller->Init();
    EXPECT_EQ(camera->Owner().Position(), home);
}

TEST_F(FightingCamControllerTest, ASwipeThatIsShorterThanAFrameMovesTheView) {
    controller->StartDrag();
    Point(PointerInput::Action::Press, kMiddle);
    // No move event comes in between, so the release has to account for the whole way from the
    // press.
    Point(PointerInput::Action::Release, kMiddle + Vector2{-300, 0});
    EXPECT_LT(Distance(Offset(), {6, 0}), 0.001f);
}

TEST_F(FightingCamControllerTest, ASecondFingerDoesNotAffectTheDrag) {
    controller->StartDrag();
    Point(PointerInput::Action::Press, kMiddle);
    Point(PointerInput::Action::Press, {100, 100}, 1);
    // Lifting the second finger must not end the first one's drag.
    Point(PointerInput::Action::Release, {100, 100}, 1);
    Point(PointerInput::Action::Move, kMiddle + Vector2{50, 0});
    EXPECT_LT(Distance(Offset(), {-1, 0}), 0.001f);
}

TEST_F(FightingCamControllerTest, TheCameraFollowsTheArmyUntilThePlayerDrags) {
    controller->StartFollow();
    // Nothing has enabled dragging so far. After the 30 seconds below, a pull of 10 pixels is
    // enough to end the following, while one of 9 is not.
    Pull({100, 0});
    EXPECT_TRUE(controller->IsFollow()) << "a drag is not possible yet";

    RunSeconds(30);
    const Vector3 center = FightingCamController::GetPlayerArmyCenter().value();
    EXPECT_LT(Distance(camera->WorldToScreen({center.x, 0, center.z}).XY(), kMiddle), 1);
    EXPECT_NEAR(camera->Owner().Position().y, home.y, 0.001f);

    Pull({9, 0});
    EXPECT_TRUE(controller->IsFollow()) << "a tap is not a drag";
    Pull({10, 0});
    EXPECT_FALSE(controller->IsFollow());
}

TEST_F(FightingCamControllerTest, TheCameraStopsWithoutLivingSoldiers) {
    for (const auto& formation : GameLevelMgr::I().playerArmy->armyFormation) {
        if (!formation) continue;
        // Being dead in the data is enough: without a living soldier there is no centre to follow.
        for (const auto& actor : formation->GetMatrixActors()) actor->Data->IsDie = true;
    }
    controller->StartFollow();
    RunSeconds(1);
    EXPECT_EQ(camera->Owner().Position(), home);
}

}  // namespace
