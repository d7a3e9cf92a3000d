/*
 * Records events with text attributes in the mobile analytics service. `Init` validates the
 * arguments and opens the service, and `open_` remembers the result. The overloads of `TraceEvent`
 * defined here lead to the one for lists, which tests `open_` and converts the values to text.
 */
#include "sdk/analytics/MobileAnalyticsProxy.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "sdk/analytics/MobileAnalyticsService.h"

namespace Qelt {

namespace {

const StartupHook kMobileAnalyticsBootstrap(StartupHook::Moment::BeforeFirstScene, MobileAnalyticsProxy::BootstrapInit);

}  // namespace

void MobileAnalyticsProxy::BootstrapInit() {
    static Immortal<MobileAnalyticsProxy> proxy;
    *proxy;
}

MobileAnalyticsProxy::MobileAnalyticsProxy() : IdentityPoolProxy(Analytics::Mode::AWS) { Register(*this); }

void MobileAnalyticsProxy::Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) {
    if (open_) return cb(SDKResultCode::OK, "", {});
    // The regions are the third argument here, because the second is the application's id.
    const Result<IdentityPool> pool = PoolOf("InitAWS", arguments.first, arguments.third);
    if (!pool) return ReportInitFailure(cb, pool.Error());
    if (arguments.second.empty()) return ReportInitFailure(cb, kMissingArgument);
    // A failure leaves `open_` false, so `Init` can be called again.
    open_ = MobileAnalyticsService::Current().Open(*pool, arguments.second);
    cb(open_ ? SDKResultCode::OK : SDKResultCode::Error, "", {});
}

void MobileAnalyticsProxy::TraceEvent(const std::string& name) { TraceEvent(name, Parameters()); }

void MobileAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) {
    // Without a name there is no attribute to record, so the value is dropped and the event is
    // recorded alone.
    if (parameter.empty()) return TraceEvent(name);
    // `VType` must match the value that is set, because `AsTextParameters` reads only the value
    // that the type selects.
    TraceEvent(name, {{.VType = SDKAnalyticsParameter::P_TYPE_S, .ParameterName = parameter, .ValueS = value}});
}

void MobileAnalyticsProxy::TraceEvent(const std::string& name, const Parameters& parameters) {
    if (!open_) return D::Error("TraceEventAWS name: {0} AWS not init?", name);
    MobileAnalyticsService::Current().Record(name, AsTextParameters(parameters));
}

}  // namespace Qelt
