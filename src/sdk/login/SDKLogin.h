#pragma once

#include "sdk/login/LoginProxy.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// Logs in with an outside account, for example of a social network. Without a provider for the platform, the requests
/// fail. In an editor, they succeed without a login.
class SDKLogin : public SDKModule<SDKLogin> {
public:
    using LoginCallBack = SDKResultCallback;
    using Platform = Qelt::Login::Platform;

    static constexpr int kOrder = 1;
    static constexpr char kName[] = "SDKLogin";

    /// Each provider defines the meaning of `first` and `second`.
    static void Init(Platform platform, LoginCallBack cb, const std::string& first, const std::string& second,
                     bool debugMode);
    static void Login(Platform platform, LoginCallBack cb, bool force, const std::string& pers);
    static void Logout(Platform platform, LoginCallBack cb);
    static void RefreshAccessToken(Platform platform, LoginCallBack cb, bool force);

    // The data of the outside account. A logout does not clear it.

    static std::string Token() { return Account().token; }
    static std::string IdToken() { return Account().idToken; }
    static std::string ServerAuthCode() { return Account().serverAuthCode; }
    static std::string ExpiresTime() { return Account().expiresTime; }
    static std::string RefreshToken() { return Account().refreshToken; }
    static std::string AppLinkUrl() { return Account().appLinkUrl; }
    static std::string Email() { return Account().email; }
    static std::string UserName() { return Account().userName; }
    static std::string UserId() { return Account().userId; }
    static std::string AvatarURL() { return Account().avatarURL; }
    static std::string UserSex() { return Account().userSex; }
    static std::string UserProfile() { return Account().userProfile; }

private:
    using Proxy = Qelt::Login::Proxy;

    static const Qelt::Login::AccountData& Account() { return Proxy::Account(); }
    static void Ok(const LoginCallBack& cb, const std::string& msg) { cb(SDKResultCode::OK, msg, {}); }
    static void Error(const LoginCallBack& cb, const std::string& msg) { cb(SDKResultCode::Error, msg, {}); }

    /// Returns the provider of the platform. In an editor or if there is no provider, calls `cb` and returns null.
    static Proxy* ProviderFor(std::string_view operation, Platform platform, const LoginCallBack& cb,
                              const std::string& editorText);
};

}  // namespace Qelt
