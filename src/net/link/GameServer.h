#pragma once

#include <string>

#include "base/Bytes.h"
#include "engine/object/CallbackList.h"
#include "net/link/SocketError.h"

/// The connection to the game server. Main thread only. After either side has closed it, the event `GatewayDisconnect`
/// is fired with the `SocketError`.
class GameServer {
public:
    static void Init();

    /// Calls `callback` with `Success` after the key exchange. If the connect cannot start, calls it with
    /// `NotConnected` and returns false. If the connect fails later, `callback` is never called: see
    /// `HasConnectFailed`.
    static bool DoConnect(const std::string& address, int port, Callback<SocketError> callback);
    /// Like `DoConnect`, but looks the name up in the background, which can take more than ten seconds. If the name is
    /// not found, calls `callback` with `NotConnected` in a later frame.
    static void LookUpAndConnect(const std::string& address, int port, Callback<SocketError> callback);
    static void Disconnect();

    /// True if the latest connect has failed without calling its callback.
    static bool HasConnectFailed();

    /// Sends a body made by `NetMsgData::MakeByte`. Without a connection, drops it and logs a warning.
    static void Send(ByteView msg);

    /// Like `IsConnected`, but also closes the connection and returns false if the server has closed the socket.
    static bool CheckConnect();
    static bool IsConnected();

    /// Raised when a connect has succeeded, before the callback of `DoConnect` is called.
    static CallbackList<>& LinkOpened();
};
