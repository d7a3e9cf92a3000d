// The part of `ServerGameData` that changes single fields of the record.

#include <limits>

#include "app/services/BILog.h"
#include "base/Immortal.h"
#include "foundation/storage/GamePlayerPrefs.h"
#include "game/progress/GameCurrencyEnum.h"
#include "game/save/ServerGameData.h"

namespace Game::Data {
namespace {

using cspb::SyncData;

// This total is kept in the settings on its own and is not part of the record.
constexpr std::string_view kTotalDrawsKey = "total_flush_card";

void Report(const std::string& event, const std::string& parameter, int value) {
    OrderedMap<std::string, int> parameters;
    parameters.Add(parameter, value);
    BILog::UserEvent(event, parameters);
}

}  // namespace

// Lets the getters work without a record: they then read one shared record of default values. List
// getters return references into the current record, so don't keep them across an `Init` or
// `CleanServerData`.
const SyncData& ServerGameData::Record() const {
    static Immortal<const SyncData> none;
    return syncData_ ? *syncData_ : *none;
}

// Changes the record in memory only. `Value` is deduced from the field alone, and the new value is
// converted to it, so a plain 0 also fits a 64-bit field.
template <class Value>
void ServerGameData::Set(Value SyncData::*field, std::type_identity_t<Value> value) {
    if (!syncData_) return;
    (*syncData_).*field = std::move(value);
}

// Sets one field and writes the whole record to the settings. To change two fields, use `Set` for
// the first, so that the record is written once.
template <class Value>
void ServerGameData::Store(Value SyncData::*field, std::type_identity_t<Value> value) {
    Set(field, std::move(value));
    SetLocalData();
}

void ServerGameData::UpdateData(int type, int32_t count) {
    if (type == static_cast<int>(GameCurrencyEnum::CURRENCY_GOLD)) Set(&SyncData::GoldResCount, count);
    if (type == static_cast<int>(GameCurrencyEnum::CURRENCY_DIAMOND)) Set(&SyncData::DiamondResCount, count);
    // Runs for any `type`; one that matches neither currency changes no count.
    SetLocalData();
}

void ServerGameData::UpdateCurrentLevelData(int32_t currentLevel) {
    // Tested here although `Store` also copes without a record, because the event must not be
    // reported for a level that is not saved.
    if (!syncData_) return;
    Report("current_level", "level", currentLevel);
    Store(&SyncData::CurrentLevel, currentLevel);
}

void ServerGameData::UpdataFormationData(std::vector<cspb::FormationData> formation) {
    Store(&SyncData::Formation, std::move(formation));
}

void ServerGameData::UpdateFormationBagData(std::vector<cspb::FormationBagData> bag) {
    Store(&SyncData::FormationBag, std::move(bag));
}

void ServerGameData::UpdateFlashcardCount(int32_t count) {
    if (!syncData_) return;
    Store(&SyncData::FlashcardCount, count);
    const int totalDraws = GamePlayerPrefs::GetInt(kTotalDrawsKey);
    // Each call adds one draw, whatever `count` is. The total stops at the largest `int` instead
    // of overflowing.
    if (totalDraws < std::numeric_limits<int>::max()) GamePlayerPrefs::SetInt(kTotalDrawsKey, totalDraws + 1);
}

void ServerGameData::UpdateFlashcardCost(int32_t type, int32_t cost) {
    // Not stored yet, so that the settings never hold the new cost with the old type.
    Set(&SyncData::FlashcardCost, cost);
    Store(&SyncData::FlashcardCostType, type);
}

void ServerGameData::UpdateFlushcardData(std::vector<cspb::FlushcardRewardData> armies) {
    Store(&SyncData::Flushcard, std::move(armies));
}

void ServerGameData::UpdateFakeWarResCount(int32_t count) { Set(&SyncData::FakeWarResCount, count); }

void ServerGameData::UpdateFakeWarResEff(int32_t rate) { Set(&SyncData::FakeWarResEff, rate); }

void ServerGameData::UpdateFakeWarStartTimeStamp(int64_t timeStamp) {
    // This one does store, so `beforeStore` must not call it: the store would start itself again.
    Store(&SyncData::FakeWarStartTimeStamp, timeStamp);
}

void ServerGameData::ClearFakeWarTime() {
    // Clears the amount and the rate; the start time keeps its value.
    Set(&SyncData::FakeWarResCount, 0);
    Store(&SyncData::FakeWarResEff, 0);
}

void ServerGameData::UpdateWatchAdsCount(int32_t count) { Store(&SyncData::WatchAdsCount, count); }

void ServerGameData::UpdateLastWatchAdsTime(int64_t timeStamp) { Store(&SyncData::LastWatchAdsTimeStamp, timeStamp); }

void ServerGameData::UpdateTutorialStep(int32_t step) {
    if (!syncData_) return;
    Report("tutorial_step", "step", step);
    Store(&SyncData::CurTutorialStep, step);
}

}  // namespace Game::Data
