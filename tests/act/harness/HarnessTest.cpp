/*
 * Checks the harness that plays acts with troops placed in a scene. A TroopController turns its
 * children into actors once frames run, and BattleTestManager drives both actor creation and act
 * sets, so disabling it halts both.
 */
#include "act/harness/BattleTestManager.h"
#include "act/harness/TroopController.h"
#include "engine/graphics/Camera.h"
#include "engine/platform/Screen.h"
#include "tests/support/act/ActTest.h"

namespace Qelt::Act::Test {
namespace {

class Harness : public ActTest {
protected:
    // The children's world x is 5 - 1 = 4 and 5 + 1 = 6. They become actors only when a step runs,
    // so a test can still rename them first.
    Ref<TroopController> troop =
        Build(R"({"name": "Troop", "position": [5, 0, 0], "components": {"TroopController": {}},
        "children": [{"name": "Left", "position": [-1, 0, 0]}, {"name": "Right", "position": [1, 0, 0]}]})")
            ->GetComponent<TroopController>();
};

TEST_F(Harness, ATroopsChildrenBecomeActorsAtTheirPositions) {
    // The names must be set before the first step, because actors are registered under the names
    // their children have then.
    troop->NormalizeName();
    Step();
    for (const auto& [name, x] : {std::pair{"Troop-0", 4.0f}, {"Troop-1", 6.0f}}) {
        const auto actor = ActorMgr::GetActor(name);
        ASSERT_TRUE(actor);
        EXPECT_THAT(actor->ActorTransform(), IsAt(Vector3{x, 0, 0}));
        EXPECT_EQ(actor->ActorNode()->Parent(), Ref(&troop->Owner()));
        EXPECT_EQ(troop->GetChild(name), actor->ActorNode());
    }
}

TEST_F(Harness, ADisabledManagerCreatesNoActorsAndUpdatesNoSets) {
    BattleTestManager::PlayActSet("Say", {{"Word", "now"}});
    BattleTestManager::instance->SetEnabled(false);
    Step(4);
    EXPECT_FALSE(ActorMgr::GetActor("Left"));
    EXPECT_THAT(sounds, testing::IsEmpty());
    // The set requested before the pause is kept, so its sound is played once the manager is
    // enabled again.
    BattleTestManager::instance->SetEnabled(true);
    Step(2);
    EXPECT_THAT(sounds, testing::ElementsAre("now"));
}

TEST_F(Harness, ATroopMovesToTheGroundInTheCentreOfTheScreen) {
    Screen::SetNativeSize(720, 1280);
    Build(R"({"tag": "MainCamera", "position": [3, 10, 0], "rotation": [45, 0, 0], "components": {"Camera": {}}})");
    Build(R"({"components": {"BattleTestManager": {}}})");
    // The camera is 10 above the ground and looks down at 45 degrees, so the centre of its view
    // meets the ground 10 further along z, at (3, 0, 10).
    troop->MoveToViewCenter();
    EXPECT_THAT(&troop->Owner(), IsAt(Vector3{3, 0, 10}));
}

}  // namespace
}  // namespace Qelt::Act::Test
