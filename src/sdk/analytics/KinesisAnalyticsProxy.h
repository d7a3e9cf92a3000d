#pragma once

#include "sdk/analytics/IdentityPoolProxy.h"

namespace Qelt {

/// Sends each event to a stream of `EventStreamService`. The event's name is the partition key, the parameter's name is
/// the stream, and the parameter's value is the data. Events with a list of parameters are ignored. Events are neither
/// queued nor retried.
class KinesisAnalyticsProxy : public IdentityPoolProxy {
public:
    static constexpr char KinesisDefaultSource[] = "default";

    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    /// Logs `msg` as an error, but only if the last `Init` enabled debug mode. Thread-safe.
    static void DebugKinesis(const std::string& msg);

    KinesisAnalyticsProxy();

    /// `arguments.first` is the identity pool and `arguments.second` the regions for `PoolOf`.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    using IdentityPoolProxy::TraceEvent;
    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& stream, const std::string& value) override;

private:
    bool open_ = false;
};

}  // namespace Qelt
