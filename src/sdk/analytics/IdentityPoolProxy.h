#pragma once

#include "base/Result.h"
#include "sdk/analytics/AnalyticsProxy.h"
#include "sdk/analytics/IdentityPool.h"

namespace Qelt {

/// The base of the providers that sign in through an identity pool and send every value as text.
class IdentityPoolProxy : public Analytics::Proxy {
public:
    using Proxy::TraceEvent;
    void TraceEvent(const std::string& name, const std::string& parameter, int32_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, int64_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, double value) override;

protected:
    static constexpr char kMissingArgument[] = "Some Param is Null!";

    using Proxy::Proxy;

    /// `regions` is one region, or that of the identity service, ";" and that of the event service.
    static Result<IdentityPool> PoolOf(std::string_view step, const std::string& poolId, const std::string& regions);
    /// Logs the reason only if there is somebody to tell.
    static void RefuseInit(const SDKResultCallback& cb, const std::string& reason);
};

}  // namespace Qelt
