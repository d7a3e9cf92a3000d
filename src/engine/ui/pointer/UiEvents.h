#pragma once

#include "base/Guard.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// Sends events to handlers, and stores the selected object. Only one object is selected at a time.
class UiEvents {
public:
    static Ref<SceneObject> Selected();
    /// Deselects the previous object first. Pass null to deselect without a new selection.
    static void Select(Ref<SceneObject> object);
    static void SelectByPointer(Ref<SceneObject> object);

    /// Returns the nearest active object at or above `object` that has an enabled `Handler`, or null.
    template <class Handler>
    static Ref<SceneObject> NearestWith(Ref<SceneObject> object) {
        while (object && !(object->ActiveInHierarchy() && FindEnabled<Handler>(*object))) object = object->Parent();
        return object;
    }

    /// Calls `method` of every enabled handler on `object`. Does nothing if the object is null or inactive. Logs
    /// exceptions.
    template <class Handler, class Event>
    static void Send(Ref<SceneObject> object, void (Handler::*method)(const Event&), const Event& event) {
        if (!object || !object->ActiveInHierarchy()) return;
        ForEachEnabled<Handler>(*object, [&](Handler& handler) { Guard([&] { (handler.*method)(event); }); });
    }

    /// Sends the event to the nearest object at or above `object` that has a handler for it.
    template <class Handler, class Event>
    static void SendUpwards(Ref<SceneObject> object, void (Handler::*method)(const Event&), const Event& event) {
        Send(NearestWith<Handler>(object), method, event);
    }
};
