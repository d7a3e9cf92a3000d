#pragma once

#include <string>

#include "base/Bytes.h"
#include "engine/object/CallbackList.h"
#include "net/link/SocketError.h"

/// The one link to the game server. When it is gone, whoever closed it, the event `GatewayDisconnect` follows with the
/// `SocketError`. Main thread only.
class GameServer {
public:
    static void Init();

    /// `callback` gets `Success` once the keys are exchanged; when the connect cannot start it has had `NotConnected`
    /// by the time this returns false. A connect that fails later, or whose link is lost at once, calls nothing.
    static bool DoConnect(const std::string& address, int port, Callback<SocketError> callback);
    /// `DoConnect`, but a name is looked up in the background: a resolver that keeps silent would stop the frames for
    /// ten seconds and more. When the name is not found, `callback` gets `NotConnected` in a later frame.
    static void LookUpAndConnect(const std::string& address, int port, Callback<SocketError> callback);
    static void Disconnect();

    /// Whether the connect whose result is still awaited has come to nothing, so that none will come.
    static bool HasConnectFailed();

    /// Sends a body made by `NetMsgData::MakeByte`; without a link it is dropped with a warning.
    static void Send(ByteView msg);

    /// Asks the socket too, and closes a link that turns out to be dead.
    static bool CheckConnect();
    static bool IsConnected();

    /// Raised for every new link, before the callback of its `DoConnect`.
    static CallbackList<>& LinkOpened();
};
