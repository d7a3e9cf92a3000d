#include "app/stages/GSStateUtil.h"

#include "app/login/LoginMgr.h"
#include "base/Strings.h"
#include "core/entrance/Entrance.h"
#include "core/log/D.h"
#include "net/link/MessageMgr.h"

using Qelt::D;

std::optional<GateAddress> GSStateUtil::FindGateAddress() {
    const std::string address = Qelt::Entrance::GetEntranceInfo("gate_addr");
    D::Warning("Connect gateway! gate address: {0}", address);
    const std::vector<std::string_view> parts = Strings::Split(address, ':');
    const uint16_t port = parts.size() == 2 ? Strings::ParseNumber<uint16_t>(parts[1]).value_or(0) : 0;
    if (port == 0 || parts[0].empty()) {
        D::Error("Bad gate addr: {0}", address);
        return std::nullopt;
    }
    return GateAddress{std::string(parts[0]), port};
}

void GSStateUtil::DoConnectGate(Callback<SocketError> callback) {
    if (const auto gate = FindGateAddress()) MessageMgr::ConnectGate(gate->host, gate->port, std::move(callback));
}

void GSStateUtil::DoReconnectAuth() { MessageMgr::Send(LoginMgr::I().GetCachedAuthReq()); }

void GSStateUtil::DoReconnectLogin() {
    cspb::CharacterLoginReq request = LoginMgr::I().GetCachedLoginReq();
    request.isReconnect = true;
    MessageMgr::Send(request);
}
