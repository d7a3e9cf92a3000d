/*
 * Fills a slider and its number labels from the count of gold packs bought and the length of the
 * cycle.
 */
#include "game/screens/shop/DrawCycle.h"

#include "base/Log.h"
#include "engine/ui/controls/Slider.h"
#include "foundation/config/rows/CConfigCfg.h"
#include "game/save/GameData.h"
#include "game/shop/Purchases.h"

namespace UI {

void ShowDrawCycle(const View& slider) {
    if (!Cfg::C::CConfigCfg::I(Cfg::G::CConfigCfg::kCycleRow))
        return Log::Info("<color=red>faild to get CConfig where id = 4!!</color>");
    const int length = Game::Data::Purchases::CycleLength();
    const int count = Game::Data::GameData::I().HeroData().GoldNumCha;
    // The casts prevent integer division, which would give 0 for a count of 3 in a cycle of 10
    // instead of 0.3.
    slider.Get<Slider>()->SetNormalizedValue(static_cast<float>(count) / static_cast<float>(length));
    slider["Curr"].SetNumber(count);
    if (const View limit = slider["Lmt"]) limit.SetNumber(length);
}

}  // namespace UI
