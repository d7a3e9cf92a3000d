/*
 * Checks objects that switch with day and night: meshes, sprites and particle effects. The
 * lighting manager tells its registered objects about the change, and each one waits for a random
 * delay limited by its m_LightOnRandomTime before it switches. The fixture replaces the random
 * source, so that delays are either as long or as short as possible and the tests can look just
 * before and just after a switch.
 */
#include "engine/graphics/MeshRenderer.h"
#include "engine/graphics/SpriteRenderer.h"
#include "engine/maths/Random.h"
#include "engine/particles/Particles.h"
#include "rendering/night/LightingMgr.h"
#include "rendering/night/NightKinds.h"
#include "tests/support/EngineTest.h"

namespace {

class NightObjectsTest : public EngineTest {
protected:
    NightObjectsTest() { UseLongestDelays(true); }

    static void UseLongestDelays(bool longest) {
        // All bits set gives a delay close to the limit, and zero gives the shortest one. The
        // source is global, so a test that changes it within a loop must set it again for the next
        // round.
        Random::SetSource([longest] { return longest ? ~0u : 0u; });
    }
    static Ref<SceneObject> AddWindow() {
        return Build(
            R"({"name": "Window", "components": {"MeshRenderer": {}, "NightMesh": {"m_LightOnRandomTime": 2}}})");
    }
    static bool Burns(Ref<SceneObject> object) { return object->GetComponent<Renderer>()->Enabled(); }

    Qelt::Light::LightingMgr& lighting = Qelt::Light::LightingMgr::GetInstance();
};

TEST_F(NightObjectsTest, MeshesStartHiddenAndEachObjectSwitchesAfterItsOwnDelay) {
    const Ref<SceneObject> window = AddWindow();
    const Ref<SceneObject> lantern = Build(
        R"({"name": "Lantern", "components": {"SpriteRenderer": {}, "NightSprite": {"m_LightOnRandomTime": -3}}})");
    EXPECT_FALSE(Burns(window));
    EXPECT_TRUE(Burns(lantern));

    // The lantern's negative limit is replaced by 1, so with the longest delay it still burns
    // after 0.9 seconds and is dark after 1.1.
    lighting.EnableNight(false);
    RunSeconds(0.9);
    EXPECT_TRUE(Burns(lantern));
    RunSeconds(0.2);
    EXPECT_FALSE(Burns(lantern));
    EXPECT_EQ(lantern->GetComponent<Qelt::Light::NightObject>()->m_LightOnRandomTime, 1);

    lighting.EnableNight(true);
    RunSeconds(1.9);
    EXPECT_TRUE(Burns(lantern));
    // After 1.9 seconds the lantern's one second is over but the window's two are not; 0.2 seconds
    // later the window has switched too.
    EXPECT_FALSE(Burns(window));
    RunSeconds(0.2);
    EXPECT_TRUE(Burns(window));
}

TEST_F(NightObjectsTest, ANewSwitchCancelsThePendingOne) {
    for (const bool activeAtDawn : {true, false}) {
        const Ref<SceneObject> window = AddWindow();
        UseLongestDelays(true);
        lighting.EnableNight(true);
        window->SetActive(activeAtDawn);
        UseLongestDelays(false);
        // The switch to night is still waiting for almost two seconds. If it survived this call,
        // it would light the window during the three seconds below, whether the window is active
        // or not.
        lighting.EnableNight(false);
        RunSeconds(3);
        EXPECT_FALSE(Burns(window)) << activeAtDawn;
    }
}

TEST_F(NightObjectsTest, DisabledObjectsSwitchImmediatelyAndObjectsEnabledAtNightAreSwitchedOn) {
    const Ref<SceneObject> inactive = AddWindow();
    const Ref<SceneObject> disabled = AddWindow();
    inactive->SetActive(false);
    disabled->GetComponent<Qelt::Light::NightObject>()->SetEnabled(false);
    lighting.EnableNight(true);
    // No frame has run since the night began: an object that is inactive, or whose component is
    // disabled, does not wait for a delay.
    EXPECT_TRUE(Burns(inactive));
    EXPECT_TRUE(Burns(disabled));

    // This window did not exist when the night began, so it must ask for the current state itself
    // when it is enabled.
    const Ref<SceneObject> late = AddWindow();
    RunSeconds(2.1);
    EXPECT_TRUE(Burns(late));
}

TEST_F(NightObjectsTest, TheListContainsEachExistingObjectOnce) {
    const Ref<SceneObject> gone = AddWindow();
    const Ref<SceneObject> window = AddWindow();
    // Enabling an object again must not register it a second time, and the destroyed one must have
    // left the list before the manager walks through it.
    window->SetActive(false);
    window->SetActive(true);
    DestroyNow(gone);
    lighting.EnableNight(true);
    RunSeconds(2.1);
    EXPECT_TRUE(Burns(window));
    EXPECT_EQ(lighting.NightObjects().size(), 1u);
    EXPECT_THAT(log.Errors(), testing::IsEmpty());
}

TEST_F(NightObjectsTest, ParticleEffectsExistOnceAndOnlyAtNight) {
    // The template does not play by itself and has its own position, so the test can tell that the
    // night object starts the effect and moves it to the bush.
    AddContent("Assets/Swarm.prefab", R"({"name": "Swarm", "position": [9, 9, 9],
        "components": {"Particles": {"rate": 10, "lifetime": 0.2, "playWhenEnabled": false}}})");
    const Ref<SceneObject> bush = Build(R"({"name": "Bush", "position": [1, 2, 3],
        "components": {"NightParticle": {"m_ParticleAsset": "Assets/Swarm.prefab"}}})");
    const auto night = bush->GetComponent<Qelt::Light::NightParticle>();

    for (int round = 0; round < 2; ++round) {
        night->DoEnableLightImmediately(true);
        // A repeated switch must not add a second child.
        night->DoEnableLightImmediately(true);
        ASSERT_EQ(bush->ChildCount(), 1);
        EXPECT_EQ(bush->Child(0).Position(), bush->Position());
        const Ref<Particles> swarm = bush->Child(0).GetComponent<Particles>();
        RunSeconds(0.5);
        EXPECT_GT(swarm->Count(), 0);
        // The particles live for 0.2 seconds, so half a second after the stop none may be left.
        // The child itself remains until the day begins.
        night->StopParticle();
        RunSeconds(0.5);
        EXPECT_EQ(swarm->Count(), 0);

        lighting.EnableNight(false);
        RunSeconds(1.1);
        // The second round shows that the effect can be created again after its child was removed.
        EXPECT_EQ(bush->ChildCount(), 0);
    }
}

TEST_F(NightObjectsTest, ObjectsWithoutRendererOrTemplateDoNotAffectOthers) {
    Build(R"({"name": "Bare", "components": {"NightMesh": {}, "NightSprite": {}, "NightParticle": {}}})");
    const Ref<SceneObject> window = AddWindow();
    lighting.EnableNight(true);
    RunSeconds(2.1);
    EXPECT_TRUE(Burns(window));
    // The mesh and the sprite report one error each, whereas a particle object without a template
    // stays silent.
    EXPECT_THAT(log.Errors(), testing::ElementsAre(testing::HasSubstr("NightMesh but no MeshRenderer"),
                                                   testing::HasSubstr("NightSprite but no SpriteRenderer")));
}

}  // namespace
