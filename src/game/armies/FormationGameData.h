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

/// The player's armies: on the board of 7 by 7 cells, and in the bag, which holds the armies that are not on the board.
/// Moves, swaps and merges armies, and writes each of these changes to the save record. A refused call changes neither
/// board nor bag.
///
/// The number of a cell (`posId`) is row * 7 + column. Two equal armies merge into the army with the next id.
class FormationGameData {
public:
    static constexpr int kCellCount = 49;
    /// Returned by `CreatMatrixByEmpty` for an army that was put into the bag.
    static constexpr int kInBag = -1;

    using Cell = std::shared_ptr<TBaseArmyFormation>;
    /// All cells are null before `InitFormation`. Afterwards no cell is null.
    using Cells = std::array<Cell, kCellCount>;

    /// The local y position for an army's scene object on this cell.
    static float GetFormationPos(int posId);
    /// The lowest game level at which armies of this army level may merge.
    static int MergeStage(int armyLevel);
    /// The army ids on the board of a new player.
    static std::array<int, kCellCount> DefaultBoard();
    /// The game level at which each cell unlocks, read from the table.
    static std::array<int, kCellCount> ReadUnlockLevels();
    static bool HasNextLevel(const TBaseArmyFormation& army);
    /// Shows a toast with the lowest game level at which this army may merge.
    static void ShowMergeLock(const TBaseArmyFormation& army);
    /// Whether the cell's army may merge with an equal one at the current game level.
    static bool CheckCanMerge(const Cell& cell);

    /// Fills board and bag from the save record. Creates no soldiers and saves nothing.
    void InitFormation();
    void InitFormationLockData();
    void AddFormtionLockData(int row, int index, const Cfg::G::CFormationCfg& levels);
    void InieFormationBagData();
    /// Updates the lock flags of all cells for the current game level.
    void SyncFormationLock();
    /// Does nothing before `InitFormation`.
    void SaveFormation();
    void Dispose() {}

    const Cells& GetFormation() const { return formation_; }
    const Cells& GetFormationBag() const { return bag_; }
    /// The game level at which each cell unlocks.
    const std::array<int, kCellCount>& GetFormtionUnlockData() const { return unlockLevels_; }
    /// Null if no cell has this number.
    Cell GetMatrixByPosId(int posId) const;
    Cell GetMatrix(const std::string& tag) const;
    std::array<int, kCellCount> GetFormationIds() const;
    /// The number of armies on the board.
    int GetFormationCount() const;
    /// The bag's slots that hold an army.
    std::vector<Cell> GetFormationBagValidIds() const;
    /// The index of the first slot with this army, or -1.
    int GetFormationBagmatrixById(int armyId) const;
    /// The numbers of all cells with the same kind and level of army as cell `posId`, including `posId`.
    std::vector<int> FindSameLevelMatrixByPosId(int posId) const;
    std::vector<int> FindSameLevelMatrixByArmyID(int armyId) const;
    /// Whether the bag has two armies with this id that may merge. With `includeFormation`, also searches the board. If
    /// `armyId` is -1, searches for any two equal armies.
    bool CheckHasAutoMergeList(int armyId, bool includeFormation) const;
    /// The number of empty unlocked cells and empty slots of the bag.
    int FreePlaces() const;
    bool CanReinforce() const { return !FreeCells().empty() && !GetFormationBagValidIds().empty(); }

    /// Puts a new army on the first free cell and returns the number of this cell. If no cell is free, puts the army
    /// into the bag and returns `kInBag`. Throws if both are full.
    int CreatMatrixByEmpty(int id);
    /// Throws without placing any army if there are too few free places.
    std::vector<int> CreatMatrixByEmpty(const std::vector<int>& ids);
    /// Returns false if the bag is full.
    bool AddFormationBag(int id);

    /// Swaps the armies of two cells, of which one may be empty. If a cell is locked, returns false and moves the
    /// soldiers back to their own cells.
    bool ExchangeMatrixByPosId(int fromPosId, int toPosId);
    /// Merges the army on cell `fromPosId` into the equal army on cell `toPosId`. The caller must have checked
    /// `CheckCanMerge`.
    bool SynthesisMatrix(int fromPosId, int toPosId);
    /// Moves an army into the bag. If it is the last army on the board, or the bag is full, moves its soldiers back to
    /// their cell, shows a toast and returns false.
    bool FormationToBag(int posId);
    /// Moves an army from the bag to an empty cell.
    bool BagToFormation(int armyId, int posId);
    /// Merges an army from the bag with an equal one on the board and plays the merge effect. If the game level is too
    /// low for this merge, shows a toast and returns false.
    bool BagSynthesisToFormation(int armyId, int posId);
    /// Swaps an army of the bag with the army on a cell.
    bool BagSwapToFormation(int armyId, int posId);
    /// Merges equal armies in the bag until no two armies may merge. Returns each slot that received a merged army.
    /// Some of these slots may be empty again after a later merge.
    std::vector<Cell> MergeAllBagFormation();

    // The following functions edit the board without checking the rules.

    void SyncMatrix(int index, Cell cell);
    void AddMatrix(int index, Cell cell) { SyncMatrix(index, std::move(cell)); }
    void RemoveMatrix(const TBaseArmyFormation& cell);
    void RemoveAllMatrix();
    void ExchangeMatrix(const TBaseArmyFormation& first, const TBaseArmyFormation& second);
    void ExchangeMatrixByTag(const std::string& firstTag, const std::string& secondTag);

    /// The numbers of two cells. If a cell was not found, the search logs an error and returns nothing.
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
