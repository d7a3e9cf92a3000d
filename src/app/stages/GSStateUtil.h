#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "net/link/SocketError.h"

/// The gateway's address. Its text form is "host:port", with an IPv6 address in brackets.
struct GateAddress {
    static std::optional<GateAddress> Parse(std::string_view text);
    std::string ToString() const;

    std::string host;
    int port = 0;
};

/// Connects to the gateway, and sends the requests of a reconnection.
class GSStateUtil {
public:
    /// Returns the gateway's address from the entrance service. Logs an error and returns nothing if the address is
    /// missing or malformed.
    static std::optional<GateAddress> FindGateAddress();

    /// Does not call `callback` if the address is missing or malformed.
    static void DoConnectGate(Callback<SocketError> callback);
    static void DoReconnectAuth();
    static void DoReconnectLogin();
};
