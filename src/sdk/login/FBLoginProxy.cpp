#include "sdk/login/FBLoginProxy.h"

#include "base/Guard.h"
#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "engine/storage/Settings.h"
#include "sdk/login/CredentialStore.h"
#include "sdk/login/FBLoginLogger.h"

namespace Qelt {

namespace {

using Login::AccountData;

const StartupHook kProviderBootstrap(StartupHook::Moment::BeforeFirstScene, FBLoginProxy::BootstrapInit);

struct StoredValue {
    const char* key;
    std::string AccountData::*field;
};

/// The account data that is saved in the `CredentialStore`. Includes the avatar's URL, because the URL contains the
/// token.
constexpr StoredValue kCredentials[] = {
    {FBLoginProxy::PREFS_FB_KEY_TOKEN, &AccountData::token},
    {FBLoginProxy::PREFS_FB_KEY_RTOKEN, &AccountData::refreshToken},
    {FBLoginProxy::PREFS_FB_KEY_UAVATAR, &AccountData::avatarURL},
};

constexpr StoredValue kPlainValues[] = {
    {FBLoginProxy::PREFS_FB_KEY_EXPIRES, &AccountData::expiresTime},
    {FBLoginProxy::PREFS_FB_KEY_UID, &AccountData::userId},
    {FBLoginProxy::PREFS_FB_KEY_UNAME, &AccountData::userName},
    {FBLoginProxy::PREFS_FB_KEY_USEX, &AccountData::userSex},
};

FacebookService& Service() { return FacebookService::Current(); }

void Report(const SDKResultCallback& cb, const Status& outcome) {
    cb(outcome ? SDKResultCode::OK : SDKResultCode::Error, outcome.Error(), {});
}

}  // namespace

void FBLoginProxy::BootstrapInit() {
    static Immortal<FBLoginProxy> proxy;
    *proxy;
}

FBLoginProxy::FBLoginProxy() : Proxy(Qelt::Login::Platform::Facebook) { Register(*this); }

void FBLoginProxy::DebugFB(std::string_view msg) {
    if (sDebugModeFB) FBLoginLogger::Log(msg);
}

void FBLoginProxy::FBGetAPPLinkUrl() {
    Service().GetAppLink([](const Result<std::string>& link) {
        DebugFB(link ? "FB app link received" : "FB app link: " + link.Error());
        if (link) EditableAccount().appLinkUrl = *link;
    });
}

void FBLoginProxy::Init(SDKResultCallback cb, const std::string&, const std::string&, bool debugMode) {
    sDebugModeFB = debugMode;
    if (Service().IsInitialized()) return Report(cb, {});
    const auto conclude = [cb](const Status& outcome) {
        if (outcome) {
            DebugFB("FB OnInitComplete!");
            DebugFB("FB.AppId: " + Service().App().id);
            DebugFB("FB.GraphApiVersion: " + Service().App().graphApiVersion);
        }
        Report(cb, outcome);
    };
    Service().Init(conclude, [](bool shown) { DebugFB(Format("FB game shown: {0}", shown)); });
}

void FBLoginProxy::Login(SDKResultCallback cb, bool force, const std::string& pers) {
    if (UseStoredLogin("LoginWithFB", cb, force)) return;
    std::vector<std::string> permissions;
    if (!pers.empty()) {
        DebugFB("LoginWithFB pers: " + pers);
        for (const std::string_view permission : Strings::Split(pers, ';')) permissions.emplace_back(permission);
    }
    Request(std::move(cb),
            "FB Login Exception: ", [&] { Service().LogIn(permissions, Bind(this, &FBLoginProxy::OnLoggedIn)); });
}

void FBLoginProxy::RefreshAccessToken(SDKResultCallback cb, bool force) {
    if (UseStoredLogin("RefreshAccessTokenFB", cb, force)) return;
    Request(std::move(cb),
            "RefreshAccessTokenFB: ", [&] { Service().RefreshAccessToken(Bind(this, &FBLoginProxy::OnRefreshed)); });
}

void FBLoginProxy::Logout(SDKResultCallback cb) {
    if (Service().IsLoggedIn()) Service().LogOut();
    Report(cb, ClearLoginDataFB());
}

void FBLoginProxy::LoadLoginDataFB() {
    CredentialStore::Credentials credentials = CredentialStore::Read();
    for (const auto& [key, field] : kCredentials) EditableAccount().*field = credentials[key];
    for (const auto& [key, field] : kPlainValues) EditableAccount().*field = Settings::GetString(key);
}

Status FBLoginProxy::SaveLoginDataFB(const AccountData& account) {
    CredentialStore::Credentials credentials;
    for (const auto& [key, field] : kCredentials) credentials[key] = account.*field;
    if (Status stored = CredentialStore::Update(std::move(credentials)); !stored) return stored;
    for (const auto& [key, field] : kPlainValues) Settings::SetString(key, account.*field);
    Settings::Flush();
    return {};
}

bool FBLoginProxy::UseStoredLogin(std::string_view operation, const SDKResultCallback& cb, bool force) {
    LoadLoginDataFB();
    if (IsTokenExpires() || force || Account().token.empty()) return false;
    DebugFB(Format("{0} !IsTokenExpires() && !force", operation));
    Report(cb, {});
    return true;
}

void FBLoginProxy::Request(SDKResultCallback cb, std::string_view failureLine, const std::function<void()>& start) {
    // `start` may call `cb`. Catch the exceptions of `cb` here, because the code below would treat them as failures of
    // the service and call `cb` again.
    loginCallBack_ = [cb](SDKResultCode code, const std::string& msg, const std::any& data) {
        Guard([&] { cb(code, msg, data); });
    };
    try {
        start();
    } catch (const std::exception& error) {
        D::Error("{0}{1}", failureLine, error.what());
        Fail(error.what());
    }
}

void FBLoginProxy::OnLoggedIn(const TokenResult& token) {
    if (!token) {
        D::Error("FB Login Faild RawResult: {0}", token.Error());
        return Fail(token.Error());
    }
    DebugFB("FB Login Succeed");
    GetProfileFB(*token);
}

void FBLoginProxy::OnRefreshed(const TokenResult& token) {
    if (!token) return Fail(token.Error());
    DebugFB(Format("FB RefreshCurrentAccessToken ExpirationTime: {0}", token->expiration.ticks));
    GetProfileFB(*token);
}

void FBLoginProxy::GetProfileFB(const FacebookService::AccessToken& token) {
    AccountData& account = EditableAccount();
    account.token = token.text;
    account.userId = token.userId;
    account.expiresTime = std::to_string(token.expiration.ticks);
    account.userProfile.clear();
    Service().GraphGet("/me?fields=first_name,last_name,email", Bind(this, &FBLoginProxy::OnGetProfileCallback));
}

void FBLoginProxy::OnGetProfileCallback(const Result<Json>& profile) {
    if (!profile) return Fail(profile.Error());
    if (!profile->IsObject()) return Fail("the profile is not a JSON object");
    DebugFB("FB Profile received");

    AccountData& account = EditableAccount();
    account.avatarURL = Service().App().graphAddress + account.userId + "/picture?access_token=" + account.token;
    account.userName = SafeGetString(*profile, "first_name") + ":" + SafeGetString(*profile, "last_name");
    account.userProfile = profile->ToString();
    if (const Status saved = SaveLoginDataFB(account); !saved) {
        D::Error("The login cannot be saved and will be lost at the next start: {0}", saved.Error());
    }
    loginCallBack_(SDKResultCode::OK, "", std::string());
}

}  // namespace Qelt
