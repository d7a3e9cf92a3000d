#pragma once

#include <deque>

#include "app/account/LoginPanel.h"

struct SDKLoginUserInfo;

namespace cspb {
struct AccountLinkAck;
}

namespace UI {

struct AccountUIData : UIData {
    /// False: the panel switches to another account.
    bool IsBinding = false;
};

/// Offers the providers of outside accounts, to bind one to this account or to log in with one instead. It must be
/// opened with an `AccountUIData`.
class UIAccountSwitchBinding final : public LoginPanel {
public:
    void Refresh() override { RefreshUI(); }

    /// The answer belongs to the oldest request that has none. Without such a request it changes nothing.
    void OnBindingAck(const cspb::AccountLinkAck& ack);

private:
    std::string assetPath() const override { return "Login/UILoginSwitchAccount"; }
    void OnInit() override;
    void OnLoad() override;

    void RefreshUI();
    void OfferBinding(const std::string& type);

    void OnBindingClick(const std::string& type);
    void RequestBinding(const std::string& type, const SDKLoginUserInfo& user);
    /// What was asked on an earlier link will never be answered.
    void ForgetRequests() { now_dinding.clear(); }
    static void OnSwitchClick(const std::string& type);
    static void OnLocalLogin();

    /// The providers whose bindings the server has still to answer, in the order of the requests.
    std::deque<std::string> now_dinding;
};

}  // namespace UI
