/*
 * Brings a save record into a state in which numbers are in range and armies stand where the
 * player can use them. `RepairRecord` corrects the numbers, then lets `Places` read board and bag
 * into arrays, rearrange them there and write them back. Armies that cannot be shown pass through
 * `AbsentArmies` and rejoin the lists at the very end. The repair relies on the config tables, and
 * `CanRepairRecords` tells whether they are fit for it.
 */
#include "game/save/SaveRepair.h"

#include <algorithm>
#include <ranges>

#include "foundation/config/rows/CArmyCfg.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "foundation/config/rows/CFormationCfg.h"
#include "game/armies/FormationGameData.h"
#include "game/armies/HeroGameData.h"
#include "game/save/AbsentArmies.h"
#include "game/tutorial/TutorialMgr.h"
#include "protocol/codec/MessageJson.h"

namespace Game::Data {
namespace {

constexpr int kPlaces = FormationGameData::kCellCount;
/// The end of the year 9999.
constexpr int64_t kLatestStamp = 253'402'300'799'999;

/// The armies on the board and in the bag. The constructor repairs their places.
class Places {
public:
    explicit Places(const cspb::SyncData& record) : level_(std::max(record.CurrentLevel, 1)) {
        // An empty list stands for the default board, not for a board without armies.
        if (record.Formation.empty()) board_ = FormationGameData::DefaultBoard();
        std::vector<int> misplaced;
        const auto place = [&](ArmyIds& places, int64_t index, int armyId) {
            // The first army keeps a place that is named twice. If two entries name cell 3, the
            // second army is misplaced and gets another place later, as does one with an index
            // outside the array.
            const bool fits = index >= 0 && index < kPlaces && places[index] == 0;
            (fits ? places[index] : misplaced.emplace_back()) = armyId;
        };
        // An id that passes neither test is dropped.
        for (const auto& [posId, armyId] : record.Formation) {
            if (HeroGameData::IsPlayersArmy(armyId)) place(board_, posId, armyId);
            if (HeroGameData::IsOfUnknownKind(armyId)) absent_.AddFromBoard(posId, armyId);
        }
        const bool bagIsFull = IsFull(record.FormationBag);
        for (int slot = 0; const auto& [armyId] : record.FormationBag) {
            // An army behind the last slot is set aside only if the regular slots are all taken.
            // Otherwise `place` finds its index too high and hands it to `misplaced`, from where
            // it can fill a gap.
            const bool hasNoRoom = HeroGameData::IsPlayersArmy(armyId) && slot >= kPlaces && bagIsFull;
            if (hasNoRoom || HeroGameData::IsOfUnknownKind(armyId)) {
                absent_.AddFromBag(slot, armyId);
            } else if (HeroGameData::IsPlayersArmy(armyId)) {
                place(bag_, slot, armyId);
            }
            // Also counts entries that were dropped or set aside, because an entry's position in
            // the list is its slot number.
            ++slot;
        }

        // Moves armies off locked cells, because the player could not move them.
        for (int posId = 0; posId < kPlaces; ++posId) {
            // The army is copied before its cell is cleared. `AddArmy` skips locked cells, so it
            // cannot choose the same one, and if it finds no room, the army stays where it is and
            // is not lost.
            if (board_[posId] != 0 && IsLocked(posId) && AddArmy(board_[posId])) board_[posId] = 0;
        }
        // Comes after all armies with a valid place have taken it. `kPlaces` is one past the last
        // slot, so `PutInto` treats the old place as taken and adds the army to the end of a full
        // bag.
        for (const int armyId : misplaced) {
            if (!AddArmy(armyId)) absent_.AddFromBag(kPlaces, armyId);
        }
        // Must come last, because the steps above can still bring an army onto the board.
        EnsureArmyOnBoard();
    }

    /// Writes board and bag into the record. Does not fill an empty `Formation` if the board is the default board, nor
    /// an empty `FormationBag` if the bag is empty, because the empty list means the same.
    void WriteTo(cspb::SyncData& record) const {
        if (!record.Formation.empty() || board_ != FormationGameData::DefaultBoard()) {
            // Gives the list one entry per cell in the order of the cells, as `PutInto` requires.
            // Surplus entries can be cut off, because their armies have been read already.
            record.Formation.resize(kPlaces);
            for (int posId = 0; posId < kPlaces; ++posId) record.Formation[posId] = {posId, board_[posId]};
        }
        if (!record.FormationBag.empty() || bag_ != ArmyIds{}) {
            record.FormationBag.resize(kPlaces);
            for (int slot = 0; slot < kPlaces; ++slot) record.FormationBag[slot] = {bag_[slot]};
        }
        // Must follow the rewriting above, which would overwrite or cut off the absent armies.
        absent_.PutInto(record.Formation, record.FormationBag);
    }

private:
    /// Army ids, 0 for a free place.
    using ArmyIds = std::array<int, kPlaces>;

    static bool IsFull(const std::vector<cspb::FormationBagData>& bag) {
        // Armies of unknown kind count as well, because they keep their slots in the stored bag.
        return std::ranges::count_if(bag | std::views::take(kPlaces), [](const auto& slot) {
                   return HeroGameData::IsPlayersArmy(slot.ArmyId) || HeroGameData::IsOfUnknownKind(slot.ArmyId);
               }) == kPlaces;
    }

    // A cell with unlock level 5 is locked at level 4 and open at level 5.
    bool IsLocked(int posId) const { return unlockLevels_[posId] > level_; }

    /// Adds the army to the first free unlocked cell, otherwise to the bag. Returns false if both are full.
    bool AddArmy(int armyId) {
        for (int posId = 0; posId < kPlaces; ++posId) {
            if (board_[posId] != 0 || IsLocked(posId)) continue;
            board_[posId] = armyId;
            return true;
        }
        const auto slot = std::ranges::find(bag_, 0);
        if (slot != bag_.end()) *slot = armyId;
        return slot != bag_.end();
    }

    void EnsureArmyOnBoard() {
        if (board_ != ArmyIds{}) return;
        const auto spare = std::ranges::find_if(bag_, [](int armyId) { return armyId != 0; });
        if (spare == bag_.end()) {
            board_ = FormationGameData::DefaultBoard();
        } else {
            // `exchange` empties the slot before `AddArmy` runs, so the army is moved and not
            // doubled. If all cells are locked, the emptied slot guarantees that it fits back into
            // the bag.
            AddArmy(std::exchange(*spare, 0));
        }
    }

    int level_;
    ArmyIds unlockLevels_ = FormationGameData::ReadUnlockLevels();
    ArmyIds board_{};
    ArmyIds bag_{};
    AbsentArmies absent_;
};

void RepairNumbers(cspb::SyncData& record) {
    for (int32_t* count :
         {&record.GoldResCount, &record.DiamondResCount, &record.CurrentLevel, &record.WatchAdsCount}) {
        *count = std::max(*count, 0);
    }
    for (int64_t* stamp : {&record.FakeWarStartTimeStamp, &record.LastWatchAdsTimeStamp}) {
        // A stamp out of range is cleared and not moved to the nearest limit, which would leave a
        // time in the far future.
        if (*stamp < 0 || *stamp > kLatestStamp) *stamp = 0;
    }
    // The count runs from 0 to one below the cycle length: with a cycle of 10, a stored 10 becomes
    // 9.
    record.FlashcardCount = std::clamp(record.FlashcardCount, 0, HeroGameData::CycleLength() - 1);
    record.CurTutorialStep = std::clamp(record.CurTutorialStep, 0, static_cast<int>(Tutorial::TutorStep::STEP_NONE));
}

}  // namespace

bool CanRepairRecords() {
    const auto isSound = [](Cfg::H::Table& table) { return static_cast<bool>(table.Check()); };
    // `&&` stops at the first table that fails, so the default board is examined only after all
    // three have passed.
    return isSound(Cfg::C::CArmyCfg::Storage()) && isSound(Cfg::C::CFormationCfg::Storage()) &&
           isSound(Cfg::C::CConfigCfg::Storage()) &&
           std::ranges::all_of(FormationGameData::DefaultBoard(),
                               [](int armyId) { return armyId == 0 || HeroGameData::IsPlayersArmy(armyId); });
}

// Returns the names of the top-level fields that were changed, or an empty list if the record
// needed no repair. A single moved army reports its whole list as one name.
std::vector<std::string> RepairRecord(cspb::SyncData& record) {
    const cspb::SyncData original = record;
    RepairNumbers(record);
    // The constructor copies all it needs, so the same record can be read and then overwritten.
    Places(record).WriteTo(record);
    // An unchanged record returns here and is spared the conversion to JSON, which serves only to
    // find the names.
    if (record == original) return {};

    const Json before = ProtoBuf::MessageToJson(original);
    std::vector<std::string> changed;
    const Json after = ProtoBuf::MessageToJson(record);
    for (const auto& [name, value] : after.AsObject()) {
        if (value != before[name]) changed.push_back(name);
    }
    return changed;
}

}  // namespace Game::Data
