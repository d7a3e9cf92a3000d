#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/save/AbsentArmies.h"

class TBaseArmyFormation;

namespace Cfg::G {
struct CFormationCfg;
}

namespace Game::Data {

/// The board of 7 by 7 cells and the bag beside it: what each place holds, and every move, swap and merge. A change is
/// in the save record when its call returns; a refused one has changed nothing. No army is ever lost.
///
/// A cell is numbered row * 7 + column. Two equal armies merge into the next id.
class FormationGameData {
public:
    static constexpr int kCellCount = 49;
    /// In place of a cell's number: the army is in the bag.
    static constexpr int kInBag = -1;

    using Cell = std::shared_ptr<TBaseArmyFormation>;
    /// All null until `InitFormation`, and none after it.
    using Cells = std::array<Cell, kCellCount>;

    /// The height at which the cell's soldiers stand.
    static float GetFormationPos(int posId);
    /// The game level from which armies of this army level may merge.
    static int MergeStage(int armyLevel);
    /// The army ids on a new player's board.
    static std::array<int, kCellCount> DefaultBoard();
    /// The level at which each cell unlocks, straight from the table.
    static std::array<int, kCellCount> ReadUnlockLevels();
    /// Whether there is an army that two of this one would make.
    static bool HasNextLevel(const TBaseArmyFormation& army);
    /// The toast that tells from which game level on this army may merge.
    static void ShowMergeLock(const TBaseArmyFormation& army);
    /// Whether the cell holds an army that may merge with its equal at the current game level.
    static bool CheckCanMerge(const Cell& cell);

    /// Builds all places from the save record, without soldiers, and saves nothing.
    void InitFormation();
    void InitFormationLockData();
    void AddFormtionLockData(int row, int index, const Cfg::G::CFormationCfg& levels);
    void InieFormationBagData();
    /// Brings the cells' lock flags in line with the current level.
    void SyncFormationLock();
    /// Does nothing before `InitFormation`.
    void SaveFormation();
    void Dispose() {}

    const Cells& GetFormation() const { return formation_; }
    const Cells& GetFormationBag() const { return bag_; }
    /// The level at which each cell unlocks.
    const std::array<int, kCellCount>& GetFormtionUnlockData() const { return unlockLevels_; }
    /// Null outside the board.
    Cell GetMatrixByPosId(int posId) const;
    Cell GetMatrix(const std::string& tag) const;
    std::array<int, kCellCount> GetFormationIds() const;
    /// Armies on the board.
    int GetFormationCount() const;
    /// The bag's slots that hold an army.
    std::vector<Cell> GetFormationBagValidIds() const;
    /// The first slot with this army, or -1.
    int GetFormationBagmatrixById(int armyId) const;
    /// The cells with the same kind and army level as this one, itself included.
    std::vector<int> FindSameLevelMatrixByPosId(int posId) const;
    std::vector<int> FindSameLevelMatrixByArmyID(int armyId) const;
    /// Whether two armies of this id could merge; -1 stands for any id.
    bool CheckHasAutoMergeList(int armyId, bool includeFormation) const;
    /// Empty unlocked cells and empty slots of the bag.
    int FreePlaces() const;
    /// Whether the board has a free cell for an army of the bag.
    bool CanReinforce() const { return !FreeCells().empty() && !GetFormationBagValidIds().empty(); }

    /// Puts a new army on the first free cell and gives its number, or else into the bag. Throws without a free place.
    int CreatMatrixByEmpty(int id);
    std::vector<int> CreatMatrixByEmpty(const std::vector<int>& ids);
    /// False if the bag is full.
    bool AddFormationBag(int id);

    /// Moves or swaps. If either cell is locked, both armies are put back on their own.
    bool ExchangeMatrixByPosId(int fromPosId, int toPosId);
    /// Merges two equal armies on the cell `toPosId`. The caller has tested the merge stage.
    bool SynthesisMatrix(int fromPosId, int toPosId);
    /// The board's last army stays, and so does one that finds the bag full: it is put back, and a toast says why.
    bool FormationToBag(int posId);
    /// Puts an army of the bag onto an empty cell of the board.
    bool BagToFormation(int armyId, int posId);
    /// Merges an army of the bag with its equal on the board. Below the merge stage a toast says so. Success is seen
    /// and heard.
    bool BagSynthesisToFormation(int armyId, int posId);
    /// Puts an army of the bag in the place of the cell's, which goes into the bag.
    bool BagSwapToFormation(int armyId, int posId);
    /// Merges the bag's pairs, and the pairs that come of them. Gives each slot that got a new army, once.
    std::vector<Cell> MergeAllBagFormation();

    // Plain edits of the board, which ask no rule.
    void SyncMatrix(int index, Cell cell);
    void AddMatrix(int index, Cell cell) { SyncMatrix(index, std::move(cell)); }
    void RemoveMatrix(const TBaseArmyFormation& cell);
    void RemoveAllMatrix();
    void ExchangeMatrix(const TBaseArmyFormation& first, const TBaseArmyFormation& second);
    void ExchangeMatrixByTag(const std::string& firstTag, const std::string& secondTag);

    /// Where two armies stand on the board. Nothing, and an error in the log, unless both do.
    using IndexPair = std::optional<std::pair<int, int>>;
    IndexPair FindMatrixIndex(const TBaseArmyFormation& first, const TBaseArmyFormation& second) const;
    IndexPair FindMatrixIndexByTag(const std::string& firstTag, const std::string& secondTag) const;
    IndexPair FindMatrixIndexByPosId(int firstPosId, int secondPosId) const;

private:
    std::vector<int> FreeCells() const;
    Cell UnlockedCell(int posId) const;
    Cell BagSlotWith(int armyId) const;
    int IndexOfTag(const std::string& tag) const;

    Cells formation_;
    Cells bag_;
    AbsentArmies absent_;
    std::array<int, kCellCount> unlockLevels_{};
    bool isInit_ = false;
};

}  // namespace Game::Data
