#pragma once

#include "game/screens/View.h"

namespace Cfg::G {
struct CArmyCfg;
}

/// An army on a card, whose template has the frame "Quality" and the badge "LevelIcon".
namespace UI::ArmyCard {

inline constexpr char kAtlas[] = "SoldiersCardAtlas";
inline constexpr char kSquareAtlas[] = "SoldiersCardSquareAtlas";

/// With head and shoulders in "Head".
void ShowSquare(const View& card, const Cfg::G::CArmyCfg& army);
/// With the whole soldier in "Img".
void ShowUpright(const View& card, const Cfg::G::CArmyCfg& army);
/// The army's level in "Text", on the colour of its rarity.
void ShowBadge(const View& badge, const Cfg::G::CArmyCfg& army);

}  // namespace UI::ArmyCard
