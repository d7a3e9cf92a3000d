/*
 * Sends each sharing call through `ProviderFor`, which logs it and either returns a provider or
 * has settled the call itself. A public function therefore does nothing more when it gets null.
 * The provider receives the arguments unchanged, and from then on it decides when `cb` is called.
 */
#include "sdk/share/SDKShare.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

const StartupHook kShareBootstrap(StartupHook::Moment::BeforeFirstScene, SDKShare::Bootstrap);

}  // namespace

void SDKShare::Init(Platform platform, ShareCallBack cb, Text first, Text second, bool debugMode) {
    // `ProviderFor` may call `cb` before it returns, but then it returns null, so `cb` is never
    // both answered there and handed to a provider.
    if (Proxy* provider = ProviderFor("Init", platform, cb)) provider->Init(cb, first, second, debugMode);
}

void SDKShare::ShareText(Platform platform, Text title, Text description, bool flag, ShareCallBack cb, Text contentUrl,
                         Text imageWebUrl, Text userId) {
    if (Proxy* provider = ProviderFor("ShareText", platform, cb)) {
        provider->ShareText(title, description, flag, cb, contentUrl, imageWebUrl, userId);
    }
}

void SDKShare::ShareLinkUrl(Platform platform, Text title, Text description, Text url, bool flag, ShareCallBack cb,
                            Text imageWebUrl, Text userId) {
    if (Proxy* provider = ProviderFor("ShareLinkUrl", platform, cb)) {
        provider->ShareLinkUrl(title, description, url, flag, cb, imageWebUrl, userId);
    }
}

void SDKShare::ShareImage(Platform platform, Text imagePath, bool flag, ShareCallBack cb, Text message, Text userId) {
    if (Proxy* provider = ProviderFor("ShareImage", platform, cb)) {
        provider->ShareImage(imagePath, flag, cb, message, userId);
    }
}

void SDKShare::Request(Platform platform, Text message, ShareCallBack cb, Text title, int actionType, Text objectId,
                       Text listTo, Text listFilters, Text listExcludeIds, int maxRecipients, Text data) {
    if (Proxy* provider = ProviderFor("Request", platform, cb)) {
        provider->Request(message, cb, title, actionType, objectId, listTo, listFilters, listExcludeIds, maxRecipients,
                          data);
    }
}

void SDKShare::Invite(Platform platform, Text appUrl, Text imageUrl, ShareCallBack cb) {
    if (Proxy* provider = ProviderFor("Invite", platform, cb)) provider->Invite(appUrl, imageUrl, cb);
}

void SDKShare::GetFriendsList(Platform platform, ShareCallBack cb) {
    if (Proxy* provider = ProviderFor("GetFriendsList", platform, cb)) provider->GetFriendsList(cb);
}

void SDKShare::DoAPI(Platform platform, Text query, int methodType, ShareCallBack cb, Text jsonData) {
    if (Proxy* provider = ProviderFor("DoAPI", platform, cb)) provider->DoAPI(query, methodType, cb, jsonData);
}

SDKShare::Proxy* SDKShare::ProviderFor(std::string_view operation, Platform platform, const ShareCallBack& cb) {
    // Logged before the checks, so refused calls and calls in an editor appear in the log too.
    D::Log("SDKShare {0} with platform: {1}", operation, platform);
    if (!CheckInst()) {
        // The caller gets an error instead of silence. Control then reaches the null at the end,
        // which keeps the provider from being called as well.
        Error(cb, NotSupportedText());
    } else if (SDKMgr::InEditor()) {
        // The message is an empty JSON object, so a caller that parses it as JSON gets valid
        // input.
        Ok(cb, "{}");
    } else {
        // Null for a platform without a provider; `cb` is not called here in that case.
        return Proxy::P(platform);
    }
    return nullptr;
}

}  // namespace Qelt
