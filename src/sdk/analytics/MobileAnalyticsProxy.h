#pragma once

#include "sdk/analytics/IdentityPoolProxy.h"

namespace Qelt {

/// Records events with `MobileAnalyticsService`. The parameters of an event are sent as attributes.
class MobileAnalyticsProxy : public IdentityPoolProxy {
public:
    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    /// Does nothing: this provider has no debug log.
    static void DebugAWS(const std::string& /*msg*/) {}

    MobileAnalyticsProxy();

    /// `arguments.first` is the identity pool, `arguments.second` the application's id and `arguments.third` the
    /// regions for `PoolOf`.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    using IdentityPoolProxy::TraceEvent;
    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) override;
    void TraceEvent(const std::string& name, const Parameters& parameters) override;

private:
    bool open_ = false;
};

}  // namespace Qelt
