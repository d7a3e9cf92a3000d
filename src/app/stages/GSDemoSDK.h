#pragma once

#include "app/login/LoginAuthType.h"
#include "app/stages/GSBase.h"

struct SDKLoginUserInfo;

/// Handles the event `SDKLogin`, whose arguments are success, `SDKLoginUserInfo` and `SDKLoginType`. Authenticates with
/// the provider's account or, if the provider's login failed, anonymously.
class HLDemoSDK final : public GSHandler {
public:
    explicit HLDemoSDK(const IGState& stage) : GSHandler(stage, {TEventType::SDKLogin}) {}
    void Handler(TEventType type, const EventArgs& args) override;
};

/// Logs in with the provider of an outside account.
class GSDemoSDK final : public GSBase<HLDemoSDK> {
public:
    explicit GSDemoSDK(SDKLoginType type) : type_(type) {}

    Task Prepare() override;
    void DoLoginSDK();

    bool IsSuccess() const { return isSuccess_; }

private:
    void OnProviderAnswer(bool success, const SDKLoginUserInfo& user, const std::any& userData);

    SDKLoginType type_;
    bool isSuccess_ = false;
};
