#pragma once

#include "sdk/analytics/IdentityPoolProxy.h"

namespace Qelt {

/// Puts each event into a stream of the `EventStreamService`: the event's name is the partition key, the parameter's
/// name is the stream and its value the data. There is no queue and no retry.
class KinesisAnalyticsProxy : public IdentityPoolProxy {
public:
    static constexpr char KinesisDefaultSource[] = "default";

    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    /// An error line while the last `Init` asked for debug mode. From any thread.
    static void DebugKinesis(const std::string& msg);

    KinesisAnalyticsProxy();

    /// The first text is the identity pool, the second the region.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    using IdentityPoolProxy::TraceEvent;
    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& stream, const std::string& value) override;

private:
    bool open_ = false;
};

}  // namespace Qelt
