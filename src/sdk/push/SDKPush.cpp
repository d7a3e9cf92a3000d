/*
 * Passes push calls to the provider of the requested mode and drops them if there is none. `Init`
 * checks the instance and the editor itself, while the handler functions leave that decision to
 * `ProviderFor`.
 */
#include "sdk/push/SDKPush.h"

#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

const StartupHook kPushBootstrap(StartupHook::Moment::BeforeFirstScene, SDKPush::Bootstrap);

}  // namespace

void SDKPush::Init(Mode mode, InitCallBack cb, const std::string& first, const std::string& second, bool debugMode) {
    if (!CheckInst()) return;
    // An editor reports success at once without reaching a provider, so code that waits for `cb`
    // can go on.
    if (SDKMgr::InEditor()) return cb(ResultCode::OK, "", {});
    // `cb` is moved, so from here on only the provider can call it.
    if (Proxy* provider = Proxy::P(mode)) provider->Init(std::move(cb), first, second, debugMode);
}

void SDKPush::AddTokenReceived(Mode mode, OnTokenReceived handler) {
    if (Proxy* provider = ProviderFor(mode)) provider->AddTokenReceived(std::move(handler));
}

void SDKPush::RemoveTokenReceived(Mode mode, const OnTokenReceived& handler) {
    if (Proxy* provider = ProviderFor(mode)) provider->RemoveTokenReceived(handler);
}

void SDKPush::AddMessageReceived(Mode mode, OnMessageReceived handler) {
    if (Proxy* provider = ProviderFor(mode)) provider->AddMessageReceived(std::move(handler));
}

void SDKPush::RemoveMessageReceived(Mode mode, const OnMessageReceived& handler) {
    if (Proxy* provider = ProviderFor(mode)) provider->RemoveMessageReceived(handler);
}

}  // namespace Qelt
