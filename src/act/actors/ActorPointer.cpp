/*
 * Connects an actor to UI events through a single `EventTriggerListener`, which `listener_`
 * caches. Adding a handler looks for the component while none is cached, whereas removing and
 * enabling use only what an earlier search has found.
 */
#include "act/actors/Actor.h"
#include "core/log/D.h"
#include "ui/input/EventTriggerListener.h"

namespace Qelt::Act {

void Actor::AddListener(std::string_view eventType, UIEvent::Listener handler) {
    FindListener(node_);
    if (CanAddListener()) listener_->AddListener(eventType, std::move(handler));
}

void Actor::AddListener(EventTriggerType eventType, UIEvent::Listener handler) {
    FindListener(node_);
    if (CanAddListener()) listener_->AddListener(eventType, std::move(handler));
}

// The node is searched before the model, so a listener on the node wins. With `unique`, the old
// handlers of this event type must go before the new one is added, or the new one would be at risk
// too.
void Actor::AddListener(EventTriggerType eventType, UIEvent::Listener handler, bool unique) {
    FindListener(node_);
    FindListener(model_);
    if (!CanAddListener()) return;
    if (unique) RemoveAllListener(eventType);
    listener_->AddListener(eventType, std::move(handler));
}

void Actor::RemoveListener(std::string_view eventType, const UIEvent::Listener& handler) {
    if (CanRemoveListener()) listener_->RemoveListener(eventType, handler);
}

void Actor::RemoveListener(EventTriggerType eventType, const UIEvent::Listener& handler) {
    if (CanRemoveListener()) listener_->RemoveListener(eventType, handler);
}

void Actor::SetEventTriggerListenerEnable(bool enabled) {
    if (listener_) listener_->SetEnabled(enabled);
}

// Once `listener_` is set, further calls change nothing, so callers can search several holders in
// order of preference.
void Actor::FindListener(const Ref<SceneObject>& holder) {
    if (!listener_ && holder) listener_ = holder->GetComponent<EventTriggerListener>();
}

bool Actor::CanAddListener() const {
    if (!listener_) D::Warning("Failed to add listener: EventTriggerListener not found.");
    return static_cast<bool>(listener_);
}

bool Actor::CanRemoveListener() const {
    if (!listener_) D::Warning("[Actor] Failed to remove listener: EventTriggerListener not found.");
    return static_cast<bool>(listener_);
}

}  // namespace Qelt::Act
