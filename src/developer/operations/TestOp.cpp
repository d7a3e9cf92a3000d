/*
 * Publishes test operations under names and forwards them to the components' callbacks, the event
 * manager, the game server or the save record. The background and foreground operations are
 * composed of the pause and focus operations, so each of them sends two notifications.
 */
#include "developer/operations/TestOp.h"

#include "engine/scene/NotifyComponents.h"
#include "game/save/GameData.h"
#include "net/events/EventMgr.h"
#include "net/link/GameServer.h"

REGISTER_TYPE(TestOp);

void TestOp::Describe(Fields& fields) {
    fields.Operation("SendApplicationPauseMessage", &TestOp::SendApplicationPauseMessage);
    fields.Operation("SendApplicationFocusMessage", &TestOp::SendApplicationFocusMessage);
    fields.Operation("SendEnterBackgroundMessage", &TestOp::SendEnterBackgroundMessage);
    fields.Operation("SendEnterFoegroundMessage", &TestOp::SendEnterFoegroundMessage);
    fields.Operation("Reconnect", &TestOp::Reconnect);
    fields.Operation("Disconnect", &TestOp::Disconnect);
    fields.Operation("SaveData", &TestOp::SaveData);
}

void TestOp::SendApplicationPauseMessage(bool paused) { NotifyComponents(&Component::WhenApplicationPaused, paused); }

void TestOp::SendApplicationFocusMessage(bool focused) {
    NotifyComponents(&Component::WhenApplicationFocused, focused);
}

// Pauses first and then takes the focus away. `SendEnterFoegroundMessage` undoes the two steps in
// reverse order: the focus returns first, then the pause ends.
void TestOp::SendEnterBackgroundMessage() {
    SendApplicationPauseMessage(true);
    SendApplicationFocusMessage(false);
}

void TestOp::SendEnterFoegroundMessage() {
    SendApplicationFocusMessage(true);
    SendApplicationPauseMessage(false);
}

void TestOp::Reconnect() { EventMgr::FireEvent(TEventType::TryReconnect); }

void TestOp::Disconnect() { GameServer::Disconnect(); }

void TestOp::SaveData() { Game::Data::GameData::I().ServerData().SyncToServer(); }
