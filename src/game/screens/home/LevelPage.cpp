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
constexpr int kNumberSize = 42;
constexpr int kCurrentNumberSize = 57;

/// Where a bubble's lower edge stands over the disc's middle, and how large it is.
struct BubblePlace {
    float height;
    float scale;
};

constexpr BubblePlace kAlone{81, 1};
// A level that gives both carries the gems on top of the army.
constexpr BubblePlace kArmyBelowGems{72, 0.84f};
constexpr BubblePlace kGemsOverArmy{196, 0.76f};

void Place(const View& bubble, BubblePlace place) {
    bubble.Get<UiRect>()->SetAnchoredPosition({0, place.height});
    bubble->SetLocalScale({place.scale, place.scale, 1});
}

void ShowDisc(const View& item, int64_t level, int currentLevel) {
    const bool isCurrent = level == currentLevel;
    item.SetSprite("MainViewAtlas", isCurrent ? "menu_img_2" : "menu_img_4");
    Image& disc = *item.Get<Image>();
    disc.SetNaturalSize();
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
    if (const View bubble = item["TipDiamond"]) {
        bubble.Show(gems > 0);
        bubble["Text"].SetText(Format("x{0}", gems));
        Place(bubble, armyId > 0 ? kGemsOverArmy : kAlone);
    }
    if (const View bubble = item["TipArmy"]) {
        bubble.Show(armyId > 0);
        if (armyId > 0) ArmyCard::ShowSquare(bubble["Cell"], *Cfg::C::CArmyCfg::I(armyId));
        Place(bubble, gems > 0 ? kArmyBelowGems : kAlone);
    }
}

}  // namespace

void Show(const View& road, int currentLevel) {
    const int64_t first = currentLevel - (currentLevel - 1) % showLevelCount;
    for (int index = 0; index < showLevelCount; ++index) {
        const View item = road[Format("Item{0}", index + 1)];
        ShowDisc(item, first + index, currentLevel);
        ShowRewards(item, static_cast<int>(std::min<int64_t>(first + index, INT32_MAX)));
    }
}

}  // namespace UI::LevelPage
