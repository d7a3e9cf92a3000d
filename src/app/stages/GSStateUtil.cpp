/*
 * Turns the entrance service's address text into a host and a port to connect to, and sends the
 * cached requests again for a reconnection.
 */
#include "app/stages/GSStateUtil.h"

#include "app/login/LoginMgr.h"
#include "base/Format.h"
#include "base/Strings.h"
#include "core/entrance/Entrance.h"
#include "core/log/D.h"
#include "net/link/MessageMgr.h"

using Qelt::D;

std::optional<GateAddress> GateAddress::Parse(std::string_view text) {
    // The last colon separates the port: "[::1]:7000" gives the host "::1" and the port 7000.
    // Without brackets, "::1:7000" is refused below, because the last group could belong to the
    // address.
    const size_t colon = text.rfind(':');
    if (colon == text.npos) return std::nullopt;
    std::string_view host = text.substr(0, colon);
    // A port that cannot be parsed becomes 0 and is refused below, just like a literal 0.
    const uint16_t port = Strings::ParseNumber<uint16_t>(text.substr(colon + 1)).value_or(0);
    if (host.starts_with('[') && host.ends_with(']'))
        host = host.substr(1, host.size() - 2);
    else if (Strings::Contains(host, ":"))
        return std::nullopt;
    if (port == 0 || host.empty()) return std::nullopt;
    return GateAddress{std::string(host), port};
}

std::string GateAddress::ToString() const {
    // `Parse` strips the brackets of an IPv6 host, so they are put back here.
    const bool needsBrackets = Strings::Contains(host, ":") && !host.starts_with('[');
    return Format(needsBrackets ? "[{0}]:{1}" : "{0}:{1}", host, port);
}

std::optional<GateAddress> GSStateUtil::FindGateAddress() {
    const std::string address = Qelt::Entrance::GetEntranceInfo("gate_addr");
    D::Warning("Connect gateway! gate address: {0}", address);
    const std::optional<GateAddress> gate = GateAddress::Parse(address);
    if (!gate) D::Error("Bad gate addr: {0}", address);
    return gate;
}

void GSStateUtil::DoConnectGate(Callback<SocketError> callback) {
    if (const auto gate = FindGateAddress()) MessageMgr::ConnectGate(gate->host, gate->port, std::move(callback));
}

void GSStateUtil::DoReconnectAuth() { MessageMgr::Send(LoginMgr::I().GetCachedAuthReq()); }

void GSStateUtil::DoReconnectLogin() {
    cspb::CharacterLoginReq request = LoginMgr::I().GetCachedLoginReq();
    // The request is a local copy, so the flag does not stay in the cached data.
    request.isReconnect = true;
    MessageMgr::Send(request);
}
