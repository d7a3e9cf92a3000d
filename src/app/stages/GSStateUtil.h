#pragma once

#include <optional>
#include <string>

#include "engine/object/Callback.h"
#include "net/link/SocketError.h"

/// As text "host:port", with an IPv6 address in brackets.
struct GateAddress {
    static std::optional<GateAddress> Parse(std::string_view text);
    std::string ToString() const;

    std::string host;
    int port = 0;
};

/// The way to the gateway, and the requests that a reconnection replays.
class GSStateUtil {
public:
    /// The entrance's "gate_addr"; nothing, with an error in the log, unless it is a host and a port.
    static std::optional<GateAddress> FindGateAddress();

    /// `callback` is never called if the address is bad.
    static void DoConnectGate(Callback<SocketError> callback);
    static void DoReconnectAuth();
    static void DoReconnectLogin();
};
