/*
 * Checks that the shop shortcuts reach the shop through hooks and do nothing while these are
 * empty. JumpToShop only opens the shop, and the other two only place its view.
 */
#include <gmock/gmock.h>

#include "ui/panels/GameHooks.h"
#include "ui/tools/UITools.h"

namespace {

using testing::ElementsAre;
using testing::Pair;

TEST(ShopShortcutsTest, ShortcutsDoNothingUntilThereIsAShop) {
    const auto useAll = [] {
        UITools::JumpToShop(/*isScrollToBottom=*/true);
        UITools::ShopJumpCoin();
        UITools::JumpToShop(/*isScrollToBottom=*/false);
        UITools::ShopJumpStone();
    };
    useAll();

    std::vector<bool> openings;
    std::vector<std::pair<Vector2, Vector2>> views;
    auto& shop = UI::GameHooks::Get().shop;
    shop.open = [&](bool atBottom) { openings.push_back(atBottom); };
    shop.placeView = [&](Vector2 lower, Vector2 upper) { views.emplace_back(lower, upper); };
    useAll();
    // The hooks are shared and capture local vectors by reference, so they must be cleared before
    // the test ends.
    shop = {};
    EXPECT_THAT(openings, ElementsAre(true, false));
    EXPECT_THAT(views,
                ElementsAre(Pair(Vector2{0, 0}, Vector2{0, 2434}), Pair(Vector2{0, -783.25f}, Vector2{0, 1651.25f})));
}

}  // namespace
