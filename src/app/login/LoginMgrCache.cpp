// The functions of `LoginMgr` for the cached characters.

#include <algorithm>
#include <unordered_set>

#include "app/login/LoginMgr.h"
#include "core/log/D.h"
#include "engine/storage/Settings.h"

namespace {

// Returns the shared entry itself, not a copy of its data, so changes through the result reach the
// list. Null if nothing matches.
CharacterPtr FindFirst(const std::vector<CharacterPtr>& characters, auto matches) {
    const auto found = std::ranges::find_if(characters, [&](const CharacterPtr& entry) { return matches(*entry); });
    return found == characters.end() ? nullptr : *found;
}

void CopyHead(CharacterData& character, const cspb::UnifyPlayerHead& head) {
    character.headurl = head.customHead;
    character.AvatarCfgID = head.avatarCfgID;
    character.headFrameID = head.frame;
}

bool CanLogInAs(std::string_view loginType) {
    // `Anonymous` needs its own test, because it has no provider and would give `Unknown`.
    // `gamecenter` is refused for that reason.
    return loginType == LoginAuthType::Anonymous || LoginAuthType::GetSDKLoginType(loginType) != SDKLoginType::Unknown;
}

}  // namespace

void LoginMgr::LoadCacheAccounts() {
    // Emptied first, so that both early returns leave an empty list.
    CacheAccounts = {};
    const std::string stored = Settings::GetString(PPF_CacheAccount);
    if (stored.empty()) return;
    Result<AccountSaveData> accounts = AccountSaveData::Parse(stored);
    if (!accounts)
        return Qelt::D::Error("The stored {0} is not readable and is ignored: {1}", PPF_CacheAccount, accounts.Error());
    CacheAccounts = std::move(*accounts);
}

void LoginMgr::SaveAccounts() {
    Settings::SetString(PPF_CacheAccount, CacheAccounts.ToString());
    Settings::Flush();
}

void LoginMgr::ClearCacheAccounts() {
    Settings::SetString(PPF_CacheAccount, "");
    CacheAccounts = {};
}

CharacterPtr LoginMgr::GetLastCharacter() const {
    return GetCacheAccounts().empty() ? nullptr : GetCacheAccounts().front();
}

CharacterPtr LoginMgr::FindCached(int64_t playerid) const {
    return FindFirst(GetCacheAccounts(), [&](const CharacterData& entry) { return entry.playerid == playerid; });
}

CharacterPtr LoginMgr::FindRoleBySeverId(int32_t serverid) const {
    return FindFirst(GetCacheAccounts(), [&](const CharacterData& entry) {
        // An entry with a pending action may stand for a character that does not exist yet, so it
        // does not count.
        return entry.serverid == serverid && entry.action == CharacterAction::None;
    });
}

void LoginMgr::SetCharacterOrder(CharacterPtr character, size_t order) {
    std::vector<CharacterPtr>& list = CacheAccounts.Account_List;
    // If no entry matches, `FindCached` gives null, which removes nothing because no entry is
    // null.
    std::erase(list, FindCached(character->playerid));
    // A position past the end means the end: with 2 entries, an `order` of 5 appends.
    list.insert(list.begin() + std::min(order, list.size()), std::move(character));
}

void LoginMgr::DeleteCacheByAction(CharacterAction action) {
    std::erase_if(CacheAccounts.Account_List, [&](const CharacterPtr& entry) { return entry->action == action; });
}

// Entries with the action `None` or `LoginRole` give way to the answer's characters, which are
// added after the remaining ones. From A (`None`), B (`LoginRole`) and C (`SDKLogin`), an answer
// with D, A, B first makes C, D, A, B. Then B moves to the front: B, C, D, A.
void LoginMgr::ReplaceCachedCharacters() {
    // Must be found before the deletions below, which remove this entry from the list. The shared
    // pointer keeps it alive until its id is needed.
    const CharacterPtr picked = FindFirst(
        GetCacheAccounts(), [](const CharacterData& entry) { return entry.action == CharacterAction::LoginRole; });
    DeleteCacheByAction(CharacterAction::None);
    DeleteCacheByAction(CharacterAction::LoginRole);

    // The ids of the entries that were kept. A character among them is skipped, so that it does
    // not appear twice.
    std::unordered_set<int64_t> pending;
    for (const CharacterPtr& entry : GetCacheAccounts()) pending.insert(entry->playerid);
    for (const cspb::Character& character : nowAuthAck_->characters) {
        if (!pending.contains(character.playerID)) CacheAccounts.Account_List.push_back(ToCached(character));
    }

    if (!picked || picked->playerid <= 0) return;
    if (const CharacterPtr first = FindCached(picked->playerid)) SetCharacterOrder(first, 0);
}

CharacterPtr LoginMgr::ToCached(const cspb::Character& character) const {
    const cspb::CharacterMeta meta = character.meta.ValueOrDefault();
    // If the client does not support the account's kind of login, store the kind of the current login, so that the
    // player can log in with this entry again.
    const std::string& loginType = CanLogInAs(nowAuthAck_->type) ? nowAuthAck_->type : loginData.logintype;
    CharacterData cached{.username = meta.name,
                         .level = meta.cityLvl,
                         .logintype = loginType,
                         .serverid = character.serverID,
                         .servername = ServerName(character.serverID),
                         .playerid = character.playerID,
                         .lastlogintime = character.lastLogin};
    if (meta.head) CopyHead(cached, *meta.head);
    return std::make_shared<CharacterData>(std::move(cached));
}

void LoginMgr::SaveCacheCharacter(CharacterPtr character) {
    std::vector<CharacterPtr>& list = CacheAccounts.Account_List;
    if (character) {
        // Drops the old entry of this character and all pending ones. The parameter shares
        // ownership, so the character survives even if it was in the list itself.
        std::erase_if(list, [&](const CharacterPtr& entry) {
            const bool same = entry->playerid == character->playerid && entry->serverid == character->serverid;
            return same || entry->action != CharacterAction::None;
        });
        if (character->action == CharacterAction::None) {
            // The current time moves the character ahead of older logins, and the stable sort
            // below keeps it ahead of an entry with the same time.
            character->lastlogintime = ServerNow();
            list.insert(list.begin(), character);
        }
    }
    std::ranges::stable_sort(list, LoginTimeComparer());
    SaveAccounts();
}

void LoginMgr::SaveLoginTypeRole(int64_t playerid, const std::string& logintype) {
    // The list is saved and the type is added to the bindings even if the player has no cached
    // entry.
    if (const CharacterPtr character = FindCached(playerid)) character->logintype = logintype;
    SaveAccounts();
    AddBingInfo(logintype);
}

CharacterPtr LoginMgr::CreatCharacterByLoginData() const {
    const auto character = std::make_shared<CharacterData>();
    PerfectCharacterInfo(*character);
    return character;
}

// Takes the server, the player id and the kind of login from `loginData`, but the name, level and
// head from the login answer, so both must belong to the same login.
void LoginMgr::PerfectCharacterInfo(CharacterData& character) const {
    const cspb::UnifyPlayerInfo& player = *nowLoginAck_->playerInfo->unifyInfo;
    CopyHead(character, *player.head);
    character.username = player.head->name;
    character.level = player.cityLevel;
    character.logintype = loginData.logintype;
    character.serverid = loginData.serverid;
    character.servername = ServerName(loginData.serverid);
    character.playerid = loginData.playerid;
    character.lastlogintime = ServerNow();
    character.action = CharacterAction::None;
}
