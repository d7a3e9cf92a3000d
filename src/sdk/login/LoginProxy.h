#pragma once

#include "base/Format.h"
#include "base/Json.h"
#include "sdk/modules/ProxyBase.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt::Login {

DESCRIBED_ENUM(Platform, Facebook = 1, GooglePlay, GooglePlus, WeiXin, QQ, WeiBo, Anonymous);

using ResultCode = SDKResultCode;

/// What is known of the current outside account. None of it may reach a log.
struct AccountData {
    std::string token;
    std::string idToken;
    std::string serverAuthCode;
    /// The local time at which the token expires, in decimal ticks.
    std::string expiresTime;
    std::string refreshToken;
    std::string appLinkUrl;
    std::string email;
    std::string userName;
    std::string userId;
    std::string avatarURL;
    std::string userSex;
    /// JSON.
    std::string userProfile;
};

/// The base of the providers of outside accounts.
class Proxy : public ProxyBase<Proxy, Platform> {
public:
    static inline bool sDebugModeProxy = true;

    virtual void Init(SDKResultCallback /*cb*/, const std::string& /*first*/, const std::string& /*second*/,
                      bool /*debugMode*/) {}
    /// `pers` names permissions between ";". With `force` a stored login that is still good is not used.
    virtual void Login(SDKResultCallback /*cb*/, bool /*force*/, const std::string& /*pers*/) {}
    virtual void Logout(SDKResultCallback /*cb*/) {}
    virtual void RefreshAccessToken(SDKResultCallback /*cb*/, bool /*force*/) {}

    static const AccountData& Account() { return EditableAccount(); }
    /// An expiry that cannot be read counts as passed.
    static bool IsTokenExpires();

    /// The login debug log: writes the message as it stands, then filled with `para`.
    static void DebugProxy(std::string_view msg, std::initializer_list<FormatArgument> para = {});
    static std::string ObjectToString(const FormatArgument& obj) { return obj.Text(); }
    /// A member of any type as text; empty if it is missing or null.
    static std::string SafeGetString(const Json& dictionary, std::string_view key);

protected:
    using ProxyBase::ProxyBase;

    static AccountData& EditableAccount();
};

}  // namespace Qelt::Login
