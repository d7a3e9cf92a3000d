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

    /// A listener has one callback per event. A second call replaces the callback and keeps its position in the order.
    static void RegisterEvent(TEventType type, Callback<EventArgs&> callback, const ListenerKey& listener);

    /// The same for a callback without arguments.
    static void RegisterEvent(TEventType type, Callback<> callback, const ListenerKey& listener);

    static void UnregisterEvent(TEventType type, const ListenerKey& listener);

    /// Removes the listener from every event.
    static void UnregisterEvent(const ListenerKey& listener);

    /// Removes every listener of the event.
    static void UnregisterEvent(TEventType type);

    /// Calls the listeners immediately, in the order of their registration. Listeners that are added or removed during
    /// the call take effect in the next one. If a listener throws, the exception reaches the caller and the remaining
    /// listeners are skipped.
    static void FireEvent(TEventType type, EventArgs args = {});
};
