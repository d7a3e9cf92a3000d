#pragma once

#include "game/screens/View.h"

/// The road of the home screen: ten levels, each a disc "Item1" to "Item10" with bubbles for what it gives.
namespace UI::LevelPage {

inline constexpr int showLevelCount = 10;

/// Shows the ten levels among which the current one is.
void Show(const View& road, int currentLevel);

}  // namespace UI::LevelPage
