#pragma once

#include "game/screens/View.h"

namespace UI {

/// Shows the progress towards the next pack with three cards. The slider's child "Curr" shows how many packs were
/// bought. Its child "Lmt", if there is one, shows how many are needed. Does nothing except logging if the setting for
/// the number of packs is missing.
void ShowDrawCycle(const View& slider);

}  // namespace UI
