#pragma once

#include "base/Format.h"
#include "base/Json.h"
#include "sdk/modules/ProxyBase.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt::Login {

DESCRIBED_ENUM(Platform, Facebook = 1, GooglePlay, GooglePlus, WeiXin, QQ, WeiBo, Anonymous);

using ResultCode = SDKResultCode;

/// The data of the player's outside account: the account at another company, such as a social network. Must not be
/// logged.
struct AccountData {
    std::string token;
    std::string idToken;
    std::string serverAuthCode;
    /// The local time at which the token expires, as the text of a `DateTime::ticks` number.
    std::string expiresTime;
    std::string refreshToken;
    std::string appLinkUrl;
    std::string email;
    std::string userName;
    std::string userId;
    std::string avatarURL;
    std::string userSex;
    /// The provider's profile of the player, as a JSON text.
    std::string userProfile;
};

/// The base class of the login providers. All providers share one `AccountData`.
class Proxy : public ProxyBase<Proxy, Platform> {
public:
    static inline bool sDebugModeProxy = true;

    virtual void Init(SDKResultCallback /*cb*/, const std::string& /*first*/, const std::string& /*second*/,
                      bool /*debugMode*/) {}
    /// `pers` lists permissions, separated by ";". With `force`, ignores a stored login that is still valid.
    virtual void Login(SDKResultCallback /*cb*/, bool /*force*/, const std::string& /*pers*/) {}
    virtual void Logout(SDKResultCallback /*cb*/) {}
    virtual void RefreshAccessToken(SDKResultCallback /*cb*/, bool /*force*/) {}

    static const AccountData& Account() { return EditableAccount(); }
    /// True if the token has expired or its expiry time is invalid.
    static bool IsTokenExpires();

    /// If `sDebugModeProxy` is on, logs the message twice: unchanged, and with its placeholders filled by `para`.
    static void DebugProxy(std::string_view msg, std::initializer_list<FormatArgument> para = {});
    static std::string ObjectToString(const FormatArgument& obj) { return obj.Text(); }
    /// Returns a member of any type as text; an empty text if it is missing or null.
    static std::string SafeGetString(const Json& dictionary, std::string_view key);

protected:
    using ProxyBase::ProxyBase;

    static AccountData& EditableAccount();
};

}  // namespace Qelt::Login
