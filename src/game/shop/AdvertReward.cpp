#include "game/shop/AdvertReward.h"

#include <algorithm>

#include "foundation/config/rows/CConfigCfg.h"
#include "game/save/GameData.h"
#include "net/link/GameClock.h"

namespace Game::Data::AdvertReward {
namespace {

const Cfg::G::CConfigCfg& AdvertSettings() { return *Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kAdvertRow); }

/// Returns the save record. If `GameClock` is set, first resets an advert count from an earlier day, and replaces a
/// time stamp in the future by the current time.
ServerGameData& RecordOfToday() {
    ServerGameData& record = GameData::I().ServerData();
    if (!GameClock::IsSet()) return record;
    // If the clock was set back, the time stamp may be in the future and would prolong the cooldown.
    if (GameClock::Since(record.GetLastWatchAdsTimeStamp()) < 0) record.UpdateLastWatchAdsTime(GameClock::Now());
    if (record.GetWatchAdsCount() != 0 && !GameClock::IsToday(record.GetLastWatchAdsTimeStamp())) {
        record.UpdateWatchAdsCount(0);
    }
    return record;
}

}  // namespace

int32_t Diamonds() { return AdvertSettings().K1(); }

int32_t PerDay() { return std::max(AdvertSettings().K2(), 0); }

int32_t CooldownSeconds() { return std::max(AdvertSettings().K3(), 0); }

int32_t LeftToday() { return PerDay() - std::clamp(RecordOfToday().GetWatchAdsCount(), 0, PerDay()); }

int64_t CooldownLeftMilliseconds() {
    const int64_t stamp = RecordOfToday().GetLastWatchAdsTimeStamp();
    const int64_t length = int64_t{CooldownSeconds()} * 1000;
    return stamp == 0 ? 0 : length - std::clamp<int64_t>(GameClock::Since(stamp), 0, length);
}

Refusal Check() {
    if (LeftToday() == 0) return Refusal::UsedUp;
    return CooldownLeftMilliseconds() > 0 ? Refusal::CoolingDown : Refusal::None;
}

bool Grant() {
    ServerGameData& record = RecordOfToday();
    if (!record.GetSyncData() || Check() != Refusal::None) return false;
    record.UpdateWatchAdsCount(record.GetWatchAdsCount() + 1);
    record.UpdateLastWatchAdsTime(GameClock::Now());
    GameData::I().CurrencyData().OnSyncCurrencyData(0, Diamonds());
    return true;
}

}  // namespace Game::Data::AdvertReward
