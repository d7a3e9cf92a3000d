#pragma once

#include "sdk/login/SDKLogin.h"

namespace Qelt {

/// Authorises an account with the service "auth2": an anonymous account, which is identified by the device identifier,
/// or an outside account, for example of a social network.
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

    /// The password of all anonymous accounts: six digits from the build configuration.
    static std::string AnonymousPassword();

    /// Call this after `Names::Init`, because `Names::Init` resets `udid`.
    static void Initalize(Platform platform, LoginCallBack cb, const std::string& udid, const std::string& clientKey,
                          bool isDebug);

    /// For an anonymous account, authorises the account and passes the result to `cb`. For an outside account, logs in
    /// with the account's provider and passes the result of the login to `cb`. After a successful login, also
    /// authorises the outside account, but does not report the result. Ignores `force`.
    static void Login(Platform platform, LoginCallBack cb, bool force);
    /// Like `Login`, but refreshes the token of an outside account instead of logging in, and uses the client key of
    /// `Initalize` instead of the default.
    static void RefreshAccessToken(Platform platform, LoginCallBack cb, bool force);

    /// Passes to `cb` whether the service granted a token. If the service has no endpoint, sends nothing, passes an
    /// error to `cb` and returns false.
    static bool Authorize(Platform platform, const std::string& user, const std::string& password,
                          const std::string& clientKey, LoginCallBack cb = {});

    // This client does not support the next three functions. They throw std::logic_error.

    static bool AccountLink(const std::string& user, const std::string& password);
    static bool AccountUnlink(const std::string& user, const std::string& password);
    static bool PictureCode();

    // The next five functions return the values of the last valid answer. If there is none, or after an empty answer,
    // they return an empty text or -1.

    static std::string AccessToken();
    static std::string AccountID();
    static std::string AccountIDStr();
    static std::string AccountName();
    static int64_t ExpireAt();
};

}  // namespace Qelt
