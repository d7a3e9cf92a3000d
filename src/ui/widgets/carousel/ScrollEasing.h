#pragma once

#include "base/Enum.h"

DESCRIBED_ENUM(ScrollEasing, LINEAR, EASE_IN, EASE_OUT, EASE_IN_OUT, EASE_OUT_IN, EASE_IN_BACK, EASE_OUT_BACK,
               EASE_IN_OUT_BACK, EASE_OUT_IN_BACK, EASE_IN_ELASTIC, EASE_OUT_ELASTIC, EASE_IN_OUT_ELASTIC,
               EASE_IN_BOUNCE, EASE_OUT_BOUNCE, EASE_IN_OUT_BOUNCE, EASE_OUT_IN_BOUNCE, EASE_IN_TO_OUT_ELASTIC);

/// Returns the progress of an animation when the fraction `p` of its duration has passed. The progress is 0 for `p` = 0
/// and 1 for `p` = 1.
float Eased(ScrollEasing easing, float p);
