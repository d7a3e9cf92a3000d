/*
 * Plays the army board by rule: it merges pairs until none is left and moves the strongest armies
 * of the bag into the open cells. Every function works on the one formation record of the game
 * data, so each change is visible to the next call. Strength is measured in combat points, and an
 * empty cell counts as 0.
 */
#include "bench/player/Barracks.h"

#include <algorithm>

#include "battle/armies/TBaseArmyFormation.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/save/GameData.h"

namespace Barracks {
namespace {

using Game::Data::FormationGameData;
using Cell = FormationGameData::Cell;

FormationGameData& Board() { return Game::Data::GameData::I().FormationData(); }

int PointsOf(const Cell& cell) { return cell->armyId == 0 ? 0 : cell->cfg->CombatPoints(); }

bool MergeOnto(const Cell& cell) {
    if (!FormationGameData::CheckCanMerge(cell)) return false;
    if (Board().GetFormationBagmatrixById(cell->armyId) >= 0) {
        return Board().BagSynthesisToFormation(cell->armyId, cell->posId);
    }
    // The last match can be the cell itself. If the matches are 2 and 5, in that order, cell 5
    // finds only itself and is left alone, while cell 2 finds 5 and merges with it.
    const int twin = Board().FindSameLevelMatrixByArmyID(cell->armyId).back();
    return twin != cell->posId && Board().SynthesisMatrix(twin, cell->posId);
}

std::vector<Cell> Armies() {
    std::vector<Cell> armies = Board().GetFormationBagValidIds();
    // `PointsOf` serves as the condition here: cells with 0 points, such as empty ones, are left
    // out.
    std::ranges::copy_if(Board().GetFormation(), std::back_inserter(armies), PointsOf);
    return armies;
}

}  // namespace

// `any_of` stops at the first merge on the board, and the bag is then tried again, because the new
// army may have a partner there. The loop ends after a pass over the board that merges nothing.
void MergeAll() {
    do {
        if (Board().CheckHasAutoMergeList(-1, /*includeFormation=*/false)) Board().MergeAllBagFormation();
    } while (std::ranges::any_of(Board().GetFormation(), MergeOnto));
}

void FieldTheStrongest() {
    std::vector<Cell> open;
    std::ranges::copy_if(Board().GetFormation(), std::back_inserter(open), &TBaseArmyFormation::isUnLock);
    for (;;) {
        // Needs at least one open cell, since the minimum of an empty range is undefined.
        const Cell weakest = std::ranges::min(open, {}, PointsOf);
        const Cell strongest = std::ranges::max(Board().GetFormationBag(), {}, PointsOf);
        // Equal points must end the loop too, or two equal armies would change places forever.
        // With cells of 5 and 0 and a bag of 7 and 3, the 7 fills the empty cell, and then 3
        // against 5 ends it.
        if (PointsOf(strongest) <= PointsOf(weakest)) return;
        const bool isPlaced = weakest->armyId == 0 ? Board().BagToFormation(strongest->armyId, weakest->posId)
                                                   : Board().BagSwapToFormation(strongest->armyId, weakest->posId);
        if (!isPlaced) throw std::logic_error("an open cell refused an army of the bag");
    }
}

int ArmyCount() { return static_cast<int>(Armies().size()); }

// Needs at least one army on the board or in the bag.
int BestArmyLevel() { return std::ranges::max(Armies(), {}, &TBaseArmyFormation::level)->level; }

}  // namespace Barracks
