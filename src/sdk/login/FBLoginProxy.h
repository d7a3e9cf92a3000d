#pragma once

#include "sdk/login/FacebookService.h"
#include "sdk/login/LoginProxy.h"

namespace Qelt {

/// Logs in with `FacebookService` and stores the login for the next start. If the stored token is valid and `force` is
/// off, a login or refresh succeeds immediately. Otherwise the service must return a new token and the profile first.
class FBLoginProxy : public Login::Proxy {
public:
    static constexpr char PREFS_FB_KEY_TOKEN[] = "login_FB_token";
    static constexpr char PREFS_FB_KEY_RTOKEN[] = "login_FB_rtoken";
    static constexpr char PREFS_FB_KEY_EXPIRES[] = "login_FB_expires";
    static constexpr char PREFS_FB_KEY_UID[] = "login_FB_uid";
    static constexpr char PREFS_FB_KEY_UNAME[] = "login_FB_uname";
    static constexpr char PREFS_FB_KEY_USEX[] = "login_FB_usex";
    static constexpr char PREFS_FB_KEY_UAVATAR[] = "login_FB_uavatar";

    static inline bool sDebugModeFB = true;

    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    static void DebugFB(std::string_view msg);
    /// Requests the link that opened the application. `SDKLogin::AppLinkUrl` returns the link later.
    static void FBGetAPPLinkUrl();

    FBLoginProxy();

    void Init(SDKResultCallback cb, const std::string& first, const std::string& second, bool debugMode) override;
    void Login(SDKResultCallback cb, bool force, const std::string& pers) override;
    void Logout(SDKResultCallback cb) override;
    void RefreshAccessToken(SDKResultCallback cb, bool force) override;

private:
    using TokenResult = Result<FacebookService::AccessToken>;

    static void LoadLoginDataFB();
    static Status SaveLoginDataFB(const Qelt::Login::AccountData& account);
    static Status ClearLoginDataFB() { return SaveLoginDataFB({}); }

    /// Calls `cb` and returns true if the stored login is valid and `force` is off.
    static bool UseStoredLogin(std::string_view operation, const SDKResultCallback& cb, bool force);
    /// Calls `start` to send a request, and passes the result to `cb`. If `start` throws, passes the error to `cb`.
    void Request(SDKResultCallback cb, std::string_view failureLine, const std::function<void()>& start);
    void OnLoggedIn(const TokenResult& token);
    void OnRefreshed(const TokenResult& token);
    void GetProfileFB(const FacebookService::AccessToken& token);
    void OnGetProfileCallback(const Result<Json>& profile);
    void Fail(const std::string& reason) { loginCallBack_(SDKResultCode::Error, reason, {}); }

    /// The callback of the latest request. Also receives the results of earlier requests that are still running.
    SDKResultCallback loginCallBack_;
};

}  // namespace Qelt
