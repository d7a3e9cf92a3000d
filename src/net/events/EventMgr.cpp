#include "net/events/EventMgr.h"

#include "base/Immortal.h"
#include "net/events/ListenerTable.h"

namespace {

Immortal<ListenerTable<TEventType, EventArgs&>> Listeners;

}  // namespace

void EventMgr::Initialize() { Listeners() = {}; }

void EventMgr::RegisterEvent(TEventType type, Callback<EventArgs&> callback, const ListenerKey& listener) {
    Listeners().Set(type, listener, std::move(callback));
}

void EventMgr::RegisterEvent(TEventType type, Callback<> callback, const ListenerKey& listener) {
    Listeners().Set(type, listener, [callback](EventArgs&) { callback(); });
}

void EventMgr::UnregisterEvent(TEventType type, const ListenerKey& listener) { Listeners().Remove(type, listener); }

void EventMgr::UnregisterEvent(const ListenerKey& listener) { Listeners().RemoveListener(listener); }

void EventMgr::UnregisterEvent(TEventType type) { Listeners().RemoveTopic(type); }

void EventMgr::FireEvent(TEventType type, EventArgs args) { Listeners().Call(type, args); }
