#pragma once

#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"
#include "net/events/EventArgs.h"
#include "net/events/TEventType.h"

/// The client's event bus. Main thread only.
class EventMgr {
public:
    /// Removes all listeners.
    static void Initialize();

    /// A listener has one callback per event. If the listener already has a callback for the event, replaces the
    /// callback at the same position in the order.
    static void RegisterEvent(TEventType type, Callback<EventArgs&> callback, const ListenerKey& listener);

    static void RegisterEvent(TEventType type, Callback<> callback, const ListenerKey& listener);

    static void UnregisterEvent(TEventType type, const ListenerKey& listener);

    /// Removes the listener from every event.
    static void UnregisterEvent(const ListenerKey& listener);

    /// Removes every listener of the event.
    static void UnregisterEvent(TEventType type);

    /// Calls the listeners immediately, in the order of their registration. Adding or removing a listener during the
    /// call takes effect in the next call. If a listener throws, the exception reaches the caller and the remaining
    /// listeners are skipped.
    static void FireEvent(TEventType type, EventArgs args = {});
};
