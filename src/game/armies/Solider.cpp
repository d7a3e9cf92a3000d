/*
 * Copies the id, level and type from an army's config row, where the level comes from the
 * `Quality` column.
 */
#include "game/armies/Solider.h"

#include "foundation/config/rows/CArmyCfg.h"

namespace Game::Data {

void Solider::InitSolider(int armyId, const std::string& /*guid*/) { SetData(Cfg::C::CArmyCfg::I(armyId)); }

void Solider::SetData(ArmyRow row) {
    cfg = row;
    if (!row) return;
    id = row->Id();
    level = row->Quality();
    type = row->ArmyType();
}

}  // namespace Game::Data
