/*
 * Keeps gold and diamonds in two fields in front of the save record, and shortens amounts for
 * display. Reads go through `ResGold` and `ResDiamond`, and writes through the setters, which
 * change field and record together. The map of `GetCurrencyDic` is refilled from the two getters
 * at each call, so it is never a source of its own.
 */
#include "game/progress/CurrencyGameData.h"

#include <cmath>

#include "base/Format.h"
#include "base/Guard.h"
#include "base/Saturate.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"

namespace Game::Data {
namespace {

constexpr int kGoldType = static_cast<int>(GameCurrencyEnum::CURRENCY_GOLD);
constexpr int kDiamondType = static_cast<int>(GameCurrencyEnum::CURRENCY_DIAMOND);

}  // namespace

std::string CurrencyGameData::GetResourceShowStr(int64_t count) {
    struct Unit {
        double size;
        const char* suffix;
    };
    // The largest unit comes first, and the first one that gives at least 1 wins. 1500 is too
    // small for B and M and gives 1.5 with K, while 999 fails all three and is printed in full
    // below.
    for (const Unit& unit : {Unit{1e9, "B"}, Unit{1e6, "M"}, Unit{1e3, "K"}}) {
        const double units = static_cast<double>(count) / unit.size;
        if (std::abs(units) < 1) continue;
        // The tolerance drops a decimal that would only show a zero: 1,000,400 is 1.0004 million
        // and becomes "1M".
        const bool isWhole = std::abs(units - std::trunc(units)) < 0.001;
        return ToText(units, isWhole ? "0" : "0.0") + unit.suffix;
    }
    return ToText(count);
}

int32_t CurrencyGameData::ResGold() {
    if (resGold_ == 0) resGold_ = GameData::I().ServerData().GetGoldResCount();
    return resGold_;
}

int32_t CurrencyGameData::ResDiamond() {
    if (resDiamond_ == 0) resDiamond_ = GameData::I().ServerData().GetDiamondResCount();
    return resDiamond_;
}

void CurrencyGameData::SetResGold(int32_t value) {
    resGold_ = value;
    GameData::I().ServerData().UpdateData(kGoldType, value);
}

void CurrencyGameData::SetResDiamond(int32_t value) {
    resDiamond_ = value;
    GameData::I().ServerData().UpdateData(kDiamondType, value);
}

const std::map<int, int32_t>& CurrencyGameData::GetCurrencyDic() {
    // Both entries are overwritten at each call, so the map is also complete again after
    // `Dispose`.
    currencyDic_[kGoldType] = ResGold();
    currencyDic_[kDiamondType] = ResDiamond();
    return currencyDic_;
}

int32_t CurrencyGameData::GetCurrencyCount(int type) {
    const auto& amounts = GetCurrencyDic();
    const auto found = amounts.find(type);
    return found == amounts.end() ? 0 : found->second;
}

void CurrencyGameData::OnSyncCurrencyData(int32_t resGoldCount, int32_t resDiaMondCount) {
    // Reads through `ResGold`, not the field, so that the sum starts from the saved amount if
    // nothing has been cached yet.
    SetResGold(Saturate::Add(ResGold(), resGoldCount));
    SetResDiamond(Saturate::Add(ResDiamond(), resDiaMondCount));
    // Fired after both amounts are stored, so that a listener that reads them gets the new totals.
    Guard([] { EventMgr::FireEvent(TEventType::UpdateCoinCount); });
}

}  // namespace Game::Data
