#pragma once

#include "app/stages/AnswerWatch.h"
#include "app/stages/GSBase.h"
#include "protocol/messages/Login.h"

/// Handles the event `AuthLogin`, whose arguments are success, `ErrCode` and `AuthAck`. Starts the role selection or
/// the character login. After a failure, offers a retry.
class HLDemoAuth final : public GSHandler {
public:
    explicit HLDemoAuth(const IGState& stage) : GSHandler(stage, {TEventType::AuthLogin}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// Authenticates the account. The answer contains the access token, the account's characters and the servers.
class GSDemoAuth final : public GSBase<HLDemoAuth> {
public:
    explicit GSDemoAuth(cspb::AuthReq request) : request_(std::move(request)) {}

    /// Queues a stage that authenticates the anonymous account `identity`, and stores the account in
    /// `LoginMgr::loginData`.
    static void QueueAnonymous(const std::string& identity);

    Task Prepare() override;
    Task Exit() override;
    void Update() override;

    void DoAuthLogin();
    /// Ignores further answers, and an answer after the time-out.
    void OnAuthReqAck(const cspb::AuthAck& ack);

    bool IsSuccess() const { return isSuccess_; }

private:
    cspb::AuthReq request_;
    AnswerWatch answer_;
    bool isSuccess_ = false;
};
