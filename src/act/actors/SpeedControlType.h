#pragma once

#include "base/Enum.h"

namespace Qelt::Act {

/// The two time scales of an actor. An act that plays an animation selects one of them.
DESCRIBED_ENUM(SpeedControlType, SCT_CONSTANT, SCT_SHOW_TIME);

}  // namespace Qelt::Act
