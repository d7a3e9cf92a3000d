#pragma once

#include <cstdint>
#include <map>
#include <string>

#include "game/progress/GameCurrencyEnum.h"

namespace Game::Data {

/// The player's gold and diamonds, cached. While a cached amount is 0, each call reads the amount from the save record
/// again. Every change is saved at once.
class CurrencyGameData {
public:
    /// Returns a short text such as 999, 1K, 1.5K, 2.5M or 1B.
    static std::string GetResourceShowStr(int64_t count);

    int32_t ResGold();
    int32_t ResDiamond();
    void SetResGold(int32_t value);
    void SetResDiamond(int32_t value);

    /// The amounts by `GameCurrencyEnum`.
    const std::map<int, int32_t>& GetCurrencyDic();
    void InitCurrencyDic() { GetCurrencyDic(); }
    /// Returns 0 if `type` is not a `GameCurrencyEnum`.
    int32_t GetCurrencyCount(int type);

    /// Adds both amounts, saturating, and fires `UpdateCoinCount`. Before passing a negative amount, the caller must
    /// check that the player has enough.
    void OnSyncCurrencyData(int32_t resGoldCount, int32_t resDiaMondCount);

    void ResetLevelInfo() { levelGold = levelDiamond = levelDieCount = 0; }
    void Dispose() { currencyDic_.clear(); }

    // The gold, diamonds and dead enemies of the current fight. Gold and diamonds are paid after a victory. Until then,
    // `levelDiamond` is 0.

    int32_t levelGold = 0;
    int32_t levelDiamond = 0;
    int32_t levelDieCount = 0;

private:
    std::map<int, int32_t> currencyDic_;
    int32_t resGold_ = 0;
    int32_t resDiamond_ = 0;
};

}  // namespace Game::Data
