#pragma once

#include <optional>
#include <string>

#include "app/stages/GSBase.h"
#include "app/stages/GSStateUtil.h"
#include "app/stages/Patience.h"

/// On `GatewayLogin` (success, `SocketError`, account identifier): authenticates the way the last character did.
class HLDemoGateway final : public GSHandler {
public:
    explicit HLDemoGateway(const IGState& stage) : GSHandler(stage, {TEventType::GatewayLogin}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// The first stage of every login: opens a new link to the gateway. Whatever keeps it from that, a bad address and
/// silence included, ends as a failed connect.
class GSDemoGateway final : public GSBase<HLDemoGateway> {
public:
    /// After a failed connect it first asks the entrance service again.
    Task Prepare() override;
    void Update() override;

    void DoConnectGate();
    /// Only the first result of a connect counts.
    void ConnectGateCallBack(SocketError code);

    bool IsSuccess() const { return result_ == SocketError::Success; }

private:
    static void OnDeveloperLogin(const std::string& identity);

    void FireGatewayLogin(const std::string& identity);

    std::optional<SocketError> result_;
    std::optional<Patience> connecting_;
};
