#pragma once

#include "ui/input/PointerListener.h"

namespace Qelt {

/// A listener for the items of a list. Does not handle drags, so that the list receives them.
class EventTriggerListenerWithoutDrag : public PointerListener {};

}  // namespace Qelt
