/*
 * Routes static calls to the analytics provider registered for a mode. Most calls ask
 * `ProviderFor`, which returns null if providers are out of reach or the mode has none, and the
 * call then ends silently. `Init` and `GetADID` make their own tests, because their callers expect
 * an answer. The update and pause events carry no mode and go to the static functions of the
 * provider base.
 */
#include "sdk/analytics/SDKAnalytics.h"

#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

// Constructing this constant passes `Bootstrap` to the startup hook; nothing reads it afterwards.
const StartupHook kAnalyticsBootstrap(StartupHook::Moment::BeforeFirstScene, SDKAnalytics::Bootstrap);

}  // namespace

void SDKAnalytics::Init(Mode mode, InitCallBack cb, const Analytics::InitArguments& arguments) {
    // Returns without calling `cb`, so a caller must not rely on getting a result.
    if (!CheckInst()) return;
    // Reports success without starting a provider, so code that waits for the callback can go on
    // in an editor.
    if (SDKMgr::InEditor()) return cb(ResultCode::OK, "", {});
    if (Proxy* provider = Proxy::P(mode)) provider->Init(std::move(cb), arguments);
}

void SDKAnalytics::TraceEvent(Mode mode, const std::string& name) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name);
}

// The suffix of the method fixes the type of the value, and that type selects the provider's
// overload: `int32_t` here, `int64_t`, `double` or text in the next three.
void SDKAnalytics::TraceEventI(Mode mode, const std::string& name, const std::string& parameter, int32_t value) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name, parameter, value);
}

void SDKAnalytics::TraceEventL(Mode mode, const std::string& name, const std::string& parameter, int64_t value) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name, parameter, value);
}

void SDKAnalytics::TraceEventD(Mode mode, const std::string& name, const std::string& parameter, double value) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name, parameter, value);
}

void SDKAnalytics::TraceEventS(Mode mode, const std::string& name, const std::string& parameter,
                               const std::string& value) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name, parameter, value);
}

// A provider that does not override the list overload, such as `KinesisAnalyticsProxy`, inherits
// an empty body and ignores the event.
void SDKAnalytics::TraceEventList(Mode mode, const std::string& name, const Parameters& parameters) {
    if (Proxy* provider = ProviderFor(mode)) provider->TraceEvent(name, parameters);
}

// The session parameters also have empty defaults in `Analytics::Proxy`, so a provider without
// support for them ignores these six calls without an error.
void SDKAnalytics::AddSessionPartnerParameter(Mode mode, const std::string& key, const std::string& value) {
    if (Proxy* provider = ProviderFor(mode)) provider->AddSessionPartnerParameter(key, value);
}

void SDKAnalytics::AddSessionCallbackParameter(Mode mode, const std::string& key, const std::string& value) {
    if (Proxy* provider = ProviderFor(mode)) provider->AddSessionCallbackParameter(key, value);
}

void SDKAnalytics::RemoveSessionPartnerParameter(Mode mode, const std::string& key) {
    if (Proxy* provider = ProviderFor(mode)) provider->RemoveSessionPartnerParameter(key);
}

void SDKAnalytics::RemoveSessionCallbackParameter(Mode mode, const std::string& key) {
    if (Proxy* provider = ProviderFor(mode)) provider->RemoveSessionCallbackParameter(key);
}

void SDKAnalytics::ResetSessionPartnerParameters(Mode mode) {
    if (Proxy* provider = ProviderFor(mode)) provider->ResetSessionPartnerParameters();
}

void SDKAnalytics::ResetSessionCallbackParameters(Mode mode) {
    if (Proxy* provider = ProviderFor(mode)) provider->ResetSessionCallbackParameters();
}

void SDKAnalytics::ResetAnalyticsData(Mode mode) {
    if (Proxy* provider = ProviderFor(mode)) provider->ResetAnalyticsData();
}

// A provider may drop settings that come too early: `FirebaseAnalyticsProxy` ignores them until
// its `Init` has succeeded.
void SDKAnalytics::SetAnalyticsCollectionEnabled(Mode mode, bool enabled) {
    if (Proxy* provider = ProviderFor(mode)) provider->SetAnalyticsCollectionEnabled(enabled);
}

// `Duration` counts milliseconds, and coarser chrono units convert implicitly:
// `std::chrono::seconds(10)` arrives as 10000.
void SDKAnalytics::SetMinimumSessionDuration(Mode mode, Duration duration) {
    if (Proxy* provider = ProviderFor(mode)) provider->SetMinimumSessionDuration(duration);
}

void SDKAnalytics::SetSessionTimeoutDuration(Mode mode, Duration duration) {
    if (Proxy* provider = ProviderFor(mode)) provider->SetSessionTimeoutDuration(duration);
}

void SDKAnalytics::SetUserId(Mode mode, const std::string& userId) {
    if (Proxy* provider = ProviderFor(mode)) provider->SetUserId(userId);
}

void SDKAnalytics::SetUserProperty(Mode mode, const std::string& name, const std::string& value) {
    if (Proxy* provider = ProviderFor(mode)) provider->SetUserProperty(name, value);
}

// An empty text can also come from a provider that does not override `GetADID`, so it does not
// prove that the call was made in an editor.
std::optional<std::string> SDKAnalytics::GetADID(Mode mode) {
    if (!ReachesProviders()) return "";
    Proxy* provider = Proxy::P(mode);
    // The explicit `std::optional` gives both branches a common type; a plain string and
    // `std::nullopt` have none.
    return provider ? std::optional(provider->GetADID()) : std::nullopt;
}

void SDKAnalytics::SDKUpdate() {
    // The qualified name calls the function of the provider base. Without `Proxy::`, this method
    // would call itself.
    if (ReachesProviders()) Proxy::SDKUpdate();
}

void SDKAnalytics::SDKAppPauseChange(bool isPause) {
    if (ReachesProviders()) Proxy::SDKAppPauseChange(isPause);
}

}  // namespace Qelt
