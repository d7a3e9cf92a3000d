/*
 * Fills a kind of soldier from one army row and passes ownership changes on to its entry with the
 * given id. An id without an entry is logged.
 */
#include "game/armies/SameSolider.h"

#include "core/log/D.h"
#include "foundation/config/rows/CArmyCfg.h"

namespace Game::Data {

SameSolider::SameSolider(ArmyRow row)
    : type(row->ArmyType()), icon(row->Icon()), quality(row->Rarity()), name(row->Name()), cfg(row) {}

void SameSolider::UpdateSoliderOwner(int id, bool owned) {
    isOwn = owned;
    if (Solider* soldier = soliderSameTypeDic.Find(id)) return soldier->SetIsOwn(owned);
    Qelt::D::Error("ArmyConfig种配置了一个不存在的Id{0}type{1}this.type{2}", id, Solider(id).type, type);
}

}  // namespace Game::Data
