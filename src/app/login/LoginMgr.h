#pragma once

#include <array>
#include <optional>

#include "app/login/CharacterData.h"
#include "app/login/CurrentLoginData.h"
#include "base/OrderedMap.h"
#include "engine/object/Callback.h"
#include "foundation/singletons/Ins.h"
#include "protocol/messages/Account.h"
#include "protocol/messages/Login.h"

/// Sorts the most recent login first.
struct CharacterLoginTimeComparer {
    bool operator()(const cspb::Character& x, const cspb::Character& y) const { return x.lastLogin > y.lastLogin; }
};

/// Stores the server's answers during a login, and the cached characters. Sends no messages.
class LoginMgr : public THelper::Ins<LoginMgr> {
public:
    static constexpr const char* PPF_CacheAccount = "CacheAccount";
    static constexpr const char* PPF_LastLoginServerID = "login_server_temp";
    static constexpr const char* platform = "ANDROID";
    static constexpr const char* publisherChannel = "2";
    /// The providers that are offered.
    static constexpr std::array NowOpenSDK = {LoginAuthType::QQ,         LoginAuthType::WeiBo,
                                              LoginAuthType::WeiXin,     LoginAuthType::GooglePlay,
                                              LoginAuthType::GooglePlus, LoginAuthType::Facebook};

    /// True from the first frame of the program until the first character login.
    static inline bool IS_START_GAME_LOGIN = false;
    /// The kinds of login that are bound to the account.
    static inline std::vector<std::string> Account_BindingTypes;

    CurrentLoginData loginData;
    AccountSaveData CacheAccounts;
    OrderedMap<int32_t, cspb::Server> m_Servers;
    OrderedMap<int64_t, cspb::Character> m_Characters;

    void Init();

    // The server's answers

    const ProtoBuf::Opt<cspb::AuthAck>& NowAuthAck() const { return nowAuthAck_; }
    const ProtoBuf::Opt<cspb::LoginAck>& NowLoginAck() const { return nowLoginAck_; }
    const ProtoBuf::Opt<cspb::AccountInfo>& AccountInfo() const { return accountInfo_; }
    /// Stores a successful answer. Replaces the cached characters by the characters of the answer, but keeps cached
    /// entries with the action `CreatRole`, `SDKLogin` or `LoginServer`. The character with the action `LoginRole`
    /// becomes the first entry if the answer contains this character. Does not write to the stored settings.
    const cspb::AuthAck& SetAuthData(cspb::AuthAck auth);
    /// Copies the authenticated account into `loginData`, and the character if it is not null.
    void ChooseCharacter(const CharacterPtr& character);
    void Login(const cspb::LoginAck& loginAck) { nowLoginAck_ = loginAck; }
    void Logout() { nowLoginAck_.Reset(); }
    bool IsLogin() const { return nowLoginAck_ && nowLoginAck_->errCode == cspb::ErrCodeSuccess; }
    bool IsAccessTokenExpired() const;
    void SetAccountInfo(const cspb::AccountInfo& accountInfo);
    void AddBingInfo(const std::string& type);

    // Servers

    /// Null if the last authentication did not list this server. Valid until the next `SetAuthData`.
    const cspb::Server* FindServerById(int32_t serverid) const;
    /// Empty if the last authentication did not list this server.
    std::string ServerName(int32_t serverid) const;
    /// If `includeSelf` is false, returns only the servers on which the account has no character.
    std::vector<cspb::Server> GetSeverList(bool includeSelf) const;
    int32_t GetLastLoginServerId() const;
    void SaveLastLoginServerId(int32_t id);

    // Cached characters. Only the functions named Save… and `ClearCacheAccounts` write to the stored settings.

    /// Logs an error if the stored list is not readable, and uses an empty one.
    void LoadCacheAccounts();
    const std::vector<CharacterPtr>& GetCacheAccounts() const { return CacheAccounts.Account_List; }
    CharacterPtr GetLastCharacter() const;
    CharacterPtr FindRoleBySeverId(int32_t serverid) const;
    /// Removes the first entry with the same player id, if any, and then inserts the character at position `order`.
    void SetCharacterOrder(CharacterPtr character, size_t order);
    void DeleteCacheByAction(CharacterAction action);
    void ClearCacheAccounts();
    void SaveAccounts();
    /// Call this after a login of `character`. Makes the character the first entry, removes all entries with a pending
    /// action, and saves the list. With a null `character`, only sorts and saves the list.
    void SaveCacheCharacter(CharacterPtr character);
    void SaveLoginTypeRole(int64_t playerid, const std::string& logintype);
    /// Creates an entry for the character that is logged in. Throws if no character is logged in.
    CharacterPtr CreatCharacterByLoginData() const;
    /// Fills an entry with the data of the character that is logged in. Throws if no character is logged in.
    void PerfectCharacterInfo(CharacterData& character) const;

    // Requests

    static cspb::ClientInfo GenerateClientInfo();
    cspb::AuthReq GetCachedAuthReq() const;
    cspb::CharacterLoginReq GetCachedLoginReq() const;

    /// A name for a new character, made from the current time.
    static std::string GetFirstName();
    static void ShowLogfailWindow(Callback<> action, const std::string& msg);
    /// The server's time in milliseconds since 1970. Before the first heartbeat answer, the device's time.
    static int64_t ServerNow();
    /// Milliseconds from `ServerNow` until `epochSeconds`. Returns a double, because the milliseconds of a large value
    /// from the server would overflow an integer.
    static double MillisecondsUntil(int64_t epochSeconds);

private:
    void ReplaceCachedCharacters();
    CharacterPtr FindCached(int64_t playerid) const;
    CharacterPtr ToCached(const cspb::Character& character) const;

    ProtoBuf::Opt<cspb::AuthAck> nowAuthAck_;
    ProtoBuf::Opt<cspb::LoginAck> nowLoginAck_;
    ProtoBuf::Opt<cspb::AccountInfo> accountInfo_;
};
