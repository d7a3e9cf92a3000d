#pragma once

#include "sdk/analytics/IdentityPool.h"
#include "sdk/analytics/SDKAnalyticsParameter.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// The interface of the service that records custom events, used by `MobileAnalyticsProxy`. In this default
/// implementation `Open` fails.
class MobileAnalyticsService : public OutsideService<MobileAnalyticsService> {
public:
    using Attributes = TextParameters;

    /// Returns true if events can be recorded.
    virtual bool Open(const IdentityPool& /*pool*/, const std::string& /*appId*/) { return false; }
    virtual void Record(const std::string& /*eventType*/, const Attributes& /*attributes*/) {}
};

}  // namespace Qelt
