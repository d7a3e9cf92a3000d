#pragma once

#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"
#include "protocol/messages/Login.h"

/// On `AuthLogin` (success, `ErrCode`, `AuthAck`): goes on to role selection or to the character login.
class HLDemoAuth final : public GSHandler {
public:
    explicit HLDemoAuth(const IGState& stage) : GSHandler(stage, {TEventType::AuthLogin}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// Authenticates the account and learns its token, its characters and the servers.
class GSDemoAuth final : public GSBase<HLDemoAuth> {
public:
    explicit GSDemoAuth(cspb::AuthReq request) : request_(std::move(request)) {}

    /// Queues a stage that authenticates `identity` anonymously, and makes this device the current login.
    static void QueueAnonymous(const std::string& identity);

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    void DoAuthLogin();
    /// Only the first answer to a request counts, and only if it is in time.
    void OnAuthReqAck(const cspb::AuthAck& ack);

    bool IsSuccess() const { return isSuccess_; }

private:
    cspb::AuthReq request_;
    AnswerWatch answer_;
    bool isSuccess_ = false;
};
