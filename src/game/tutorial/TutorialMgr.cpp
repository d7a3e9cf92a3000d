#include "game/tutorial/TutorialMgr.h"

#include "game/save/GameData.h"
#include "game/tutorial/UITutorialHand.h"

using Game::Data::GameData;

namespace Game::Tutorial {

// Checks for a save record, because `IsCurStep` is true for the first step if there is no record.
void TutorialMgr::Trigger(TutorStep step) {
    if (!GameData::I().ServerData().GetSyncData() || !IsCurStep(step)) return;
    if (const auto hook = stepAction_.find(step); hook != stepAction_.end()) hook->second();
}

void TutorialMgr::Trigger(std::initializer_list<TutorStep> steps) {
    for (const TutorStep step : steps) Trigger(step);
}

bool TutorialMgr::IsCurStep(TutorStep step) const {
    return GameData::I().ServerData().GetCurTutorialStep() == static_cast<int>(step);
}

void TutorialMgr::FinishStep(TutorStep step) {
    if (step == TutorStep::STEP_NONE || !IsCurStep(step)) return;
    UI::UITutorialHand::Hide();
    GameData::I().ServerData().UpdateTutorialStep(static_cast<int>(step) + 1);
}

}  // namespace Game::Tutorial
