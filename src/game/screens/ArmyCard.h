#pragma once

#include "game/screens/View.h"

namespace Cfg::G {
struct CArmyCfg;
}

/// Fills a card with an army. The card's template must have the frame "Quality" and the badge "LevelIcon".
namespace UI::ArmyCard {

inline constexpr char kAtlas[] = "SoldiersCardAtlas";
inline constexpr char kSquareAtlas[] = "SoldiersCardSquareAtlas";

/// Shows head and shoulders, in the child "Head".
void ShowSquare(const View& card, const Cfg::G::CArmyCfg& army);
/// Shows the whole soldier, in the child "Img".
void ShowUpright(const View& card, const Cfg::G::CArmyCfg& army);
/// Shows the army's level in the child "Text", and the badge in the colour of the army's rarity.
void ShowBadge(const View& badge, const Cfg::G::CArmyCfg& army);

}  // namespace UI::ArmyCard
