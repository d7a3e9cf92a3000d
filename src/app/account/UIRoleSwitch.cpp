/*
 * Shows the cached characters in rows of two halves and logs in as the one the player taps. A
 * refresh collects the entries, packs them into m_CharacterDatas and then sets the row count,
 * after which the list calls back with a row index and gets a row filled from that data. The entry
 * that creates a character is a copy of a template object, laid over the half it replaces. A tap
 * on a character asks for confirmation, hands the character to RoleChoice and hides the panel.
 */
#include "app/account/UIRoleSwitch.h"

#include <algorithm>

#include "app/account/RoleChoice.h"
#include "app/account/UIAccountHelper.h"
#include "app/account/UISeverSwitch.h"
#include "app/login/LPlayer.h"
#include "app/login/LoginMgr.h"
#include "core/localization/LocalizationMgr.h"
#include "engine/scene/Templates.h"
#include "engine/ui/controls/RecyclingList.h"
#include "engine/ui/controls/Toggle.h"
#include "ui/panels/WndMgr.h"

namespace UI {

using Qelt::Localization::LocalizationMgr;

namespace {

// Copies of the template get this name, so that SetData and SetCreateRoleItemData can find them
// again in a reused row.
constexpr char kCreateEntry[] = "AccountCreate";
constexpr char kPlayerNameLabel[] = "Txt/Grid/PlayerName";

}  // namespace

void UIRoleSwitch::OnLoad() {
    AddClick("Animation/TitlPanel/UIBoxH/BtnClose", [] { WndMgr::Hide<UIRoleSwitch>(); });
    m_AccountCreateItem = GetChild("Animation/board_full/ViewList/AccountCreate");
    // The template itself stays hidden; the rows show copies of it.
    m_AccountCreateItem->SetActive(false);
    InitLoopListView();
}

void UIRoleSwitch::InitLoopListView() {
    m_ListView = GetComponent<RecyclingList>("Animation/board_full/ViewList");
    m_ListView->Initialize(
        [panel = Ref(this)](RecyclingList& list, int index) { return panel->OnGetItemByIndex(list, index); });
    // Measured once at load, before RefreshUI first shortens the card, so that later refreshes
    // still compare with the full height.
    fullListHeight_ = m_ListView->GetRect().Size().y;
}

void UIRoleSwitch::RefreshUI() {
    // m_ListView is set in OnLoad, so an earlier refresh has no list to fill.
    if (!IsLoaded()) return;
    SetTitle("LC_MENU_acc_role_mgr");
    const std::vector<RoleSwitchListItem> entries = GetAllListDatas();
    // Rounds up to whole rows: 4 characters and the creation entry are 5 entries, and (5 + 2 - 1)
    // / 2 gives 3 rows. The unused half of the last row remains empty. Assigning new rows also
    // drops the entries of the previous refresh.
    m_CharacterDatas.assign((entries.size() + c_ListItemLineCnt - 1) / c_ListItemLineCnt, Row());
    for (size_t at = 0; at < entries.size(); ++at)
        m_CharacterDatas[at / c_ListItemLineCnt][at % c_ListItemLineCnt] = entries[at];

    // Must follow the filling of m_CharacterDatas, because OnGetItemByIndex reads the row with
    // at(), which throws for an index that has no row.
    m_ListView->SetCount(static_cast<int>(m_CharacterDatas.size()));
    // If the list is 500 high and the rows need 300, the card loses 200. Rows that need more than
    // the full height give 0, and the list scrolls instead.
    ShortenCard(std::max(fullListHeight_ - m_ListView->Length(), 0.0f));
}

std::vector<UIRoleSwitch::RoleSwitchListItem> UIRoleSwitch::GetAllListDatas() {
    std::vector<CharacterPtr>& characters = LoginMgr::I().CacheAccounts.Account_List;
    // The sort is stable, so characters with the same server id keep their cached order.
    std::ranges::stable_sort(characters, RoleComparer);
    std::vector<RoleSwitchListItem> entries;
    for (const CharacterPtr& character : characters) {
        // An entry without a server is not a character, but a request to log in with a provider.
        if (character->serverid != 0) entries.push_back({ItemType::RoleItem, character});
    }
    // Added after the loop, so it comes last, and the list has one row even if no character is
    // cached.
    entries.push_back({ItemType::CreateRole});
    return entries;
}

Ref<SceneObject> UIRoleSwitch::OnGetItemByIndex(RecyclingList& list, int index) {
    const Ref<SceneObject> row = list.TakeRow("Grid");
    row->SetName("Roles" + std::to_string(index + 1));
    SetData(*row, m_CharacterDatas.at(index));
    return row;
}

void UIRoleSwitch::SetData(SceneObject& row, const Row& entries) {
    // A reused row may still show the creation entry from its earlier use. It is hidden first, and
    // UpdateItem shows it again if this row needs it.
    if (const Ref<SceneObject> earlier = row.Find(kCreateEntry)) earlier->SetActive(false);
    for (size_t side = 0; side < entries.size(); ++side) UpdateItem(row, InitRoleItem(row, side), entries[side]);
}

SceneObject& UIRoleSwitch::InitRoleItem(const SceneObject& row, size_t side) {
    return *row.Find("Account" + std::to_string(side + 1));
}

// A character fills the half. The creation entry hides the half and puts the copy in its place. An
// empty entry just hides the half.
void UIRoleSwitch::UpdateItem(SceneObject& row, SceneObject& half, const std::optional<RoleSwitchListItem>& entry) {
    const bool isRole = entry && entry->m_ItemType == ItemType::RoleItem;
    half.SetActive(isRole);
    if (isRole)
        SetRoleItemData(half, entry->m_Data);
    else if (entry)
        SetCreateRoleItemData(row, half);
}

void UIRoleSwitch::SetCreateRoleItemData(SceneObject& row, const SceneObject& half) {
    Ref<SceneObject> entry = row.Find(kCreateEntry);
    // Copied at most once for a row. Later uses find the copy by its name and keep its tap
    // handler.
    if (!entry) {
        entry = Templates::Copy(*m_AccountCreateItem, row);
        entry->SetName(kCreateEntry);
        SetTap(*entry, OnCreateRoleClick);
    }
    // The copy can stand in either half, so its position is set at each use: after 2 characters it
    // is in the first half of the second row, after 3 in the second half.
    entry->GetComponent<UiRect>()->SetAnchoredPosition(half.GetComponent<UiRect>()->AnchoredPosition());
    SetLabel(*entry, kPlayerNameLabel, LocalizationMgr::Get("LC_MENU_acc_role_new"));
    entry->SetActive(true);
}

void UIRoleSwitch::SetRoleItemData(SceneObject& half, const CharacterPtr& character) {
    const Logic::LPlayer& player = Logic::LPlayer::I();
    // Before the first login, the player's id is 0. A character that is not created yet also has the id 0, but is not
    // the player's character.
    const bool isOwn = character->playerid != 0 && character->playerid == player.PlayerID;
    const std::string level = LocalizationMgr::Get("LC_MENU_city_level") + std::to_string(character->level);

    // The player's own name comes from LPlayer, and the names of the other characters from the
    // cached list.
    SetLabel(half, kPlayerNameLabel, isOwn ? player.PlayerName : character->username);
    SetLabel(half, "Txt/Grid/Alliance", UIAccountHelper::GetServerShowText(character->serverid, character->servername));
    SetLabel(half, "Txt/Grid/CityLevel", isOwn ? "" : level);
    half.Find("Toggle")->GetComponent<Toggle>()->SetOn(isOwn);
    half.Find("Own")->SetActive(isOwn);
    // Captures the character and not its index, because a refresh can put another character at the
    // same index.
    const Callback<> logIn = [panel = Ref(this), character] { panel->LoginRole(character); };
    // Set in both cases, because a reused half may still have the handler of another character.
    SetTap(half, isOwn ? nullptr : logIn);
}

void UIRoleSwitch::LoginRole(CharacterPtr character) {
    Confirm("LC_MENU_acc_role_switch", "LC_MENU_switch_role_confirm", [panel = Ref(this), character] {
        // The player may answer after the panel was closed. The answer is then ignored.
        if (panel->Showed()) panel->DoLoginRole(character);
    });
}

void UIRoleSwitch::DoLoginRole(CharacterPtr character) {
    RoleChoice::LogIn(std::move(character));
    WndMgr::Hide<UIRoleSwitch>();
}

void UIRoleSwitch::OnCreateRoleClick() { WndMgr::Show<UISeverSwitch>(); }

}  // namespace UI
