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

/// The most recent login first.
struct CharacterLoginTimeComparer {
    bool operator()(const cspb::Character& x, const cspb::Character& y) const { return x.lastLogin > y.lastLogin; }
};

/// Keeps what the login stages learn, and the characters that are remembered between two starts. It sends nothing.
class LoginMgr : public THelper::Ins<LoginMgr> {
public:
    static constexpr const char* PPF_CacheAccount = "CacheAccount";
    static constexpr const char* PPF_LastLoginServerID = "login_server_temp";
    static constexpr const char* platform = "ANDROID";
    static constexpr const char* publisherChannel = "2";
    /// The outside accounts that are offered, in their order.
    static constexpr std::array NowOpenSDK = {LoginAuthType::QQ,         LoginAuthType::WeiBo,
                                              LoginAuthType::WeiXin,     LoginAuthType::GooglePlay,
                                              LoginAuthType::GooglePlus, LoginAuthType::Facebook};

    /// Set from the start of the program until the first character request.
    static inline bool IS_START_GAME_LOGIN = false;
    /// The kinds of login that are bound to the account.
    static inline std::vector<std::string> Account_BindingTypes;

    CurrentLoginData loginData;
    AccountSaveData CacheAccounts;
    OrderedMap<int32_t, cspb::Server> m_Servers;
    OrderedMap<int64_t, cspb::Character> m_Characters;

    void Init();

    // The server's answers.
    const ProtoBuf::Opt<cspb::AuthAck>& NowAuthAck() const { return nowAuthAck_; }
    const ProtoBuf::Opt<cspb::LoginAck>& NowLoginAck() const { return nowLoginAck_; }
    const ProtoBuf::Opt<cspb::AccountInfo>& AccountInfo() const { return accountInfo_; }
    /// Keeps a successful answer, its characters sorted, and puts them in the place of the cached ones. Entries that
    /// wait for an action stay in front; the role that the player picked comes first. Nothing is saved.
    const cspb::AuthAck& SetAuthData(cspb::AuthAck auth);
    /// Makes the authenticated account, and the character if one is given, the current login.
    void ChooseCharacter(const CharacterPtr& character);
    void Login(const cspb::LoginAck& loginAck) { nowLoginAck_ = loginAck; }
    void Logout() { nowLoginAck_.Reset(); }
    bool IsLogin() const { return nowLoginAck_ && nowLoginAck_->errCode == cspb::ErrCodeSuccess; }
    bool IsAccessTokenExpired() const;
    void SetAccountInfo(const cspb::AccountInfo& accountInfo);
    void AddBingInfo(const std::string& type);

    // Servers.
    /// Null if the server is not offered; valid until the next `SetAuthData`.
    const cspb::Server* FindServerById(int32_t serverid) const;
    /// Empty if the server is not offered.
    std::string ServerName(int32_t serverid) const;
    /// Without `includeSelf`, only the servers on which the account has no character.
    std::vector<cspb::Server> GetSeverList(bool includeSelf) const;
    int32_t GetLastLoginServerId() const;
    void SaveLastLoginServerId(int32_t id);

    // Cached characters. Only the operations named Save… and `ClearCacheAccounts` store the list.
    /// A stored list that cannot be read is logged and counts as empty.
    void LoadCacheAccounts();
    const std::vector<CharacterPtr>& GetCacheAccounts() const { return CacheAccounts.Account_List; }
    CharacterPtr GetLastCharacter() const;
    CharacterPtr FindRoleBySeverId(int32_t serverid) const;
    /// The character takes the place of the first entry with its player id.
    void SetCharacterOrder(CharacterPtr character, size_t order);
    void DeleteCacheByAction(CharacterAction action);
    void ClearCacheAccounts();
    void SaveAccounts();
    /// Notes a successful login of the character, if one is given, and drops every entry that waits for an action.
    void SaveCacheCharacter(CharacterPtr character);
    void SaveLoginTypeRole(int64_t playerid, const std::string& logintype);
    /// Describes the character that is logged in; throws if there is none.
    CharacterPtr CreatCharacterByLoginData() const;
    /// Fills in what is known of the character that is logged in; throws if there is none.
    void PerfectCharacterInfo(CharacterData& character) const;

    // Requests.
    static cspb::ClientInfo GenerateClientInfo();
    cspb::AuthReq GetCachedAuthReq() const;
    cspb::CharacterLoginReq GetCachedLoginReq() const;

    /// A name for a new character, made of the time.
    static std::string GetFirstName();
    static void ShowLogfailWindow(Callback<> action, const std::string& msg);
    /// The server's clock in milliseconds since the epoch; the device's until the first heartbeat is answered.
    static int64_t ServerNow();
    /// By the clock of `ServerNow`; a fraction, so that no claim of a server overflows it.
    static double MillisecondsUntil(int64_t epochSeconds);

private:
    void ReplaceCachedCharacters();
    CharacterPtr FindCached(int64_t playerid) const;
    CharacterPtr ToCached(const cspb::Character& character) const;

    ProtoBuf::Opt<cspb::AuthAck> nowAuthAck_;
    ProtoBuf::Opt<cspb::LoginAck> nowLoginAck_;
    ProtoBuf::Opt<cspb::AccountInfo> accountInfo_;
};
