/*
 * Keeps the catalogue of player armies, grouped into kinds by army type, and records which of them
 * the player owns. `InitHeroData` builds it from the army table and must run before ownership is
 * set, because updates only change existing entries. The sorted lists share the catalogue's kind
 * objects instead of copying them.
 */
#include "game/armies/HeroGameData.h"

#include "core/log/D.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/save/GameData.h"

namespace Game::Data {
namespace {

/// The army table's rows up to this id are soldiers of the idle battle.
constexpr int kLastIdleArmyId = 5;

std::vector<HeroGameData::KindsByFour::Row> InRowsOfFour(const std::vector<HeroGameData::Kind>& kinds) {
    constexpr size_t kWidth = std::tuple_size_v<HeroGameData::KindsByFour::Row>;
    // Rounds up: 6 kinds need (6 + 3) / 4 = 2 rows. The kind at index 5 goes to row 1, place 1,
    // and the last two places stay null.
    std::vector<HeroGameData::KindsByFour::Row> rows((kinds.size() + kWidth - 1) / kWidth);
    for (size_t index = 0; index < kinds.size(); ++index) rows[index / kWidth][index % kWidth] = kinds[index];
    return rows;
}

}  // namespace

bool HeroGameData::IsPlayersArmy(int id) { return id > kLastIdleArmyId && Cfg::C::CArmyCfg::I(id); }
bool HeroGameData::IsOfUnknownKind(int id) { return id > kLastIdleArmyId && !Cfg::C::CArmyCfg::I(id); }

void HeroGameData::InitHeroData() {
    soliderDic.clear();
    soliderTypeDic.Clear();
    for (const ArmyRow& row : Cfg::C::CArmyCfg::RawList()) {
        if (row->Id() <= kLastIdleArmyId) continue;
        Kind& kind = soliderTypeDic[row->ArmyType()];
        // The first row of a type creates its kind. Later rows of this type only add their id.
        if (!kind) kind = std::make_shared<SameSolider>(row);
        kind->AddSoliders(row->Id());
        soliderDic.emplace(row->Id(), row->Id());
    }
    GoldNumCha = GameData::I().ServerData().GetFlashcardCount();
}

void HeroGameData::UpdateSoliderOwer(int id, bool isOwn) {
    // Id 0 stands for an empty cell or slot.
    if (id == 0) return;
    if (const auto soldier = soliderDic.find(id); soldier != soliderDic.end()) {
        soldier->second.SetIsOwn(isOwn);
    } else {
        Qelt::D::Error("ArmyConfig种配置了一个不存在的Id{0}", id);
    }

    const ArmyRow row = Cfg::C::CArmyCfg::I(id);
    if (!row) return;
    if (const Kind* kind = soliderTypeDic.Find(row->ArmyType())) return (*kind)->UpdateSoliderOwner(id, true);
    Qelt::D::Error("ArmyConfig种配置了一个不存在的Id对应的表中的Type有问题{0}id:{1}", row->ArmyType(), id);
}

HeroGameData::KindsByOwner HeroGameData::SortSolidersByOwner() const {
    KindsByOwner sorted;
    for (const auto& [type, kind] : soliderTypeDic) {
        (kind->isOwn ? sorted.hasSoliders : sorted.noneSoliders).push_back(kind);
    }
    return sorted;
}

HeroGameData::KindsByFour HeroGameData::SortSolidersByFour() const {
    const KindsByOwner sorted = SortSolidersByOwner();
    // Counts kinds, not places, because the last row may be padded with nulls.
    return {.hasSoliders = InRowsOfFour(sorted.hasSoliders),
            .noneSoliders = InRowsOfFour(sorted.noneSoliders),
            .hasCount = static_cast<int>(sorted.hasSoliders.size()),
            .allCount = static_cast<int>(soliderTypeDic.Size())};
}

void HeroGameData::Dispose() {
    Qelt::D::Log("HeroGameData.dispose");
    soliderDic.clear();
    soliderTypeDic.Clear();
}

}  // namespace Game::Data
