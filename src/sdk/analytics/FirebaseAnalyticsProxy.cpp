/*
 * Forwards analytics calls to the service once a dependency check has passed. The startup hook
 * creates the single provider, whose constructor registers it. `Init` requests the check, and
 * `FinishInit` stores the outcome in `ready_`, which the forwarding methods read before they touch
 * the service. The `TraceEvent` overloads all end in `LogEvent`, so events share one such test.
 */
#include "sdk/analytics/FirebaseAnalyticsProxy.h"

#include "engine/loop/StartupHook.h"
#include "sdk/dependencies/FirebaseGlobal.h"

namespace Qelt {

namespace {

// Nothing reads this constant. Its construction matters, because it passes `BootstrapInit` to the
// startup hook.
const StartupHook kAppAnalyticsBootstrap(StartupHook::Moment::BeforeFirstScene, FirebaseAnalyticsProxy::BootstrapInit);

// Declared at file scope because both `BootstrapInit` and the callback in `Init` use it.
Immortal<FirebaseAnalyticsProxy> gAnalyticsProxy;

}  // namespace

// The dereference is the whole work: it creates the provider if it does not exist yet.
void FirebaseAnalyticsProxy::BootstrapInit() { *gAnalyticsProxy; }

FirebaseAnalyticsProxy::FirebaseAnalyticsProxy() : Proxy(Analytics::Mode::Firebase) { Register(*this); }

void FirebaseAnalyticsProxy::Init(SDKResultCallback cb, const Analytics::InitArguments&) {
    if (ready_) return cb(SDKResultCode::OK, "", {});
    // The lambda holds its own copy of `cb`, which stays valid if the check ends after `Init` has
    // returned.
    FirebaseGlobal::CheckForMainThread([cb](DependencyStatus status) { gAnalyticsProxy->FinishInit(cb, status); });
}

void FirebaseAnalyticsProxy::FinishInit(const SDKResultCallback& cb, DependencyStatus status) {
    // Set before `cb` is called, so that the callback can already log events. After a failed check
    // it stays false, and the next `Init` checks again.
    ready_ = status == DependencyStatus::Available;
    if (!ready_) return FirebaseGlobal::ReportInitFailure(cb, status);
    cb(SDKResultCode::OK, "", {});
}

void FirebaseAnalyticsProxy::TraceEvent(const std::string& name) { LogEvent(name, {}); }

// A single value keeps its 32-bit type here, while the overload for lists widens it.
void FirebaseAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, int32_t value) {
    LogEvent(name, {{parameter, value}});
}

void FirebaseAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, int64_t value) {
    LogEvent(name, {{parameter, value}});
}

void FirebaseAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, double value) {
    LogEvent(name, {{parameter, value}});
}

void FirebaseAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter,
                                        const std::string& value) {
    LogEvent(name, {{parameter, value}});
}

void FirebaseAnalyticsProxy::TraceEvent(const std::string& name, const Parameters& parameters) {
    std::vector<AppAnalyticsService::Parameter> typed;
    // The fields are bound by position, so these names must follow the order of the members of
    // `SDKAnalyticsParameter`.
    for (const auto& [type, parameter, valueI, valueL, valueD, valueS] : parameters) {
        // The type selects the one value that is read; the others are ignored. An entry with a
        // type not listed here is left out, but the event is still logged.
        switch (type) {
            // In lists, the service accepts integers only as 64-bit integers.
            case SDKAnalyticsParameter::P_TYPE_I: typed.push_back({parameter, int64_t{valueI}}); break;
            case SDKAnalyticsParameter::P_TYPE_L: typed.push_back({parameter, valueL}); break;
            case SDKAnalyticsParameter::P_TYPE_D: typed.push_back({parameter, valueD}); break;
            case SDKAnalyticsParameter::P_TYPE_S: typed.push_back({parameter, valueS}); break;
        }
    }
    LogEvent(name, typed);
}

// Events that arrive before `ready_` is set are dropped, not queued.
void FirebaseAnalyticsProxy::LogEvent(const std::string& name,
                                      const std::vector<AppAnalyticsService::Parameter>& parameters) {
    if (ready_) AppAnalyticsService::Current().LogEvent(name, parameters);
}

void FirebaseAnalyticsProxy::ResetAnalyticsData() {
    if (ready_) AppAnalyticsService::Current().ResetData();
}

// The setters do not remember a value that arrives too early. Callers must set it again after
// `Init` has reported success.
void FirebaseAnalyticsProxy::SetAnalyticsCollectionEnabled(bool enabled) {
    if (ready_) AppAnalyticsService::Current().SetCollectionEnabled(enabled);
}

void FirebaseAnalyticsProxy::SetMinimumSessionDuration(Duration duration) {
    if (ready_) AppAnalyticsService::Current().SetMinimumSessionDuration(duration);
}

void FirebaseAnalyticsProxy::SetSessionTimeoutDuration(Duration duration) {
    if (ready_) AppAnalyticsService::Current().SetSessionTimeoutDuration(duration);
}

void FirebaseAnalyticsProxy::SetUserId(const std::string& userId) {
    if (ready_) AppAnalyticsService::Current().SetUserId(userId);
}

void FirebaseAnalyticsProxy::SetUserProperty(const std::string& name, const std::string& value) {
    if (ready_) AppAnalyticsService::Current().SetUserProperty(name, value);
}

}  // namespace Qelt
