#pragma once

#include <deque>

#include "app/account/LoginPanel.h"

struct SDKLoginUserInfo;

namespace cspb {
struct AccountLinkAck;
}

namespace UI {

struct AccountUIData : UIData {
    /// If false, the panel switches to another account.
    bool IsBinding = false;
};

/// Lists the providers of outside accounts. The player can bind an outside account to the current account, or log in
/// with an outside account. Must be opened with an `AccountUIData`.
class UIAccountSwitchBinding final : public LoginPanel {
public:
    void Refresh() override { RefreshUI(); }

    /// Completes the oldest pending request. Ignores the answer if no request is pending.
    void OnBindingAck(const cspb::AccountLinkAck& ack);

private:
    std::string assetPath() const override { return "Login/UILoginSwitchAccount"; }
    void OnInit() override;
    void OnLoad() override;

    void RefreshUI();
    void OfferBinding(const std::string& type);

    void OnBindingClick(const std::string& type);
    void RequestBinding(const std::string& type, const SDKLoginUserInfo& user);
    /// Called after each connect, because the server does not answer requests of a previous connection.
    void ClearRequests() { now_dinding.clear(); }
    static void OnSwitchClick(const std::string& type);
    static void OnLocalLogin();

    /// The providers of the pending requests, oldest first.
    std::deque<std::string> now_dinding;
};

}  // namespace UI
