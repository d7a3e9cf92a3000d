#include "sdk/bridges/SDKPay.h"

#include "core/log/D.h"
#include "engine/content/Content.h"
#include "engine/loop/StartupHook.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "sdk/bridges/Auth.h"
#include "sdk/bridges/Services.h"

namespace Qelt {

namespace {

const StartupHook kPayBootstrap(StartupHook::Moment::BeforeFirstScene, SDKPay::Bootstrap);

constexpr char kCertificates[] = "cacert.pem";

/// Replaces the pending handler and returns the previous one.
SDKPay::ResultHandler ExchangePending(SDKPay::ResultHandler next) {
    struct PendingHandler {
        std::mutex mutex;
        SDKPay::ResultHandler handler;
    };
    static Immortal<PendingHandler> shared;
    PendingHandler& pending = *shared;
    const std::lock_guard lock(pending.mutex);
    return std::exchange(pending.handler, std::move(next));
}

}  // namespace

void SDKPay::CopyRes() {
    const std::filesystem::path target = Folders::Persistent() / kCertificates;
    if (Files::Exists(target)) return D::Warning("cacert.pem aready Exists..");
    const Result<Bytes> certificates = Content::Read(kCertificates);
    if (!certificates) return D::Error("CopyRes cacert.pem not find!!!!!!!!");
    const Status written = Files::Write(target, *certificates);
    if (!written) return D::Error("CopyRes write cacert.pem faild!!!!!!!!! e: {0}", written.Error());
    D::Log("CopyRes cacert.pem Success!!!!!!!!");
}

void SDKPay::ServicesInit(const Text& env, const Text& dataCenter, const Text& ilvoURL, const Text& serviceList,
                          const Text& scopes, const Text& clientId, const Text& deviceId) {
    if (ReachesProviders()) Zorv::Services::Init(env, dataCenter, ilvoURL, serviceList, scopes, clientId, deviceId);
}

void SDKPay::SetGameServerId(const Text& gameServerId) {
    if (ReachesProviders()) Zorv::Services::SetGameServerId(gameServerId);
}

void SDKPay::ExternalAuthorize(const Text& user, const Text& password, const Text& accountId, const Text& accessToken) {
    if (ReachesProviders()) Zorv::Auth::ExternalAuthorize(user, password, accountId, accessToken);
}

void SDKPay::Authorize(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                       ResultHandler handler) {
    if (SetPendingHandler(std::move(handler))) Zorv::Auth::Authorize(clientId, user, password, deviceId);
}

void SDKPay::VerifyThirdParty(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                              ResultHandler handler) {
    if (SetPendingHandler(std::move(handler))) Zorv::Auth::VerifyThirdParty(clientId, user, password, deviceId);
}

void SDKPay::PictureCode(ResultHandler handler) {
    if (SetPendingHandler(std::move(handler))) Zorv::Auth::PictureCode();
}

void SDKPay::AuthorizeAnonymous(const Text& clientId, const Text& clientKey, const Text& serial,
                                const Text& pictureCode, const Text& deviceId, const Text& user, const Text& password,
                                ResultHandler handler) {
    if (!SetPendingHandler(std::move(handler))) return;
    Zorv::Auth::AuthorizeAnonymous(clientId, clientKey, serial, pictureCode, deviceId, user, password);
}

void SDKPay::ResultHandlerCB(const std::string& requestId, const std::string& result) {
    // Remove the handler before calling it, because the handler may start a request that sets a new handler.
    const ResultHandler handler = ExchangePending(nullptr);
    handler(requestId, result);
}

bool SDKPay::SetPendingHandler(ResultHandler handler) {
    if (!ReachesProviders()) return false;
    ExchangePending(std::move(handler));
    Zorv::Auth::SetResultHandler(ResultHandlerCB);
    return true;
}

}  // namespace Qelt
