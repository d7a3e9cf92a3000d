#pragma once

#include "engine/scene/Component.h"

/// Operations for buttons in developers' scenes. They test pauses, the connection to the game server and the save
/// record.
class TestOp final : public Component {
public:
    static void Describe(Fields& fields);

    // The following four functions only call the components' callbacks for pause and focus. The application itself
    // continues to run.
    void SendApplicationPauseMessage(bool paused);
    void SendApplicationFocusMessage(bool focused);
    void SendEnterBackgroundMessage();
    void SendEnterFoegroundMessage();

    /// Raises an event that requests a reconnection.
    void Reconnect();
    void Disconnect();
    /// Synchronizes the save record with the server. If there is no connection, requests one.
    void SaveData();
};
