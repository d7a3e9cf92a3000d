#include "sdk/bridges/Auth.h"

namespace Zorv {

void Auth::SetResultHandler(ResultHandler handler) {
    ServiceLibrary::SetResultHandler<Auth>("CS_ZORV_Auth_SetResultHandler", std::move(handler));
}

std::string Auth::GetResult() { return ServiceLibrary::InvokeForText("CS_ZORV_Auth_GetResult"); }

bool Auth::Authorize(const Text& clientId, const Text& user, const Text& password, const Text& deviceId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_Authorize", clientId, user, password, deviceId);
}

bool Auth::ExternalAuthorize(const Text& user, const Text& password, const Text& accountId, const Text& accessToken) {
    // In the library, the name of this function is "ExternAuthorize".
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_ExternAuthorize", user, password, accountId, accessToken);
}

bool Auth::VerifyThirdParty(const Text& clientId, const Text& user, const Text& password, const Text& deviceId) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_VerifyThirdParty", clientId, user, password, deviceId);
}

bool Auth::AuthorizeAnonymous(const Text& clientId, const Text& clientKey, const Text& serial, const Text& pictureCode,
                              const Text& deviceId, const Text& user, const Text& password) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_AuthorizeAnonymous", clientId, clientKey, serial, pictureCode,
                                         deviceId, user, password);
}

bool Auth::PictureCode() { return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_PictureCode"); }

bool Auth::AccountLink(const Text& user, const Text& password) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_AccountLink", user, password);
}

bool Auth::AccountUnlink(const Text& user, const Text& password) {
    return ServiceLibrary::InvokeForFlag("CS_ZORV_Auth_AccountUnlink", user, password);
}

}  // namespace Zorv
