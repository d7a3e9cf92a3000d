#pragma once

#include "base/Enum.h"

namespace Qelt::Act {

/// Which of an actor's two time scales an animation uses.
DESCRIBED_ENUM(SpeedControlType, SCT_CONSTANT, SCT_SHOW_TIME);

}  // namespace Qelt::Act
