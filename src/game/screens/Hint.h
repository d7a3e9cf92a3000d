#pragma once

#include "game/screens/View.h"

namespace UI {

/// Hides `bubble`, and lets each tap on `button` show it for two seconds.
void OfferHint(const View& button, const View& bubble);

}  // namespace UI
