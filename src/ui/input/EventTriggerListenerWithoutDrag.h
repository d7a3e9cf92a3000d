#pragma once

#include "ui/input/PointerListener.h"

namespace Qelt {

/// The listener for things inside a list: it leaves all drags to the objects above it.
class EventTriggerListenerWithoutDrag : public PointerListener {};

}  // namespace Qelt
