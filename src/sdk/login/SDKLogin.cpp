/*
 * Passes login requests to the provider that is registered for the platform. Each request first
 * asks `ProviderFor`, which either returns a provider or answers the callback itself. A request is
 * forwarded only in the first case, so the callback is not answered twice. The callback may be
 * moved only after this lookup, because the lookup may still have to call it.
 */
#include "sdk/login/SDKLogin.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

const StartupHook kLoginBootstrap(StartupHook::Moment::BeforeFirstScene, SDKLogin::Bootstrap);

}  // namespace

void SDKLogin::Init(Platform platform, LoginCallBack cb, const std::string& first, const std::string& second,
                    bool debugMode) {
    if (Proxy* provider = ProviderFor("Init", platform, cb, "Init Arrays Ok in Editor!")) {
        provider->Init(std::move(cb), first, second, debugMode);
    }
}

void SDKLogin::Login(Platform platform, LoginCallBack cb, bool force, const std::string& pers) {
    if (Proxy* provider = ProviderFor("Login", platform, cb, "Login Arrays Ok in Editor!")) {
        provider->Login(std::move(cb), force, pers);
    }
}

void SDKLogin::Logout(Platform platform, LoginCallBack cb) {
    if (Proxy* provider = ProviderFor("Logout", platform, cb, "Logout Arrays Ok in Editor!")) {
        provider->Logout(std::move(cb));
    }
}

void SDKLogin::RefreshAccessToken(Platform platform, LoginCallBack cb, bool force) {
    if (Proxy* provider = ProviderFor("RefreshAccessToken", platform, cb, "RefreshAccessToken Success!")) {
        provider->RefreshAccessToken(std::move(cb), force);
    }
}

// The order of the checks matters. The editor is tested before the provider is looked up, so there
// a request for `WeiBo` succeeds even if no provider is registered; on a device it fails.
SDKLogin::Proxy* SDKLogin::ProviderFor(std::string_view operation, Platform platform, const LoginCallBack& cb,
                                       const std::string& editorText) {
    D::Log("SDKLogin {0} with platform: {1}", operation, platform);
    if (!CheckInst()) {
        Error(cb, NotSupportedText());
    } else if (SDKMgr::InEditor()) {
        Ok(cb, editorText);
    } else if (Proxy* provider = Proxy::P(platform)) {
        return provider;
    } else {
        Error(cb, Format("{0} is {1}", platform, kServiceNotAvailable));
    }
    return nullptr;
}

}  // namespace Qelt
