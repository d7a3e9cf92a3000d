#pragma once

#include "app/account/LoginPanel.h"
#include "protocol/messages/Login.h"

class ScrollViewPro;

namespace UI {

/// The servers received at the last authentication, two in each row. Choosing a server creates a character there.
class UISeverSwitch final : public LoginPanel {
public:
    void Refresh() override;

private:
    std::string assetPath() const override { return "Login/UILoginCreateRole"; }
    void OnInit() override;
    void OnLoad() override;
    void OnShown() override;

    /// `number` is the row's number, from 1.
    void OnInitItem(Ref<SceneObject> row, int number);
    void SingleServerItemHandler(const cspb::Server& server, SceneObject& half);
    /// Asks for confirmation, and then creates a character on `server`. Refuses a server that is unavailable or on
    /// which the account already has a character. A full server is allowed.
    void SwitchServer(cspb::PlayerNumsState state, const cspb::Server& server);
    static void DoSwitchServer(const cspb::Server& server);

    std::vector<cspb::Server> m_servers;
    Ref<ScrollViewPro> m_ScrollViewPro;
};

}  // namespace UI
