/*
 * Only registers the type; its behaviour comes unchanged from `PointerListener`.
 */
#include "ui/input/EventTriggerListenerWithoutDrag.h"

namespace Qelt {

REGISTER_TYPE(EventTriggerListenerWithoutDrag);

}  // namespace Qelt
