#pragma once

#include "game/screens/View.h"

namespace UI {

/// Lets a tap on `button` show `bubble`, which is otherwise hidden, until two seconds after the last tap.
void OfferHint(const View& button, const View& bubble);

}  // namespace UI
