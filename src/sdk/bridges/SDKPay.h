#pragma once

#include "sdk/bridges/ServiceLibrary.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// The facade of the native service library. Requests do nothing in an editor. Elsewhere, they throw
/// `NotSupportedError` if the library is missing.
class SDKPay : public SDKModule<SDKPay> {
public:
    using Text = Zorv::ServiceLibrary::Text;
    using ResultHandler = Zorv::ServiceLibrary::ResultHandler;

    static constexpr int kOrder = 8;
    static constexpr char kName[] = "SDKPay";

    static void Bootstrap() { BootstrapAnd(CopyRes); }
    /// Copies the built-in certificates, "cacert.pem", to the persistent folder. Does nothing if the copy exists.
    static void CopyRes();

    static void ServicesInit(const Text& env, const Text& dataCenter, const Text& ilvoURL, const Text& serviceList,
                             const Text& scopes, const Text& clientId, const Text& deviceId);
    static void SetGameServerId(const Text& gameServerId);
    static void ExternalAuthorize(const Text& user, const Text& password, const Text& accountId,
                                  const Text& accessToken);

    // The next four functions share one pending handler, which receives the next result on a thread of the library. A
    // later request replaces the pending handler.

    static void Authorize(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                          ResultHandler handler);
    static void VerifyThirdParty(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                                 ResultHandler handler);
    static void PictureCode(ResultHandler handler);
    static void AuthorizeAnonymous(const Text& clientId, const Text& clientKey, const Text& serial,
                                   const Text& pictureCode, const Text& deviceId, const Text& user,
                                   const Text& password, ResultHandler handler);

    /// Called by the library, on any thread. Ignores the result if no handler is pending.
    static void ResultHandlerCB(const std::string& requestId, const std::string& result);

private:
    /// Returns true if the request can be sent. In this case, `handler` becomes the pending handler.
    static bool SetPendingHandler(ResultHandler handler);
};

}  // namespace Qelt
