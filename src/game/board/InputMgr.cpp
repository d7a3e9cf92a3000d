/*
 * Connects the engine's gestures to game events through one table. `Init` and `Dispose` both walk
 * this table, so the publishers that are added are the same ones that are removed.
 */
#include "game/board/InputMgr.h"

#include "engine/platform/Gestures.h"
#include "net/events/EventMgr.h"

namespace Game {
namespace {

template <TEventType event>
void Publish(const Gesture& gesture) {
    EventMgr::FireEvent(event, {gesture});
}

constexpr std::pair<Gestures::Kind, void (*)(const Gesture&)> kPublishers[] = {
    {Gestures::Kind::TouchStart, Publish<TEventType::OnClickDown>},
    {Gestures::Kind::TouchUp, Publish<TEventType::OnClickUp>},
    {Gestures::Kind::DragStart, Publish<TEventType::OnDragStart>},
    {Gestures::Kind::Drag, Publish<TEventType::OnDrag>},
    {Gestures::Kind::DragEnd, Publish<TEventType::OnDragEnd>},
};

}  // namespace

void InputMgr::Init() {
    // The controller also marks the manager as initialized. Without this check, a second call
    // would add the publishers again and replace the controller.
    if (synthesisCtrl) return;
    for (const auto& [kind, publish] : kPublishers) Gestures::On(kind).Add(publish);
    synthesisCtrl = std::make_unique<SynthesisController>();
}

void InputMgr::Dispose() {
    if (synthesisCtrl) synthesisCtrl->Dispose();
    synthesisCtrl = nullptr;
    for (const auto& [kind, publish] : kPublishers) Gestures::On(kind).Remove(publish);
}

}  // namespace Game
