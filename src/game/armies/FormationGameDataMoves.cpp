// The functions of `FormationGameData` that change board and bag.

#include <algorithm>

#include "base/OrderedMap.h"
#include "battle/armies/TBaseArmyFormation.h"
#include "core/localization/LocalizationMgr.h"
#include "core/log/D.h"
#include "engine/scene/SceneObject.h"
#include "foundation/audio/AudioMgr.h"
#include "game/board/TerrainMgr.h"
#include "game/save/GameData.h"
#include "ui/tools/UITools.h"

using Qelt::Localization::LocalizationMgr;

namespace Game::Data {
namespace {

// Like the other helpers here, does not save. The caller saves once the whole move is complete.
void EmptyCell(TBaseArmyFormation& cell) {
    cell.UnloadActor(/*updatePlayerArmy=*/true);
    cell.ClearSoliders(cell.posId);
}

void ReplaceArmy(TBaseArmyFormation& cell, int armyId) {
    cell.ClearSoliders(cell.posId);
    cell.CreatNewActor(armyId, cell.posId, /*isCreat=*/true);
    cell.FaceNorth();
}

void EmptySlot(TBaseArmyFormation& slot) { slot.RemoveMatrix(0, slot.posId, /*isRemoveObj=*/false); }

void PutInSlot(TBaseArmyFormation& slot, int armyId) { slot.CreatNewActor(armyId, slot.posId, /*isCreat=*/false); }

}  // namespace

// Prefers the board and takes the lowest free cell. Both paths save, because `AddFormationBag`
// saves by itself.
int FormationGameData::CreatMatrixByEmpty(int id) {
    const std::vector<int> freeCells = FreeCells();
    if (freeCells.empty()) {
        if (!AddFormationBag(id)) throw std::logic_error("There is no free place for a new army");
        return kInBag;
    }
    const int posId = freeCells.front();
    formation_[posId]->CreatNewActor(id, posId, /*isCreat=*/true);
    SaveFormation();
    return posId;
}

std::vector<int> FormationGameData::CreatMatrixByEmpty(const std::vector<int>& ids) {
    // Checked before the first army is placed, so a call that does not fit changes nothing. With
    // two free cells and one free slot, three ids give two cell numbers and `kInBag`, and four ids
    // throw.
    if (std::ssize(ids) > FreePlaces()) throw std::logic_error("There are too few free places for the new armies");
    std::vector<int> posIds;
    for (const int id : ids) posIds.push_back(CreatMatrixByEmpty(id));
    return posIds;
}

bool FormationGameData::AddFormationBag(int id) {
    // An empty slot has army id 0, so this finds the first free one.
    const Cell slot = BagSlotWith(0);
    if (!slot) return false;
    PutInSlot(*slot, id);
    SaveFormation();
    return true;
}

// Swaps the cell objects, not their contents. Both are unlocked, so their lock flags stay right in
// the new places and need no `SyncFormationLock`.
bool FormationGameData::ExchangeMatrixByPosId(int fromPosId, int toPosId) {
    const bool allowed = UnlockedCell(fromPosId) && UnlockedCell(toPosId);
    if (allowed) std::swap(formation_[fromPosId], formation_[toPosId]);
    // Runs for a refused swap too. It then sends the soldiers back to the cells they came from. A
    // number outside the board is skipped.
    for (const int posId : {fromPosId, toPosId}) {
        if (const Cell cell = GetMatrixByPosId(posId)) cell->UpdateSoliders(posId);
    }
    if (allowed) SaveFormation();
    return allowed;
}

bool FormationGameData::SynthesisMatrix(int fromPosId, int toPosId) {
    const Cell from = UnlockedCell(fromPosId);
    const Cell to = UnlockedCell(toPosId);
    // `from == to` stops an army from merging with itself. Two empty cells have equal ids, but
    // `HasNextLevel` refuses id 0. The game level is not checked here.
    if (!from || !to || from == to || from->armyId != to->armyId || !HasNextLevel(*from)) return false;
    // Read before `EmptyCell` changes the source cell. Two armies with id 12 become one with id
    // 13.
    const int mergedId = from->armyId + 1;
    EmptyCell(*from);
    ReplaceArmy(*to, mergedId);
    if (to->armyId != mergedId) Qelt::D::Error("合成有问题!!");
    SaveFormation();
    return true;
}

bool FormationGameData::FormationToBag(int posId) {
    const Cell cell = UnlockedCell(posId);
    if (!cell || cell->armyId == 0) return false;
    // The board must keep at least one army, so the move needs two or more.
    const bool isLastArmy = GetFormationCount() < 2;
    if (isLastArmy || !BagSlotWith(0)) {
        cell->UpdateSoliders(posId);
        cell->gameObject->SetActive(true);
        UITools::PopText(LocalizationMgr::Get(isLastArmy ? "ui_toast_none" : "ui_toast_bag_full"));
        return false;
    }
    // The id must be copied before the cell is emptied, because the bag receives it afterwards.
    const int armyId = cell->armyId;
    EmptyCell(*cell);
    // A free slot was confirmed above, so the army is not lost here. This call also saves the
    // emptied cell.
    return AddFormationBag(armyId);
}

bool FormationGameData::BagToFormation(int armyId, int posId) {
    const Cell slot = BagSlotWith(armyId);
    const Cell cell = UnlockedCell(posId);
    // Id 0 has to be refused explicitly, because `BagSlotWith(0)` finds an empty slot instead of
    // null.
    if (armyId == 0 || !slot || !cell || cell->armyId != 0) return false;
    EmptySlot(*slot);
    ReplaceArmy(*cell, armyId);
    SaveFormation();
    return true;
}

bool FormationGameData::BagSynthesisToFormation(int armyId, int posId) {
    const Cell slot = BagSlotWith(armyId);
    const Cell cell = UnlockedCell(posId);
    // `HasNextLevel` is tested before `CheckCanMerge`, so a failure of the latter can only mean
    // that the game level is too low. That is what the toast says.
    if (!slot || !cell || cell->armyId != armyId || !HasNextLevel(*slot)) return false;
    if (!CheckCanMerge(slot)) {
        ShowMergeLock(*slot);
        return false;
    }
    ReplaceArmy(*cell, armyId + 1);
    EmptySlot(*slot);
    if (cell->armyId != armyId + 1) Qelt::D::Error("背包上阵合成有问题!!");
    SaveFormation();
    TerrainMgr::I().CelebrateMerge(posId);
    return true;
}

void FormationGameData::ShowMergeLock(const TBaseArmyFormation& army) {
    UITools::PopText(LocalizationMgr::Format("ui_toast_merge_lock", MergeStage(army.level)));
}

bool FormationGameData::BagSwapToFormation(int armyId, int posId) {
    const Cell slot = BagSlotWith(armyId);
    const Cell cell = UnlockedCell(posId);
    if (armyId == 0 || !slot || !cell) return false;
    // Remembered before `ReplaceArmy` overwrites it. If the cell was empty, this is 0 and the slot
    // stays empty, so the swap becomes a plain move.
    const int replacedId = cell->armyId;
    ReplaceArmy(*cell, armyId);
    EmptySlot(*slot);
    if (replacedId != 0) PutInSlot(*slot, replacedId);
    SaveFormation();
    return true;
}

// Groups mergeable slots by army id and merges pairs until no group has two. If the game level
// allows it, four armies with id 11 in slots 0 to 3 first become 12 in slot 0, then 12 in slot 2,
// and these become 13 in slot 0. The result lists slots 0 and 2, although slot 2 is empty again.
std::vector<FormationGameData::Cell> FormationGameData::MergeAllBagFormation() {
    OrderedMap<int, std::vector<Cell>> slotsById;
    const auto addToGroup = [&](const Cell& slot) {
        // `CheckCanMerge` also rejects empty slots, so they form no group.
        if (CheckCanMerge(slot)) slotsById[slot->armyId].push_back(slot);
    };
    std::ranges::for_each(bag_, addToGroup);

    std::vector<Cell> merged;
    while (true) {
        const auto pair = std::ranges::find_if(slotsById, [](const auto& group) { return group.second.size() > 1; });
        if (pair == slotsById.end()) break;
        auto& [armyId, slots] = *pair;
        const Cell receiver = slots[0];
        EmptySlot(*slots[1]);
        PutInSlot(*receiver, armyId + 1);
        // Both used slots leave the group before the receiver is added to its new one.
        // `addToGroup` may insert a group into the map, so `armyId` and `slots` are not used after
        // it.
        slots.erase(slots.begin(), slots.begin() + 2);
        // The merged army joins a group only if it may merge again. Each round leaves one army
        // fewer, so the loop ends.
        addToGroup(receiver);
        if (std::ranges::count(merged, receiver) == 0) merged.push_back(receiver);
    }
    SaveFormation();
    return merged;
}

// If `cell` is null, creates an empty cell, because the board must have no null cells.
void FormationGameData::SyncMatrix(int index, Cell cell) {
    Cell& place = formation_.at(index);
    if (!cell && place) {
        cell = std::make_shared<TBaseArmyFormation>(0, index, /*isDeploy=*/true);
        // The replacement gets a scene object only if the old cell had one.
        if (place->gameObject) cell->CreateFormationObject();
    }
    place = std::move(cell);
    // The lock flags are stored in the cell object, so a new object needs them computed for its
    // place.
    SyncFormationLock();
    SaveFormation();
}

// Looks the cell up by tag and empties it in place, so the board keeps a non-null cell there.
void FormationGameData::RemoveMatrix(const TBaseArmyFormation& cell) {
    if (const Cell found = GetMatrix(cell.tag)) found->UpdateMatrix(0, found->posId);
    SaveFormation();
}

void FormationGameData::RemoveAllMatrix() {
    for (const Cell& cell : formation_) {
        if (cell) cell->UpdateMatrix(0, cell->posId);
    }
    SaveFormation();
}

void FormationGameData::ExchangeMatrix(const TBaseArmyFormation& first, const TBaseArmyFormation& second) {
    ExchangeMatrixByTag(first.tag, second.tag);
}

// Unlike `ExchangeMatrixByPosId`, accepts locked cells. The flags travel with the swapped objects,
// so they are computed again afterwards.
void FormationGameData::ExchangeMatrixByTag(const std::string& firstTag, const std::string& secondTag) {
    const IndexPair found = FindMatrixIndexByTag(firstTag, secondTag);
    if (!found) return;
    const auto [first, second] = *found;
    std::swap(formation_[first], formation_[second]);
    for (const int posId : {first, second}) formation_[posId]->UpdateSoliders(posId);
    SyncFormationLock();
    SaveFormation();
}

FormationGameData::IndexPair FormationGameData::FindMatrixIndex(const TBaseArmyFormation& first,
                                                                const TBaseArmyFormation& second) const {
    return FindMatrixIndexByTag(first.tag, second.tag);
}

FormationGameData::IndexPair FormationGameData::FindMatrixIndexByTag(const std::string& firstTag,
                                                                     const std::string& secondTag) const {
    // A tag that is not found gives -1, which the next function reports as an error.
    return FindMatrixIndexByPosId(IndexOfTag(firstTag), IndexOfTag(secondTag));
}

FormationGameData::IndexPair FormationGameData::FindMatrixIndexByPosId(int firstPosId, int secondPosId) const {
    if (GetMatrixByPosId(firstPosId) && GetMatrixByPosId(secondPosId)) return std::pair(firstPosId, secondPosId);
    Qelt::D::Error("要交换的方阵不在当前阵容中");
    return std::nullopt;
}

}  // namespace Game::Data
