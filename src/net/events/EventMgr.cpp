/*
 * Forwards the static event functions to one process-wide `ListenerTable`, which holds the
 * callbacks by event and listener and does the ordering and calling.
 */
#include "net/events/EventMgr.h"

#include "base/Immortal.h"
#include "net/events/ListenerTable.h"

namespace {

Immortal<ListenerTable<TEventType, EventArgs&>> gListeners;

}  // namespace

void EventMgr::Initialize() { *gListeners = {}; }

void EventMgr::RegisterEvent(TEventType type, Callback<EventArgs&> callback, const ListenerKey& listener) {
    gListeners->Set(type, listener, std::move(callback));
}

void EventMgr::RegisterEvent(TEventType type, Callback<> callback, const ListenerKey& listener) {
    // The wrapper drops the arguments, so both kinds of callback share one table. A listener has
    // one slot per event, so registering either kind replaces the other.
    gListeners->Set(type, listener, [callback](EventArgs&) { callback(); });
}

void EventMgr::UnregisterEvent(TEventType type, const ListenerKey& listener) { gListeners->Remove(type, listener); }

void EventMgr::UnregisterEvent(const ListenerKey& listener) { gListeners->RemoveListener(listener); }

void EventMgr::UnregisterEvent(TEventType type) { gListeners->RemoveTopic(type); }

// `args` belongs to this call. Listeners share it by reference, but their changes do not reach an
// object that the caller passed as a copy.
void EventMgr::FireEvent(TEventType type, EventArgs args) { gListeners->Call(type, args); }
