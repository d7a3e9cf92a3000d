#pragma once

#include "game/screens/View.h"

namespace UI {

/// Shows how many packs of the current cycle the player has bought. The last pack of a cycle has three cards. The
/// slider needs a child "Curr" for the number of bought packs, and may have a child "Lmt" for the length of the cycle.
/// If the table has no row for the length, only logs a message.
void ShowDrawCycle(const View& slider);

}  // namespace UI
