/*
 * Turns the saved board and bag into cells that the rest of the game can query, and writes them
 * back. `InitFormation` loads both, sets aside armies that the army table does not know, and then
 * derives the lock flags from the unlock table and the current game level. The searches go through
 * the cells by index and read these flags, so the flags must be synchronized before free cells are
 * asked for. The functions that move or merge armies end in `SaveFormation`, which stores the
 * complete board and bag each time.
 */
#include "game/armies/FormationGameData.h"

#include <algorithm>
#include <map>

#include "battle/armies/ArmyConfig.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "battle/levels/GameLevelMgr.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CArmyLvUpCfg.h"
#include "foundation/config/rows/CFormationCfg.h"
#include "game/save/GameData.h"

namespace Game::Data {
namespace {

constexpr int kBoardSide = ArmyConfig::ARMY_CELL_COL_COUNT;

bool HoldsArmy(const FormationGameData::Cell& cell) { return cell && cell->armyId != 0; }

// Skips null places and returns the indices in ascending order, so the first result is the lowest
// matching cell or slot. Callers that take `front()` rely on this order.
template <class Test>
std::vector<int> IndicesWhere(const FormationGameData::Cells& places, Test test) {
    std::vector<int> found;
    for (int index = 0; index < FormationGameData::kCellCount; ++index) {
        if (places[index] && test(*places[index])) found.push_back(index);
    }
    return found;
}

}  // namespace

// Only the row matters: cell 16 is in row 16 / 7 = 2 and gets 0.33. A number outside the board
// gets the height of row 0.
float FormationGameData::GetFormationPos(int posId) {
    constexpr std::array<float, kBoardSide> kRowHeights{0.27f, 0.30f, 0.33f, 0.36f, 0.39f, 0.41f, 0.44f};
    return kRowHeights[posId >= 0 && posId < kCellCount ? posId / kBoardSide : 0];
}

// A level without a table row gives the largest int, so the comparison in `CheckCanMerge` refuses
// the merge.
int FormationGameData::MergeStage(int armyLevel) {
    const auto row = Cfg::C::CArmyLvUpCfg::I(armyLevel);
    return row ? row->Stage() : std::numeric_limits<int>::max();
}

// A merge adds 1 to the army id, so that id must also be a player's army. An empty cell has id 0
// and fails the first test.
bool FormationGameData::HasNextLevel(const TBaseArmyFormation& army) {
    return army.armyId > 0 && army.level != ArmyConfig::MAX_SOLIDER_LEVEL &&
           HeroGameData::IsPlayersArmy(army.armyId + 1);
}

bool FormationGameData::CheckCanMerge(const Cell& cell) {
    return cell && HasNextLevel(*cell) && GameData::I().LevelData().CurrGameLevel() >= MergeStage(cell->level);
}

// An entry's position in the config list becomes its cell number. Cells after the end of a shorter
// list stay 0, which means empty.
std::array<int, FormationGameData::kCellCount> FormationGameData::DefaultBoard() {
    std::array<int, kCellCount> armyIds{};
    std::ranges::transform(ArmyConfig::DEFAULT_ARMY_CACHE_INFO, armyIds.begin(), &ArmyCacheInfo::armyId);
    return armyIds;
}

// Fills a temporary object, so the table can be read without touching the player's board or flags.
std::array<int, FormationGameData::kCellCount> FormationGameData::ReadUnlockLevels() {
    FormationGameData reader;
    reader.InitFormationLockData();
    return reader.unlockLevels_;
}

void FormationGameData::InitFormation() {
    // Keeps `SaveFormation` from writing a half-loaded board over the save record.
    isInit_ = false;
    absent_ = {};
    const auto& saved = GameData::I().ServerData().GetFormation();
    // The default board is used only if nothing at all is saved. Otherwise cells that the record
    // does not mention start empty.
    auto armyIds = saved.empty() ? DefaultBoard() : std::array<int, kCellCount>{};
    for (const auto& [posId, armyId] : saved) {
        // The cell is shown as empty, but the army is kept in `absent_`, which `SaveFormation`
        // includes when it writes the record.
        if (HeroGameData::IsOfUnknownKind(armyId)) {
            absent_.AddFromBoard(posId, armyId);
        } else {
            armyIds.at(posId) = armyId;
        }
    }
    for (int posId = 0; posId < kCellCount; ++posId) {
        formation_[posId] = std::make_shared<TBaseArmyFormation>(armyIds[posId], posId, /*isDeploy=*/true);
    }
    // The unlock levels must be read before `SyncFormationLock` compares them with the game level.
    InitFormationLockData();
    InieFormationBagData();
    SyncFormationLock();
    isInit_ = true;
}

// Cells without a table row keep unlock level 0, so they count as unlocked from game level 0.
void FormationGameData::InitFormationLockData() {
    unlockLevels_ = {};
    const auto& rows = Cfg::C::CFormationCfg::RawList();
    for (int row = 0; row < std::min<int>(rows.size(), kBoardSide); ++row) {
        for (int column = 0; column < kBoardSide; ++column) AddFormtionLockData(row, column, *rows[row]);
    }
}

// Row 2 with index 3 writes cell 2 * 7 + 3 = 17 from `K4`.
void FormationGameData::AddFormtionLockData(int row, int index, const Cfg::G::CFormationCfg& levels) {
    const std::array columns{levels.K1(), levels.K2(), levels.K3(), levels.K4(), levels.K5(), levels.K6(), levels.K7()};
    unlockLevels_.at(row * kBoardSide + index) = columns.at(std::min(index, kBoardSide - 1));
}

// Also walks through saved slots beyond the bag's size. With 51 saved slots, armies in slots 49
// and 50 go to `absent_` instead of being dropped. `absent_` must have been cleared before.
void FormationGameData::InieFormationBagData() {
    const auto& saved = GameData::I().ServerData().GetFormationBag();
    for (int slot = 0; slot < std::max<int>(kCellCount, std::ssize(saved)); ++slot) {
        const int armyId = slot < std::ssize(saved) ? saved[slot].ArmyId : 0;
        const bool isAbsent = armyId != 0 && (slot >= kCellCount || HeroGameData::IsOfUnknownKind(armyId));
        if (isAbsent) absent_.AddFromBag(slot, armyId);
        if (slot >= kCellCount) continue;
        bag_[slot] = std::make_shared<TBaseArmyFormation>(isAbsent ? 0 : armyId, slot, /*isDeploy=*/false);
    }
}

// Finds the lowest unlock level above the current one. At game level 3 with unlock levels 1, 3, 5
// and 8, this is 5, and each cell with level 5 is marked as next.
void FormationGameData::SyncFormationLock() {
    const int level = GameData::I().LevelData().CurrGameLevel();
    std::optional<int> nextUnlock;
    for (const int unlockLevel : unlockLevels_) {
        if (unlockLevel > level) nextUnlock = std::min(unlockLevel, nextUnlock.value_or(unlockLevel));
    }
    for (int posId = 0; posId < kCellCount; ++posId) {
        if (!formation_[posId]) continue;
        TBaseArmyFormation& cell = *formation_[posId];
        cell.isUnLock = level >= unlockLevels_[posId];
        // If everything is unlocked, `nextUnlock` is empty and equals no number, so the next line
        // does not dereference it.
        cell.isNextUnlock = unlockLevels_[posId] == nextUnlock;
        cell.nextUnlockLevel = cell.isNextUnlock ? *nextUnlock : 0;
    }
}

void FormationGameData::SaveFormation() {
    if (!isInit_) return;
    std::vector<cspb::FormationData> board;
    std::vector<cspb::FormationBagData> bag;
    for (int index = 0; index < kCellCount; ++index) {
        // The array index is saved as the position, so swapping two pointers in `formation_` is
        // enough to record a move.
        board.push_back({.PosId = index, .ArmyId = formation_[index]->armyId});
        bag.push_back({.ArmyId = bag_[index]->armyId});
    }
    absent_.PutInto(board, bag);
    GameData::I().ServerData().UpdataFormationData(std::move(board));
    GameData::I().ServerData().UpdateFormationBagData(std::move(bag));
    if (const auto& army = GameLevelMgr::I().playerArmy) army->SyncArmyFormation();
}

FormationGameData::Cell FormationGameData::GetMatrixByPosId(int posId) const {
    return posId >= 0 && posId < kCellCount ? formation_[posId] : nullptr;
}

FormationGameData::Cell FormationGameData::UnlockedCell(int posId) const {
    const Cell cell = GetMatrixByPosId(posId);
    return cell && cell->isUnLock ? cell : nullptr;
}

int FormationGameData::IndexOfTag(const std::string& tag) const {
    const std::vector<int> found = IndicesWhere(formation_, [&](const auto& cell) { return cell.tag == tag; });
    return found.empty() ? -1 : found.front();
}

FormationGameData::Cell FormationGameData::GetMatrix(const std::string& tag) const {
    return GetMatrixByPosId(IndexOfTag(tag));
}

std::array<int, FormationGameData::kCellCount> FormationGameData::GetFormationIds() const {
    std::array<int, kCellCount> armyIds{};
    std::ranges::transform(formation_, armyIds.begin(), [](const Cell& cell) { return cell ? cell->armyId : 0; });
    return armyIds;
}

int FormationGameData::GetFormationCount() const { return std::ranges::count_if(formation_, HoldsArmy); }

std::vector<FormationGameData::Cell> FormationGameData::GetFormationBagValidIds() const {
    std::vector<Cell> slots;
    std::ranges::copy_if(bag_, std::back_inserter(slots), HoldsArmy);
    return slots;
}

// Id 0 finds the first empty slot, which is how `AddFormationBag` looks for room.
int FormationGameData::GetFormationBagmatrixById(int armyId) const {
    const std::vector<int> slots = IndicesWhere(bag_, [&](const auto& slot) { return slot.armyId == armyId; });
    return slots.empty() ? -1 : slots.front();
}

FormationGameData::Cell FormationGameData::BagSlotWith(int armyId) const {
    const int slot = GetFormationBagmatrixById(armyId);
    return slot < 0 ? nullptr : bag_[slot];
}

// Compares type and level instead of the id. Returns nothing if the model cell has no config row.
std::vector<int> FormationGameData::FindSameLevelMatrixByPosId(int posId) const {
    const Cell model = GetMatrixByPosId(posId);
    if (!model || !model->cfg) return {};
    return IndicesWhere(formation_, [&](const auto& cell) {
        return cell.cfg && cell.cfg->ArmyType() == model->cfg->ArmyType() && cell.level == model->level;
    });
}

std::vector<int> FormationGameData::FindSameLevelMatrixByArmyID(int armyId) const {
    return IndicesWhere(formation_, [&](const auto& cell) { return cell.cfg && cell.armyId == armyId; });
}

bool FormationGameData::CheckHasAutoMergeList(int armyId, bool includeFormation) const {
    // Bag and board share these counts, so one army in the bag and an equal one on the board make
    // a pair. The lambda captures the map by reference, so the counts survive from one `any_of` to
    // the next.
    std::map<int, int> countById;
    const auto completesPair = [&](const Cell& cell) {
        return CheckCanMerge(cell) && (armyId == -1 || cell->armyId == armyId) && ++countById[cell->armyId] > 1;
    };
    return std::ranges::any_of(bag_, completesPair) ||
           (includeFormation && std::ranges::any_of(formation_, completesPair));
}

std::vector<int> FormationGameData::FreeCells() const {
    return IndicesWhere(formation_, [](const auto& cell) { return cell.isUnLock && cell.armyId == 0; });
}

int FormationGameData::FreePlaces() const {
    return std::ssize(FreeCells()) + std::ssize(IndicesWhere(bag_, [](const auto& slot) { return slot.armyId == 0; }));
}

}  // namespace Game::Data
