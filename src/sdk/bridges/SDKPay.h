#pragma once

#include "sdk/bridges/ServiceLibrary.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// The module in front of the native service library. Without the module, and in an editor, a call does nothing;
/// without the library it throws `NotSupportedError`.
class SDKPay : public SDKModule<SDKPay> {
public:
    using Text = Zorv::ServiceLibrary::Text;
    using ResultHandler = Zorv::ServiceLibrary::ResultHandler;

    static constexpr int kOrder = 8;
    static constexpr char kName[] = "SDKPay";

    static void Bootstrap() { BootstrapAnd(CopyRes); }
    /// Copies the built-in certificates, "cacert.pem", into the persistent folder, whole or not at all. A copy that is
    /// there already stays as it is.
    static void CopyRes();

    static void ServicesInit(const Text& env, const Text& dataCenter, const Text& ilvoURL, const Text& serviceList,
                             const Text& scopes, const Text& clientId, const Text& deviceId);
    static void SetGameServerId(const Text& gameServerId);
    static void ExternalAuthorize(const Text& user, const Text& password, const Text& accountId,
                                  const Text& accessToken);

    // One handler waits at a time: it gets the next result, on the library's thread, unless a later request has taken
    // its place by then.
    static void Authorize(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                          ResultHandler handler);
    static void VerifyThirdParty(const Text& clientId, const Text& user, const Text& password, const Text& deviceId,
                                 ResultHandler handler);
    static void PictureCode(ResultHandler handler);
    static void AuthorizeAnonymous(const Text& clientId, const Text& clientKey, const Text& serial,
                                   const Text& pictureCode, const Text& deviceId, const Text& user,
                                   const Text& password, ResultHandler handler);

    /// What the library calls, on any thread. A result that nobody waits for is dropped.
    static void ResultHandlerCB(const std::string& requestId, const std::string& result);

private:
    /// Whether the request may go out; if so, the handler is the one that waits.
    static bool AwaitResult(ResultHandler handler);
};

}  // namespace Qelt
