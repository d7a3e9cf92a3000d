/*
 * Looks up a formation by name and rebuilds the layout when needed.
 */
#include "act/formations/FormationController.h"

#include "act/formations/FormationMgr.h"

namespace Qelt {

REGISTER_TYPE(FormationController);

void FormationController::SetFormation(const std::string& formationId) {
    const Ref<Formation> formation = FormationMgr::GetFormation(formationId);
    // A null formation never returns here, so `BuildFormation` also runs for an unknown name.
    if (formation_ && formation == formation_) return;
    formation_ = formation;
    BuildFormation();
}

}  // namespace Qelt
