#pragma once

#include <span>

#include "engine/object/Callback.h"
#include "engine/object/CallbackList.h"
#include "map/touch/Gesture.h"

namespace Qelt::Map {

/// Recognises the gestures that have listeners, at most one gesture per frame. Checks the gestures in the order of
/// `GestureType`. A recognised gesture cancels the others.
class GestureManager {
public:
    using Listener = Callback<Gesture&>;

    /// Does nothing if the listener is already registered.
    static void RegisterGestureListener(GestureType gestureType, Listener listener);
    static void UnregisterGestureListener(GestureType gestureType, const Listener& listener);

    static void Update(std::span<ITouch* const> touches);
    /// While disabled, `Update` does nothing and gestures keep their state.
    static void SetEnable(bool enable);

    static CallbackList<Gesture&>& GetGestureCallbacks(GestureType gestureType);
    static void ResetGesture(Gesture& gesture);
    static void CancelOtherGestures(const Gesture& delivered);
};

}  // namespace Qelt::Map
