#pragma once

#include "sdk/bridges/ServiceLibrary.h"

namespace Zorv {

/// Authorises accounts with the `ServiceLibrary`. The results of requests are passed to the result handler later, in
/// the library's own format.
class Auth {
public:
    using Text = ServiceLibrary::Text;
    using ResultHandler = ServiceLibrary::ResultHandler;

    static constexpr char RequestIdAuthrize[] = "AUTH2_AUTHORIZE";
    static constexpr char RequestIdVerifyThirdParty[] = "AUTH2_VERIFY_3RD_PARTY";
    static constexpr char RequestIdAuthorizeAnonymous[] = "AUTH2_AUTHORIZE_ANONYMOUS";
    static constexpr char RequestIdPictureCode[] = "AUTH2_PICTURE_CODE";
    static constexpr char RequestIdAccountUnlink[] = "AUTH2_ACCOUNT_UNLINK";
    static constexpr char RequestIdAccountLink[] = "AUTH2_ACCOUNT_LINK";

    static void SetResultHandler(ResultHandler handler);
    static std::string GetResult();

    static bool Authorize(const Text& clientId, const Text& user, const Text& password, const Text& deviceId);
    static bool ExternalAuthorize(const Text& user, const Text& password, const Text& accountId,
                                  const Text& accessToken);
    static bool VerifyThirdParty(const Text& clientId, const Text& user, const Text& password, const Text& deviceId);
    static bool AuthorizeAnonymous(const Text& clientId, const Text& clientKey, const Text& serial,
                                   const Text& pictureCode, const Text& deviceId, const Text& user,
                                   const Text& password);
    static bool PictureCode();
    static bool AccountLink(const Text& user, const Text& password);
    static bool AccountUnlink(const Text& user, const Text& password);
};

}  // namespace Zorv
