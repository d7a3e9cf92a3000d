#pragma once

#include "engine/object/CallbackList.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Qelt {

/// The first argument of a handler is the object that reports the event.
using UIEvent = CallbackList<Ref<SceneObject>, const PointerEvent&>;
using BaseEvent = CallbackList<Ref<SceneObject>, const SelectionEvent&>;

DESCRIBED_ENUM(EventTriggerType, Up, Down, Click, BeginDrag, Drag, EndDrag, Select, Deselect, LongPressBegin,
               LongPressInProgress, LongPressInterupt, LongPressEnd);

}  // namespace Qelt
