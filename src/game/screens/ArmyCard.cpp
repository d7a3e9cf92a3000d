/*
 * Fills card templates from an army's row in the configuration. The two card layouts differ only
 * in picture and atlas, and share the frame colour and the badge, which can also be shown alone.
 */
#include "game/screens/ArmyCard.h"

#include "foundation/config/rows/CArmyCfg.h"
#include "ui/tools/UITools.h"

namespace UI::ArmyCard {
namespace {

void ShowRarity(const View& card, const Cfg::G::CArmyCfg& army) {
    card["Quality"].SetColor(UITools::GetQualityColor(army.Rarity()));
    ShowBadge(card["LevelIcon"], army);
}

}  // namespace

void ShowSquare(const View& card, const Cfg::G::CArmyCfg& army) {
    card["Head"].SetSprite(kSquareAtlas, army.Image());
    ShowRarity(card, army);
}

void ShowUpright(const View& card, const Cfg::G::CArmyCfg& army) {
    card["Img"].SetSprite(kAtlas, army.Icon());
    ShowRarity(card, army);
}

void ShowBadge(const View& badge, const Cfg::G::CArmyCfg& army) {
    // White text is not readable on the amber badge.
    constexpr int kAmberRarity = 5;
    badge.SetSprite("BattleAtlas", UITools::GetLevelIconName(army.Rarity()));
    // The number comes from `Quality`, while the icon and the text colour follow `Rarity`.
    badge["Text"].SetNumber(army.Quality());
    badge["Text"].SetColor(army.Rarity() == kAmberRarity ? kInk : Color::White());
}

}  // namespace UI::ArmyCard
