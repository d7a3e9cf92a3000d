/*
 * Registers one callback for each event type and passes an event on to the virtual `Handler` only
 * while the stage is in charge.
 */
#include "app/stages/GSHandler.h"

#include "app/stages/GSSwitchMgr.h"
#include "core/log/D.h"
#include "net/events/EventMgr.h"

GSHandler::GSHandler(const IGState& stage, const std::vector<TEventType>& eventTypes) {
    for (const TEventType type : eventTypes) {
        const auto handle = [handler = this, &stage, type](EventArgs& args) {
            if (GSSwitchMgr::IsInCharge(stage)) handler->Handler(type, args);
        };
        // The callbacks hold a raw pointer to the handler, so `Dispose` must remove them by this
        // key before it is destroyed.
        EventMgr::RegisterEvent(type, handle, this);
    }
}

GSHandler::~GSHandler() { Dispose(); }

void GSHandler::Handler(TEventType type, const EventArgs&) { Qelt::D::Warning("GSHandler:{0}", type); }

void GSHandler::Dispose() { EventMgr::UnregisterEvent(this); }
