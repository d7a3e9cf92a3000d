#pragma once

#include <optional>
#include <string>

#include "app/stages/GSBase.h"
#include "app/stages/GSStateUtil.h"
#include "app/stages/LoginTimeout.h"

/// Handles the event `GatewayLogin`, whose arguments are success, `SocketError` and the account identifier.
/// Authenticates with the last character's kind of login. After a failure, offers a retry.
class HLDemoGateway final : public GSHandler {
public:
    explicit HLDemoGateway(const IGState& stage) : GSHandler(stage, {TEventType::GatewayLogin}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The first stage of every login: opens a new connection to the gateway. A bad address and a time-out are handled like
/// a failed connection.
class GSDemoGateway final : public GSBase<HLDemoGateway> {
public:
    /// After a failed connection, first requests the gateway's address from the entrance service again.
    Task Prepare() override;
    void Update() override;

    void DoConnectGate();
    /// Ignores further results of the same connection.
    void ConnectGateCallBack(SocketError code);

    bool IsSuccess() const { return result_ == SocketError::Success; }

private:
    static void OnDeveloperLogin(const std::string& identity);

    void FireGatewayLogin(const std::string& identity);

    std::optional<SocketError> result_;
    std::optional<LoginTimeout> connecting_;
};
