/*
 * Checks the cameras and root objects that battle code obtains through GameInstance, and the level
 * rules of GameConfig. The cameras come from the scene "Boot", which a test loads first, whereas
 * the roots are created when they are asked for. The level rules need neither scene nor engine.
 */
#include "core/scenes/GameInstance.h"

#include "battle/scene/GameConfig.h"
#include "engine/platform/Screen.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Scenes.h"
#include "tests/support/EngineTest.h"

namespace {

using Game::Config::GameInstance;

class GameInstanceTest : public EngineTest {
protected:
    static void LoadFirstScene() { ASSERT_EQ(Scenes::Load("Boot", SceneMode::Additive).Error(), ""); }
};

TEST_F(GameInstanceTest, CamerasAreFoundWhenTheyExistAndKeptWhileInactive) {
    // Asking too early gives an empty reference, and this must not be remembered once the scene
    // exists.
    EXPECT_FALSE(GameInstance::FakeWarCamera());
    EXPECT_FALSE(GameInstance::MainCameraTran());

    LoadFirstScene();
    GameInstance::FakeWarCamera()->Owner().SetActive(false);

    EXPECT_TRUE(GameInstance::FakeWarCamera());
    EXPECT_EQ(GameInstance::MainCamera(), Camera::Main());
}

TEST_F(GameInstanceTest, EachLayerHasOneCamera) {
    LoadFirstScene();
    const std::pair<const char*, Ref<Camera>> cases[] = {
        {"Default", GameInstance::MainCamera()},   {"Soldier", GameInstance::MainCamera()},
        {"UI", GameInstance::UICamera()},          {"RenderToTexture", GameInstance::FakeWarCamera()},
        {"Bullet", GameInstance::FakeWarCamera()},
    };
    for (const auto& [layer, expected] : cases) {
        for (const Ref<Camera>& camera : Camera::InDrawingOrder()) {
            // Checks both directions: the expected camera sees the layer and every other camera
            // does not.
            EXPECT_EQ(camera->Sees(*Layers::NumberOf(layer)), camera == expected) << layer;
        }
    }
}

TEST_F(GameInstanceTest, TheUiCameraSees1280UnitsFromTheCornerOnEveryScreen) {
    LoadFirstScene();
    // The three screens differ in their proportions, yet the visible height stays at 1280 units.
    // The lower left corner at depth 100 is the origin.
    for (const auto& [width, height] : {std::pair(720, 1280), {1080, 2400}, {1536, 2048}}) {
        Screen::SetNativeSize(width, height);
        EXPECT_EQ(GameInstance::UICamera()->ScreenToWorld({0, 0, 100}), Vector3::Zero());
        EXPECT_FLOAT_EQ(GameInstance::UICamera()->ViewportToWorld({1, 1, 100}).y, 1280);
    }
}

TEST_F(GameInstanceTest, RootsAreCreatedOnDemandBelowThePersistentOnes) {
    // Requested before Init, this root has no parent to go below.
    const Ref<SceneObject> early = GameInstance::EnemySpriteRootTran();
    GameInstance::Init();
    // The next request must notice the destroyed root and create it again at the same place.
    DestroyNow(GameInstance::EffectRootTran());

    EXPECT_FALSE(early->Parent());
    EXPECT_EQ(GameInstance::EffectRootTran()->Path(), "SpriteRoot/EffectSpriteRoot");
    EXPECT_EQ(GameInstance::FakeWarEffectRootTran()->Path(), "FakeHandWarRoot/EffectSpriteRoot");
    EXPECT_EQ(GameInstance::SelfFakeWarRootTran()->Layer(), Layers::NumberOf("RenderToTexture"));
    EXPECT_TRUE(GameInstance::TerrainPhanlanxBGRootTran()->SurvivesSceneLoads());
}

TEST(GameConfigTest, TheLevelDeterminesCameraAndLevelFile) {
    using Game::Config::GameConfig;
    // The camera height changes at levels 20 and 30. Levels up to 200 are played as they are, and
    // the two above fit 150 + level % 50: 201 gives 151 and 250 gives 150.
    const std::tuple<int, float, int> cases[] = {{19, -3, 19},   {20, -2, 20},   {29, -2, 29},  {30, -1, 30},
                                                 {200, -1, 200}, {201, -1, 151}, {250, -1, 150}};
    for (const auto& [level, cameraHeight, played] : cases) {
        EXPECT_EQ(GameConfig::BattlePoseAt(level).y, cameraHeight);
        EXPECT_EQ(GameConfig::LoopedLevel(level), played);
    }
}

}  // namespace
