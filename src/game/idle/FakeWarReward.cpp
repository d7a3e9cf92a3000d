#include "game/idle/FakeWarReward.h"

#include <algorithm>

#include "engine/maths/Maths.h"
#include "foundation/config/rows/CFakeWarRewardCfg.h"
#include "game/idle/FakeWarConfig.h"
#include "game/save/GameData.h"
#include "net/link/GameClock.h"

using Game::Data::GameData;

namespace Game::Level {
namespace {

/// Returns the gold per hour of the first tier whose `Level` is above `level`. If there is no such tier, returns the
/// gold of the last tier, or 0 if there are no tiers.
int32_t HourlyGoldAt(int level) {
    int32_t gold = 0;
    for (const auto& tier : Cfg::C::CFakeWarRewardCfg::RawList()) {
        gold = tier->Gold();
        if (tier->Level() > level) break;
    }
    return gold;
}

}  // namespace

void FakeWarReward::InitFakeWarReward() {
    Data::ServerGameData& record = GameData::I().ServerData();
    fakeWarTime = record.GetFakeWarStartTimeStamp();
    // A start time in the future comes from a wrong clock. The reward would be negative until that time.
    if (fakeWarTime == 0 || GameClock::Since(fakeWarTime) < 0) {
        fakeWarTime = GameClock::Now();
        record.UpdateFakeWarStartTimeStamp(fakeWarTime);
    }
    CalculateFakeWarReward();
}

int64_t FakeWarReward::GetFakeWarTime() {
    const int64_t seconds = GameClock::Since(fakeWarTime) / 1000;
    isFullReward = seconds > FakeWarConfig::FakeWarRewardFullTime;
    // The lower bound prevents an overflow when the caller multiplies the result by the gold per hour.
    return std::clamp<int64_t>(seconds, std::numeric_limits<int32_t>::min(), FakeWarConfig::FakeWarRewardFullTime);
}

bool FakeWarReward::GetIsFull() {
    GetFakeWarTime();
    return isFullReward;
}

void FakeWarReward::CalculateFakeWarReward() {
    nowOutputGold = HourlyGoldAt(GameData::I().LevelData().CurrGameLevel());
    const int64_t gold = GetFakeWarTime() * nowOutputGold / FakeWarConfig::FakeWarRewardTime;
    goldCount = Maths::CeilToInt(static_cast<float>(gold));
    GameData::I().ServerData().UpdateFakeWarResCount(goldCount);
    GameData::I().ServerData().UpdateFakeWarResEff(nowOutputGold);
}

bool FakeWarReward::GetReward() {
    CalculateFakeWarReward();
    const int32_t gold = std::exchange(goldCount, 0);
    if (gold == 0) return false;

    fakeWarTime = GameClock::Now();
    isFullReward = false;
    Data::ServerGameData& record = GameData::I().ServerData();
    record.ClearFakeWarTime();
    record.UpdateFakeWarStartTimeStamp(fakeWarTime);
    if (gold > 0) GameData::I().CurrencyData().OnSyncCurrencyData(gold, 0);
    return gold > 0;
}

}  // namespace Game::Level
