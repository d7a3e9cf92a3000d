#pragma once

#include <string>

#include "base/Bytes.h"
#include "engine/object/CallbackList.h"
#include "net/link/SocketError.h"

/// The connection to the game server. Main thread only. The event `GatewayDisconnect` is fired after either side has
/// closed the connection.
class GameServer {
public:
    static void Init();

    /// Calls `callback` with `Success` after the key exchange. If the connect cannot start, calls `callback` with
    /// `NotConnected` and returns false. If the connect fails later, does not call `callback`; see `HasConnectFailed`.
    static bool DoConnect(const std::string& address, int port, Callback<SocketError> callback);
    /// Like `DoConnect`, but resolves a host name in the background. If the name cannot be resolved, calls `callback`
    /// with `NotConnected` in a later frame.
    static void LookUpAndConnect(const std::string& address, int port, Callback<SocketError> callback);
    static void Disconnect();

    /// True if the latest connect has failed and its callback was not called. `Disconnect` resets this to false.
    static bool HasConnectFailed();

    /// Sends a result of `NetMsgData::MakeByte`. Without a connection, drops the message and logs a warning.
    static void Send(ByteView msg);

    /// Like `IsConnected`, but if the server has closed the socket, closes the connection and returns false.
    static bool CheckConnect();
    static bool IsConnected();

    /// Raised when a connect has succeeded, before the callback of `DoConnect` is called.
    static CallbackList<>& LinkOpened();
};
