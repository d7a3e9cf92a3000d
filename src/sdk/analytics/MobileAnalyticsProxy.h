#pragma once

#include "sdk/analytics/IdentityPoolProxy.h"

namespace Qelt {

/// Records each event with the `MobileAnalyticsService`, its parameters as attributes.
class MobileAnalyticsProxy : public IdentityPoolProxy {
public:
    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    /// This provider keeps no debug log.
    static void DebugAWS(const std::string& /*msg*/) {}

    MobileAnalyticsProxy();

    /// The first text is the identity pool, the second the application's id, the third the region.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    using IdentityPoolProxy::TraceEvent;
    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) override;
    void TraceEvent(const std::string& name, const Parameters& parameters) override;

private:
    bool open_ = false;
};

}  // namespace Qelt
