#pragma once

#include "game/screens/View.h"

namespace UI {

/// Shows the progress towards the next pack with three cards: the number of packs bought in the slider's child "Curr",
/// and the number needed in the child "Lmt", if that exists. If the setting for the number needed is missing, logs
/// this and changes nothing.
void ShowDrawCycle(const View& slider);

}  // namespace UI
