#pragma once

#include "sdk/login/SDKLogin.h"

namespace Qelt {

/// Authorises an account with the service "auth2": anonymously by the device identifier, or by an outside account.
class SDKAuth {
public:
    using LoginCallBack = SDKLogin::LoginCallBack;
    using Platform = SDKLogin::Platform;
    using ResultHandler = Callback<const std::string& /*requestId*/, const std::string& /*result*/>;

    static constexpr char RequestIdAuthrize[] = "AUTH2_AUTHORIZE";
    static constexpr char RequestIdVerifyThirdParty[] = "AUTH2_VERIFY_3RD_PARTY";
    static constexpr char RequestIdAuthorizeAnonymous[] = "AUTH2_AUTHORIZE_ANONYMOUS";
    static constexpr char RequestIdPictureCode[] = "AUTH2_PICTURE_CODE";
    static constexpr char RequestIdAccountUnlink[] = "AUTH2_ACCOUNT_UNLINK";
    static constexpr char RequestIdAccountLink[] = "AUTH2_ACCOUNT_LINK";

    /// The six digits of the build configuration that every anonymous account logs in with.
    static std::string AnonymousPassword();

    /// To be called after `Names::Init`, which would forget `udid`.
    static void Initalize(Platform platform, LoginCallBack cb, const std::string& udid, const std::string& clientKey,
                          bool isDebug);

    /// With an outside account `cb` hears the provider's result, and the authorisation follows a success. The anonymous
    /// account has no provider: there `cb` hears whether the service granted a token. `force` has no effect.
    static void Login(Platform platform, LoginCallBack cb, bool force);
    /// As `Login`, from the stored login, and with the client key of `Initalize` instead of the default one.
    static void RefreshAccessToken(Platform platform, LoginCallBack cb, bool force);

    /// False if the service has no endpoint, so that nothing was sent. `cb` hears whether a token was granted.
    static bool Authorize(Platform platform, const std::string& user, const std::string& password,
                          const std::string& clientKey, LoginCallBack cb = {});

    /// Throws std::logic_error: the service offers this, the client does not.
    static bool AccountLink(const std::string& user, const std::string& password);
    /// Throws std::logic_error: the service offers this, the client does not.
    static bool AccountUnlink(const std::string& user, const std::string& password);
    /// Throws std::logic_error: the service offers this, the client does not.
    static bool PictureCode();

    // Of the last answer that could be read; without one, empty or -1.
    static std::string AccessToken();
    static std::string AccountID();
    static std::string AccountIDStr();
    static std::string AccountName();
    static int64_t ExpireAt();
};

}  // namespace Qelt
