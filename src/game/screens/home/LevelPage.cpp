/*
 * Draws the block of ten consecutive levels that holds the current one. Show works out the block's
 * first level, then for each slot ShowDisc picks the look by comparing the slot's level with the
 * current one, and ShowRewards sets the bubbles from what GameLevel returns. Nothing is kept
 * between calls.
 */
#include "game/screens/home/LevelPage.h"

#include "base/Format.h"
#include "battle/levels/GameLevel.h"
#include "engine/ui/UiRect.h"
#include "engine/ui/graphics/Shadow.h"
#include "engine/ui/graphics/Text.h"
#include "foundation/config/rows/CArmyCfg.h"
#include "game/screens/ArmyCard.h"
#include "ui/widgets/QeltImage.h"

namespace UI::LevelPage {
namespace {

constexpr Color kNumberColor{0, 0.318f, 0.408f, 1};
/// The tint of the white discs of future levels. The grey effect alone does not change white.
constexpr Color kFutureTint = Color32{0xE4, 0xE9, 0xF0}.ToColor();
constexpr int kNumberSize = 42;
constexpr int kCurrentNumberSize = 57;

// Positions of the diamond bubble's lower edge, relative to the centre of the level's disc. The second position is for
// levels that also have an army bubble.
constexpr Vector2 kGemsOverDisc{0, 81};
constexpr Vector2 kGemsBesideArmy{159, 117};

// The level is 64-bit because the last slots of a page can lie beyond the range of int.
void ShowDisc(const View& item, int64_t level, int currentLevel) {
    const bool isCurrent = level == currentLevel;
    item.SetSprite("MainViewAtlas", isCurrent ? "menu_img_2" : "menu_img_4");
    Image& disc = *item.Get<Image>();
    disc.SetNaturalSize();
    item.SetColor(level > currentLevel ? kFutureTint : Color::White());
    // The else branch is needed because items are reused: a disc drawn grey as a future level must
    // lose the effect once the player reaches it.
    if (level > currentLevel)
        Qelt::UI::QeltImage::SetSpriteGrey(disc);
    else
        Qelt::UI::QeltImage::SetSpriteNormal(disc);

    const View number = item["Text"];
    number.SetNumber(level);
    number.SetColor(isCurrent ? Color::White() : kNumberColor);
    number.Get<Text>()->SetFontSize(isCurrent ? kCurrentNumberSize : kNumberSize);
    number.Get<Shadow>()->SetEnabled(isCurrent);
}

void ShowRewards(const View& item, int level) {
    const int gems = GameLevel::GetLevelRewardGem(level);
    const int armyId = GameLevel::GetLevelRewardArmy(level);
    // Both bubbles are optional; an item without one skips its block.
    if (const View bubble = item["TipDiamond"]) {
        bubble.Show(gems > 0);
        bubble["Text"].SetText(Format("x{0}", gems));
        bubble["Tail"].Show(armyId <= 0);
        bubble.Get<UiRect>()->SetAnchoredPosition(armyId > 0 ? kGemsBesideArmy : kGemsOverDisc);
    }
    if (const View bubble = item["TipArmy"]) {
        bubble.Show(armyId > 0);
        // The config row is dereferenced, so it is looked up only for a real army id.
        if (armyId > 0) ArmyCard::ShowSquare(bubble["Cell"], *Cfg::C::CArmyCfg::I(armyId));
    }
}

}  // namespace

void Show(const View& road, int currentLevel) {
    // Level 23 gives 23 - 22 % 10 = 21, a page of 21 to 30. Level 20 gives 20 - 19 % 10 = 11, so a
    // multiple of ten closes its page instead of opening the next.
    const int64_t first = currentLevel - (currentLevel - 1) % showLevelCount;
    for (int index = 0; index < showLevelCount; ++index) {
        const View item = road[Format("Item{0}", index + 1)];
        ShowDisc(item, first + index, currentLevel);
        // ShowRewards takes an int, so levels beyond INT32_MAX are clamped to it rather than
        // narrowed.
        ShowRewards(item, static_cast<int>(std::min<int64_t>(first + index, INT32_MAX)));
    }
}

}  // namespace UI::LevelPage
