/*
 * Authorises accounts with the service and keeps its last valid answer in `gAuth`, from which the
 * getters read. An anonymous account goes straight to `Authorize`. For other platforms `SDKLogin`
 * runs first, and `ThenAuthorize` starts `Authorize` when that succeeds. `Authorize` sets the
 * request values as attributes of `Names` and posts them; `ActionAuth` then stores the answer and
 * reports to the callback. `Initalize` must come before an anonymous authorisation, because it
 * sets the `udid` that becomes part of the user name.
 */
#include "sdk/login/SDKAuth.h"

#include "core/BuildConfig.h"
#include "sdk/login/JsonAuthResponse.h"
#include "sdk/names/Names.h"

using Zorv::Names;

namespace Qelt {

namespace {

using Login::Proxy;

// Both tests are needed: "12345" fails by its length, "12a456" by its letter.
Status SixDigitsRule(const std::string& password) {
    if (password.size() == 6 && password.find_first_not_of("0123456789") == std::string::npos) return {};
    return Failure{"it must be six digits"};
}

const ConfigKey<std::string> kAnonymousPassword("anonymous_password", "000000", SixDigitsRule);
const ConfigKey<std::string> kDefaultClientKey("auth_client_key", "MusterGame");

// `response` has no value before the first valid answer and after an empty one. `clientKey` has
// none until `Initalize` runs.
struct AuthState {
    std::optional<JsonAuthResponse> response;
    std::optional<std::string> clientKey;
};

Immortal<AuthState> gAuth;

/// Parses and stores the answer. Returns false if it is invalid. The text contains the access token and must not be
/// logged.
bool HandleAuthJsonStructure(const std::string& json) {
    // An empty text discards the previous answer, so the getters return their defaults again. A
    // text that is not a JSON object leaves the previous answer in place.
    if (json.empty()) {
        gAuth->response.reset();
        Proxy::DebugProxy("HandleAuthJsonStructure: error = ");
        return false;
    }
    const auto response = JsonAuthResponse::Parse(json);
    if (response) gAuth->response = response;
    Proxy::DebugProxy(response ? "auth: answer received" : "auth: the answer is not a JSON object");
    return response.has_value();
}

class ActionAuth final : public Names::ActionClass {
public:
    explicit ActionAuth(SDKAuth::LoginCallBack cb) : cb_(std::move(cb)) {}

    // Without a text the request has failed, and the stored answer stays as it was. Otherwise the
    // answer is stored before its token is checked. The token is read only if parsing succeeded,
    // so `response` has a value there. An answer of {} is stored too, but reported as an error
    // because its token is empty.
    void actionRequest(const std::optional<std::string>& request) override {
        if (!request) {
            Proxy::DebugProxy("auth: error in translating ");
            cb_(SDKResultCode::Error, "the authorisation request failed", {});
        } else if (!HandleAuthJsonStructure(*request) || gAuth->response->access_token.empty()) {
            cb_(SDKResultCode::Error, "the authorisation service granted no token", {});
        } else {
            cb_(SDKResultCode::OK, "", {});
        }
    }

private:
    SDKAuth::LoginCallBack cb_;
};

void AuthorizeAnonymously(const std::string& clientKey, SDKAuth::LoginCallBack cb) {
    SDKAuth::Authorize(Login::Platform::Anonymous, "anonymous", SDKAuth::AnonymousPassword(), clientKey, std::move(cb));
}

/// Returns a callback that forwards the provider's result to `cb` and, after a success, authorises the account.
SDKAuth::LoginCallBack ThenAuthorize(std::string operation, Login::Platform platform, std::string clientKey,
                                     SDKAuth::LoginCallBack cb) {
    // Captures copies, because the callback may run after this function has returned. `cb` gets
    // the result of the login before the authorisation starts. The user id and the token are read
    // here and not earlier, because the login may change them.
    return [=](SDKResultCode code, const std::string& msg, const std::any& data) {
        cb(code, msg, data);
        if (code != SDKResultCode::OK) return Proxy::DebugProxy(operation + " Faild! err = {0}", {msg});
        Proxy::DebugProxy(operation + " Success!");
        SDKAuth::Authorize(platform, "facebook:" + SDKLogin::UserId(), SDKLogin::Token(), clientKey);
    };
}

// A default object stands in for a missing answer, so the getters can read a member without
// checking for one.
JsonAuthResponse ResponseFor(const std::string& wanted) {
    if (!gAuth->response) Proxy::DebugProxy("not get " + wanted + ", auth is not success");
    return gAuth->response.value_or(JsonAuthResponse());
}

// Never returns, so the bool functions that call it need no return statement.
[[noreturn]] void NotImplemented(const std::string& operation) {
    throw std::logic_error("SDKAuth." + operation + " is not implemented");
}

}  // namespace

std::string SDKAuth::AnonymousPassword() { return kAnonymousPassword.Get(); }

void SDKAuth::Initalize(Platform platform, LoginCallBack cb, const std::string& udid, const std::string& clientKey,
                        bool isDebug) {
    Names::SetAttribute("udid", udid);
    gAuth->clientKey = clientKey;
    SDKLogin::Init(platform, std::move(cb), "", "", isDebug);
}

void SDKAuth::Login(Platform platform, LoginCallBack cb, bool /*force*/) {
    const std::string clientKey = kDefaultClientKey.Get();
    if (platform == Platform::Anonymous) return AuthorizeAnonymously(clientKey, std::move(cb));
    SDKLogin::Login(platform, ThenAuthorize("SDKAuth.Login", platform, clientKey, std::move(cb)), /*force=*/false, "");
}

void SDKAuth::RefreshAccessToken(Platform platform, LoginCallBack cb, bool /*force*/) {
    // An empty key passed to `Initalize` still counts as a value and is used. The configured key
    // applies only if `Initalize` has not run.
    const std::string clientKey = gAuth->clientKey.value_or(kDefaultClientKey.Get());
    if (platform == Platform::Anonymous) return AuthorizeAnonymously(clientKey, std::move(cb));
    SDKLogin::RefreshAccessToken(
        platform, ThenAuthorize("SDKAuth.RefreshAccessToken", platform, clientKey, std::move(cb)), /*force=*/false);
}

bool SDKAuth::Authorize(Platform platform, const std::string& user, const std::string& password,
                        const std::string& clientKey, LoginCallBack cb) {
    const bool anonymous = platform == Platform::Anonymous;
    // Anonymous accounts share one password, so the device identifier tells them apart: with the
    // `udid` "ab12", the user "anonymous" becomes "anonymous:ab12".
    Names::SetAttribute("user", anonymous ? user + ":" + Names::GetAttribute("udid") : user);
    Names::SetAttribute("password", password);
    Names::SetAttribute("client_key", clientKey);

    const auto completion = std::make_shared<ActionAuth>(std::move(cb));
    // The list names `user`, `password` and `client_key`, so these attributes must be set before
    // the call.
    const bool sent =
        Names::PfRequestPost("auth2", anonymous ? "/authorize_anonymous" : "/authorize", completion,
                             {"client_id", "user", "password", "scope", "device_id", "udid", "client_key"});
    // A request that was not sent gets no answer, so the completion is called here to pass the
    // error to `cb`.
    if (!sent) completion->actionRequest(std::nullopt);
    return sent;
}

bool SDKAuth::AccountLink(const std::string&, const std::string&) { NotImplemented("AccountLink"); }
bool SDKAuth::AccountUnlink(const std::string&, const std::string&) { NotImplemented("AccountUnlink"); }
bool SDKAuth::PictureCode() { NotImplemented("PictureCode"); }

std::string SDKAuth::AccessToken() { return ResponseFor("AccessToken").access_token; }
std::string SDKAuth::AccountID() { return ResponseFor("account_id").account_id; }
std::string SDKAuth::AccountIDStr() { return ResponseFor("account_id_str").account_id_str; }
std::string SDKAuth::AccountName() { return ResponseFor("account_name").account_name; }
int64_t SDKAuth::ExpireAt() { return ResponseFor("expire_at").expire_at; }

}  // namespace Qelt
