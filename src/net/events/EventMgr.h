#pragma once

#include "engine/object/Callback.h"
#include "engine/object/ListenerKey.h"
#include "net/events/EventArgs.h"
#include "net/events/TEventType.h"

/// The client's own event bus, for the main thread only.
class EventMgr {
public:
    /// Starts without listeners.
    static void Initialize();

    /// A listener has one callback for each event: a second one takes the first one's place in the order.
    static void RegisterEvent(TEventType type, Callback<EventArgs&> callback, const ListenerKey& listener);

    /// For a callback that does not look at the arguments.
    static void RegisterEvent(TEventType type, Callback<> callback, const ListenerKey& listener);

    static void UnregisterEvent(TEventType type, const ListenerKey& listener);

    /// Removes the listener from every event.
    static void UnregisterEvent(const ListenerKey& listener);

    /// Removes every listener of the event.
    static void UnregisterEvent(TEventType type);

    /// Calls the listeners at once, in the order of their registration; changes to them count from the next firing on.
    /// What a listener throws ends the firing and reaches the caller.
    static void FireEvent(TEventType type, EventArgs args = {});
};
