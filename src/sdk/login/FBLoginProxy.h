#pragma once

#include "sdk/login/FacebookService.h"
#include "sdk/login/LoginProxy.h"

namespace Qelt {

/// Logs in through `FacebookService` and keeps the login for the next start. A login or refresh succeeds at once while
/// the stored token is good, else once the profile has been read.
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

    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    static void DebugFB(std::string_view msg);
    /// Asks for the link that opened the application, which becomes `SDKLogin::AppLinkUrl`.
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

    /// Answers `cb` if the stored login will do.
    static bool UseStoredLogin(std::string_view operation, const SDKResultCallback& cb, bool force);
    /// Sends a request on behalf of `cb`, which also hears if it cannot even be started.
    void Request(SDKResultCallback cb, std::string_view failureLine, const std::function<void()>& start);
    void OnLoggedIn(const TokenResult& token);
    void OnRefreshed(const TokenResult& token);
    void GetProfileFB(const FacebookService::AccessToken& token);
    void OnGetProfileCallback(const Result<Json>& profile);
    void Fail(const std::string& reason) { loginCallBack_(SDKResultCode::Error, reason, {}); }

    SDKResultCallback loginCallBack_;
};

}  // namespace Qelt
