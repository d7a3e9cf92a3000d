#pragma once

#include "game/screens/View.h"

namespace UI {

/// The way to the next pack with three cards, on a slider from 0 to 1 with the count in "Curr" and, if it has that
/// child, the cycle's length in "Lmt". Without the setting it stays as it is, and the log says so.
void ShowDrawCycle(const View& slider);

}  // namespace UI
