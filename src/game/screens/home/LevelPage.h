#pragma once

#include "game/screens/View.h"

/// The home screen's page of ten levels: the discs "Item1" to "Item10", with bubbles for the rewards.
namespace UI::LevelPage {

inline constexpr int showLevelCount = 10;

/// Shows the page that contains the current level.
void Show(const View& road, int currentLevel);

}  // namespace UI::LevelPage
