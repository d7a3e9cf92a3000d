#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/progress/GameCurrencyEnum.h"

namespace Game::Data {

/// Gold and diamonds. An amount is taken from the save record until it is not 0; from then on the one kept here is the
/// truth, and every change is written through.
class CurrencyGameData {
public:
    /// 999, 1K, 1.5K, 2.5M, 1B.
    static std::string GetResourceShowStr(int64_t count);

    int32_t ResGold();
    int32_t ResDiamond();
    void SetResGold(int32_t value);
    void SetResDiamond(int32_t value);

    /// The amounts by the number of their `GameCurrencyEnum`.
    const std::map<int, int32_t>& GetCurrencyDic();
    void InitCurrencyDic() { GetCurrencyDic(); }
    /// 0 for a number that is no currency.
    int32_t GetCurrencyCount(int type);

    /// Adds both amounts, saturating, and fires `UpdateCoinCount`. Whoever spends has tested that he can.
    void OnSyncCurrencyData(int32_t resGoldCount, int32_t resDiaMondCount);

    void ResetLevelInfo() { levelGold = levelDiamond = levelDieCount = 0; }
    void Dispose() { currencyDic_.clear(); }

    // What the level that is being fought has brought so far. Only a victory pays.
    int32_t levelGold = 0;
    int32_t levelDiamond = 0;
    int32_t levelDieCount = 0;

private:
    std::map<int, int32_t> currencyDic_;
    int32_t resGold_ = 0;
    int32_t resDiamond_ = 0;
};

}  // namespace Game::Data
