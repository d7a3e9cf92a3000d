#include "sdk/analytics/MobileAnalyticsProxy.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "sdk/analytics/MobileAnalyticsService.h"

namespace Qelt {

namespace {

const StartupHook kMobileAnalyticsBootstrap(StartupHook::Moment::BeforeFirstScene, MobileAnalyticsProxy::BootstrapInit);

std::optional<std::string> TextOf(const SDKAnalyticsParameter& parameter) {
    switch (parameter.VType) {
        case SDKAnalyticsParameter::P_TYPE_I: return ToText(parameter.ValueI);
        case SDKAnalyticsParameter::P_TYPE_L: return ToText(parameter.ValueL);
        case SDKAnalyticsParameter::P_TYPE_D: return ToText(parameter.ValueD);
        case SDKAnalyticsParameter::P_TYPE_S: return parameter.ValueS;
        default: return std::nullopt;
    }
}

}  // namespace

void MobileAnalyticsProxy::BootstrapInit() { Immortal<MobileAnalyticsProxy>(); }

MobileAnalyticsProxy::MobileAnalyticsProxy() : IdentityPoolProxy(Analytics::Mode::AWS) { Register(*this); }

void MobileAnalyticsProxy::Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) {
    if (open_) return cb(SDKResultCode::OK, "", {});
    const Result<IdentityPool> pool = PoolOf("InitAWS", arguments.first, arguments.third);
    if (!pool) return RefuseInit(cb, pool.Error());
    if (arguments.second.empty()) return RefuseInit(cb, kMissingArgument);
    open_ = MobileAnalyticsService::Current().Open(*pool, arguments.second);
    cb(open_ ? SDKResultCode::OK : SDKResultCode::Error, "", {});
}

void MobileAnalyticsProxy::TraceEvent(const std::string& name) { TraceEvent(name, Parameters()); }

void MobileAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) {
    if (parameter.empty()) return TraceEvent(name);
    TraceEvent(name, {{.VType = SDKAnalyticsParameter::P_TYPE_S, .ParameterName = parameter, .ValueS = value}});
}

void MobileAnalyticsProxy::TraceEvent(const std::string& name, const Parameters& parameters) {
    if (!open_) return D::Error("TraceEventAWS name: {0} AWS not init?", name);
    MobileAnalyticsService::Attributes attributes;
    for (const SDKAnalyticsParameter& parameter : parameters) {
        if (const auto text = TextOf(parameter)) attributes.emplace_back(parameter.ParameterName, *text);
    }
    MobileAnalyticsService::Current().Record(name, attributes);
}

}  // namespace Qelt
