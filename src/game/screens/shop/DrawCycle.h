#pragma once

#include "game/screens/View.h"

namespace UI {

/// Shows the progress towards the next pack with three cards: on the slider from 0 to 1, as a count in its child
/// "Curr", and with the cycle's length in "Lmt", if that child exists. If the setting is missing, logs this and changes
/// nothing.
void ShowDrawCycle(const View& slider);

}  // namespace UI
