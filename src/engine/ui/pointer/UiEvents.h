#pragma once

#include "base/Guard.h"
#include "engine/ui/UiComponent.h"
#include "engine/ui/pointer/PointerHandlers.h"

/// Delivers events to handlers, and knows the one selected object.
class UiEvents {
public:
    static Ref<SceneObject> Selected();
    /// The object that was selected hears of it first. Empty selects nothing.
    static void Select(Ref<SceneObject> object);
    static void SelectByPointer(Ref<SceneObject> object);

    /// The nearest active object at or above `object` that has an enabled `Handler`, or empty.
    template <class Handler>
    static Ref<SceneObject> NearestWith(Ref<SceneObject> object) {
        while (object && !(object->ActiveInHierarchy() && FindEnabled<Handler>(*object))) object = object->Parent();
        return object;
    }

    /// To every enabled handler on `object`, unless that is empty or inactive. What one throws is logged.
    template <class Handler, class Event>
    static void Send(Ref<SceneObject> object, void (Handler::*method)(const Event&), const Event& event) {
        if (!object || !object->ActiveInHierarchy()) return;
        ForEachEnabled<Handler>(*object, [&](Handler& handler) { Guard([&] { (handler.*method)(event); }); });
    }

    /// To the nearest object at or above `object` that handles it.
    template <class Handler, class Event>
    static void SendUpwards(Ref<SceneObject> object, void (Handler::*method)(const Event&), const Event& event) {
        Send(NearestWith<Handler>(object), method, event);
    }
};
