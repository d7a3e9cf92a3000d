/*
 * Lists the servers in rows of two and creates a character on the one the player taps. OnInit
 * takes the server list once, Refresh turns its size into a number of rows, and the scroll view
 * calls OnInitItem to fill a row. A tap passes the refusals in SwitchServer and a confirmation
 * before DoSwitchServer hands the server to RoleChoice.
 */
#include "app/account/UISeverSwitch.h"

#include "app/account/RoleChoice.h"
#include "app/account/UIAccountHelper.h"
#include "app/account/UIRoleSwitch.h"
#include "app/login/LoginMgr.h"
#include "base/Log.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/ui/graphics/Graphic.h"
#include "ui/notices/FloatTips.h"
#include "ui/panels/WndMgr.h"
#include "ui/widgets/carousel/ScrollViewPro.h"

namespace UI {

using Qelt::Localization::LocalizationMgr;

namespace {

constexpr size_t kServersInRow = 2;
constexpr float kUnavailableNameAlpha = 0.6f;
// Must contain each name that DotFor can return, because SingleServerItemHandler shows and hides
// only the dots listed here.
constexpr std::string_view kLoadDots[] = {"Point_green", "Point_yellow", "Point_red", "Point_grey"};

std::string_view DotFor(cspb::PlayerNumsState load) {
    switch (load) {
        case cspb::PlayerNumsNormal: return "Point_green";
        case cspb::PlayerNumsCrowd: return "Point_yellow";
        case cspb::PlayerNumsFull: return "Point_red";
        // PlayerNumsErr and unknown states get the grey dot.
        default: return "Point_grey";
    }
}

}  // namespace

void UISeverSwitch::OnInit() { m_servers = LoginMgr::I().GetSeverList(/*includeSelf=*/true); }

void UISeverSwitch::OnLoad() {
    AddClick("Animation/TitlPanel/BtnClose", [] { WndMgr::Hide<UISeverSwitch>(); });
    m_ScrollViewPro = GetComponent<ScrollViewPro>("Animation/Main/ViewList");
    m_ScrollViewPro->onInitializeItem.Add(Bind(this, &UISeverSwitch::OnInitItem));
}

void UISeverSwitch::OnShown() {
    LoginPanel::OnShown();
    m_ScrollViewPro->set_index(1);
}

void UISeverSwitch::Refresh() {
    if (!IsLoaded()) return;
    SetTitle("LC_MENU_acc_role_new");
    const LoginMgr& login = LoginMgr::I();
    SetLabel(*gameObject(), "Animation/Main/Continent/Cont/Text", login.ServerName(login.loginData.serverid));
    // Rounds up, so 5 servers need (5 + 2 - 1) / 2 = 3 rows, and an empty list needs none.
    m_ScrollViewPro->SetMaxNum(static_cast<int>((m_servers.size() + kServersInRow - 1) / kServersInRow));
    m_ScrollViewPro->refresh_list();
}

void UISeverSwitch::OnInitItem(Ref<SceneObject> row, int number) {
    row->SetName("Servers" + std::to_string(number));
    for (size_t side = 0; side < kServersInRow; ++side) {
        SceneObject& half = *row->Find("Server_" + std::to_string(side + 1));
        // Row numbers start at 1 and indexes at 0: row 2 shows the servers 2 and 3. If there are
        // only 3 servers, index 3 is out of range and its half is hidden.
        const size_t index = (number - 1) * kServersInRow + side;
        half.SetActive(index < m_servers.size());
        if (index < m_servers.size()) SingleServerItemHandler(m_servers[index], half);
    }
}

void UISeverSwitch::SingleServerItemHandler(const cspb::Server& server, SceneObject& half) {
    half.Find("time")->SetActive(false);
    SetLabel(half, "name", UIAccountHelper::GetServerShowText(server.serverID, server.name));
    const bool available = server.playerNums != cspb::PlayerNumsErr;
    // Set for available servers too, because the row may have shown an unavailable one before.
    half.Find("name")->GetComponent<Graphic>()->SetDrawAlpha(available ? 1 : kUnavailableNameAlpha);
    for (const std::string_view dot : kLoadDots) half.Find(dot)->SetActive(dot == DotFor(server.playerNums));
    // The handler holds its own copy of the server, so it does not refer to an element of
    // m_servers.
    SetTap(half, [panel = Ref(this), server] { panel->SwitchServer(server.playerNums, server); });
}

void UISeverSwitch::SwitchServer(cspb::PlayerNumsState state, const cspb::Server& server) {
    const auto refuse = [](std::string_view key) { FloatTips::I().FloatMsg(LocalizationMgr::Get(key)); };
    if (state == cspb::PlayerNumsErr) return refuse("LC_EVENT_server_unavaiable");
    // Checked at the tap and not when the row is filled, so a character that was added in the
    // meantime counts.
    if (LoginMgr::I().FindRoleBySeverId(server.serverID)) return refuse("LC_ERRCODE_duplicatecreateplayer");
    Confirm("LC_MENU_acc_role_new", "LC_MENU_created_role_confirm", [panel = Ref(this), server] {
        // An answer that arrives after the panel was closed creates nothing.
        if (panel->Showed()) DoSwitchServer(server);
    });
}

void UISeverSwitch::DoSwitchServer(const cspb::Server& server) {
    // Read before CreateOn, so that the decision below rests on the state in which the player
    // chose the server.
    const bool atStartUp = RoleChoice::IsAtStartUp();
    RoleChoice::CreateOn(server);
    // After start-up, this method leaves both panels as they are.
    if (!atStartUp) return;
    // Intentionally logged as an error, although nothing has failed.
    Log::Error("   关闭UISeverSwitch界面   ");
    WndMgr::Hide<UISeverSwitch>();
    WndMgr::Hide<UIRoleSwitch>();
}

}  // namespace UI
