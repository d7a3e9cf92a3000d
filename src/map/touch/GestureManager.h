#pragma once

#include <span>

#include "engine/object/Callback.h"
#include "engine/object/CallbackList.h"
#include "map/touch/Gesture.h"

namespace Qelt::Map {

/// Recognises the gestures that have listeners. A frame delivers at most one, the first in the order of their types,
/// and that cancels the others.
class GestureManager {
public:
    using Listener = Callback<Gesture&>;

    /// A listener is held once, however often it is registered.
    static void RegisterGestureListener(GestureType gestureType, Listener listener);
    static void UnregisterGestureListener(GestureType gestureType, const Listener& listener);

    static void Update(std::span<ITouch* const> touches);
    /// While it is off, all gestures stay as they are.
    static void SetEnable(bool enable);

    static CallbackList<Gesture&>& GetGestureCallbacks(GestureType gestureType);
    static void ResetGesture(Gesture& gesture);
    static void CancelOtherGestures(const Gesture& delivered);
};

}  // namespace Qelt::Map
