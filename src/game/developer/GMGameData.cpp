/*
 * Builds the table of developer commands once, in the constructor, grouped under display titles.
 * Each entry wraps a plain action in a list listener that drops the tapped cell and the event. The
 * actions hold no reference to this object. They look up the game's singletons when they run, not
 * when the table is built.
 */
#include "game/developer/GMGameData.h"

#include "foundation/storage/GamePlayerPrefs.h"
#include "game/save/GameData.h"
#include "game/screens/bars/TopResourceMgr.h"

namespace Game::Data {
namespace {

GMGameData::GMItem Command(std::string title, Callback<> action) {
    return {std::move(title), [action](Ref<SceneObject>, const PointerEvent&) { action(); }};
}

void FlyGold() {
    if (const auto bar = Logic::TopResourceMgr::I().TopRes()) bar->Fly(GameCurrencyEnum::CURRENCY_GOLD);
}

void JumpToLevel100() {
    GameData::I().LevelData().SetCurrGameLevel(100);
    // Send the new level at once. Otherwise, the next synchronization could restore a higher level from the server.
    GameData::I().ServerData().PushAtOnce();
}

}  // namespace

GMGameData::GMGameData() {
    const std::pair<const char*, GameCurrencyEnum> currencies[] = {{"充值金币", GameCurrencyEnum::CURRENCY_GOLD},
                                                                   {"充值钻石", GameCurrencyEnum::CURRENCY_DIAMOND}};
    for (const auto& [name, currency] : currencies) {
        // Two currencies with three amounts give six commands: gold 100, 1000 and 10000, then the
        // same for diamonds. The title is the name followed by the amount, such as "充值金币100".
        for (const int count : {100, 1000, 10000}) {
            const int type = static_cast<int>(currency);
            gmInfo["充值"].push_back(Command(name + std::to_string(count), [=] { RechargeMoney(type, count); }));
        }
    }
    gmInfo["战斗"] = {Command("跳到100关", &JumpToLevel100)};
    gmInfo["数据"] = {Command("清除缓存", &GamePlayerPrefs::RemoveALlData),
                      Command("清除服务器存档数据", [] { GameData::I().ServerData().CleanServerData(); }),
                      Command("主动同步服务器存档数据", [] { GameData::I().ServerData().SyncToServer(); })};
    gmInfo["测试"] = {Command("测试飞金币", &FlyGold)};
}

void GMGameData::RechargeMoney(int currencyEnum, int count) {
    const auto amountOf = [&](GameCurrencyEnum currency) {
        return currencyEnum == static_cast<int>(currency) ? count : 0;
    };
    // Both amounts go into one call, so the currency that was not chosen gets 0: 1000 gold becomes
    // (1000, 0).
    GameData::I().CurrencyData().OnSyncCurrencyData(amountOf(GameCurrencyEnum::CURRENCY_GOLD),
                                                    amountOf(GameCurrencyEnum::CURRENCY_DIAMOND));
}

}  // namespace Game::Data
