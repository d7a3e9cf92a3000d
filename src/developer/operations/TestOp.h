#pragma once

#include "engine/scene/Component.h"

/// What the buttons of a test scene do to the application and to its link with the game server.
class TestOp final : public Component {
public:
    static void Describe(Fields& fields);

    // Every running component is told as by the engine, whatever the application's true state is. That stays as it is.
    void SendApplicationPauseMessage(bool paused);
    void SendApplicationFocusMessage(bool focused);
    void SendEnterBackgroundMessage();
    void SendEnterFoegroundMessage();

    /// Asks whoever is in charge of the link to try.
    void Reconnect();
    void Disconnect();
    /// Sends the save record to the server; without a link, asks for one.
    void SaveData();
};
