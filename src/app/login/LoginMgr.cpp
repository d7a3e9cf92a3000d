/*
 * Holds the state of a login between the server's answers. `SetAuthData` stores the authentication
 * without duplicates and rebuilds the cached characters from it. It must come before
 * `ChooseCharacter`, which copies the account and the chosen character into `loginData`. Server
 * lookups read the stored authentication too and find nothing without one. Expiry is measured in
 * milliseconds against the server's clock, or the device's until the server's time is known.
 */
#include "app/login/LoginMgr.h"

#include <algorithm>

#include "core/localization/LocalizationMgr.h"
#include "core/toolbox/CommonTime.h"
#include "engine/storage/Settings.h"
#include "net/link/GameTime.h"
#include "ui/notices/UIMsgBox.h"

namespace {

/// Removes entries with the same id. Keeps the last of them, at the position of the first.
template <class Entry, class Id>
void RemoveDuplicates(std::vector<Entry>& entries, Id Entry::*id) {
    OrderedMap<Id, Entry> distinct;
    // Assigning to a known id replaces the entry but not its position: the ids 5, 7, 5 become 5,
    // 7, and 5 holds the data of the third entry.
    for (Entry& entry : entries) distinct[entry.*id] = entry;
    entries.clear();
    for (auto& [key, entry] : distinct) entries.push_back(std::move(entry));
}

}  // namespace

void LoginMgr::Init() {
    Account_BindingTypes.clear();
    m_Servers.Clear();
    m_Characters.Clear();
    LoadCacheAccounts();
}

const cspb::AuthAck& LoginMgr::SetAuthData(cspb::AuthAck auth) {
    RemoveDuplicates(auth.servers, &cspb::Server::serverID);
    RemoveDuplicates(auth.characters, &cspb::Character::playerID);
    // `ReplaceCachedCharacters` appends the characters in this order.
    std::ranges::stable_sort(auth.characters, CharacterLoginTimeComparer());
    nowAuthAck_ = std::move(auth);
    // Reads `nowAuthAck_`, so the answer must be stored before this call.
    ReplaceCachedCharacters();
    return *nowAuthAck_;
}

void LoginMgr::ChooseCharacter(const CharacterPtr& character) {
    loginData.accountID = nowAuthAck_->accountID;
    if (!character) return;
    loginData.serverid = character->serverid;
    loginData.playerid = character->playerid;
    loginData.username = character->username;
}

// Without an authentication, the token counts as expired.
bool LoginMgr::IsAccessTokenExpired() const { return !nowAuthAck_ || MillisecondsUntil(nowAuthAck_->expireTs) < 0; }

void LoginMgr::SetAccountInfo(const cspb::AccountInfo& accountInfo) {
    accountInfo_ = accountInfo;
    Account_BindingTypes.clear();
    for (const cspb::Account& account : accountInfo.accounts) Account_BindingTypes.push_back(account.userType);
}

void LoginMgr::AddBingInfo(const std::string& type) {
    if (std::ranges::count(Account_BindingTypes, type) == 0) Account_BindingTypes.push_back(type);
}

const cspb::Server* LoginMgr::FindServerById(int32_t serverid) const {
    if (!nowAuthAck_) return nullptr;
    const auto found = std::ranges::find(nowAuthAck_->servers, serverid, &cspb::Server::serverID);
    return found == nowAuthAck_->servers.end() ? nullptr : &*found;
}

std::string LoginMgr::ServerName(int32_t serverid) const {
    const cspb::Server* server = FindServerById(serverid);
    return server ? server->name : "";
}

std::vector<cspb::Server> LoginMgr::GetSeverList(bool includeSelf) const {
    if (!nowAuthAck_) return {};
    std::vector<cspb::Server> servers = nowAuthAck_->servers;
    if (!includeSelf) {
        // `FindRoleBySeverId` ignores entries with a pending action, so a server with only such an
        // entry stays in the result.
        std::erase_if(servers,
                      [&](const cspb::Server& server) { return FindRoleBySeverId(server.serverID) != nullptr; });
    }
    return servers;
}

int32_t LoginMgr::GetLastLoginServerId() const { return Settings::GetInt(PPF_LastLoginServerID); }

void LoginMgr::SaveLastLoginServerId(int32_t id) { Settings::SetInt(PPF_LastLoginServerID, id); }

void LoginMgr::ShowLogfailWindow(Callback<> action, const std::string& msg) {
    using Qelt::Localization::LocalizationMgr;
    // The button captures `action` by value, because it can be pressed after this function has
    // returned.
    const UI::MsgBoxBtnParam button{.str = LocalizationMgr::Get("LC_MENU_reconnect_cap"),
                                    .func = [action](const std::any&) { action(); }};
    UI::UIMsgBox::Push(UI::EMsgBoxType::one_nc, LocalizationMgr::Get("LC_MENU_warning_cap"), msg, button);
}

int64_t LoginMgr::ServerNow() {
    return GameTime::HasServerTime() ? GameTime::RrealtimeServerTime() : Qelt::Common::GetUtcTimestamp();
}

double LoginMgr::MillisecondsUntil(int64_t epochSeconds) {
    // The multiplication is done in double, not in the integer type. With 1700000000 seconds and a
    // current time of 1699999999500 the result is 500; a time in the past gives a negative number.
    return static_cast<double>(epochSeconds) * 1000 - static_cast<double>(ServerNow());
}
