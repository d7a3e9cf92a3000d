#pragma once

#include "engine/object/CallbackList.h"
#include "engine/ui/pointer/PointerEvent.h"

namespace Qelt {

/// Handlers get the object that sent the event first.
using UIEvent = CallbackList<Ref<SceneObject>, const PointerEvent&>;
/// Handlers get the object that sent the event first.
using BaseEvent = CallbackList<Ref<SceneObject>, const SelectionEvent&>;

DESCRIBED_ENUM(EventTriggerType, Up, Down, Click, BeginDrag, Drag, EndDrag, Select, Deselect, LongPressBegin,
               LongPressInProgress, LongPressInterupt, LongPressEnd);

}  // namespace Qelt
