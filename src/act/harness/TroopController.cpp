/*
 * Offers operations on a troop object in a test scene: making actors of its children, numbering
 * them and moving the troop into view.
 */
#include "act/harness/TroopController.h"

#include "act/actors/ActorMgr.h"
#include "act/harness/BattleTestManager.h"
#include "core/toolbox/CommonScene.h"
#include "core/toolbox/CommonScreen.h"
#include "engine/platform/Screen.h"

namespace Qelt::Act::Test {

REGISTER_TYPE(TroopController);

void TroopController::Describe(Fields& fields) {
    fields.Operation("GenerateActor", &TroopController::GenerateActor);
    fields.Operation("NormalizeName", &TroopController::NormalizeName);
    fields.Operation("MoveToViewCenter", &TroopController::MoveToViewCenter);
}

void TroopController::GenerateActor() {
    // Without an active manager, no actors are created.
    if (!BattleTestManager::active) return;
    for (const Ref<SceneObject>& child : Owner().Children())
        ActorMgr::CreateActor(child->Name(), *child)->SetParent(Owner(), Keep::World);
}

// Children of "Troop" become "Troop-0", "Troop-1" and so on. Distinct names matter to
// `GenerateActor`, because `CreateActor` returns the existing actor for a name in use.
void TroopController::NormalizeName() {
    for (int index = 0; index < Owner().ChildCount(); ++index)
        Owner().Child(index).SetName(Format("{0}-{1}", Owner().Name(), index));
}

void TroopController::MoveToViewCenter() {
    // Truncates to whole pixels: a width of 1365 gives 682. `battleCamera` must already be set,
    // which happens when the manager is created.
    const Vector3 centre{std::trunc(Screen::Size().x / 2), std::trunc(Screen::Size().y / 2), 0};
    Owner().SetPosition(Common::ScreenPointToWorldXZPlane(*BattleTestManager::battleCamera, centre, 0));
}

Ref<SceneObject> TroopController::GetChild(std::string_view name) const {
    return Common::FindObjInChild(Owner(), name);
}

}  // namespace Qelt::Act::Test
