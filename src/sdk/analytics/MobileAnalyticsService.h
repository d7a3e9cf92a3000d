#pragma once

#include "sdk/analytics/IdentityPool.h"
#include "sdk/analytics/SDKAnalyticsParameter.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// What `MobileAnalyticsProxy` needs of the service that records custom events. As it stands here it cannot be opened.
class MobileAnalyticsService : public OutsideService<MobileAnalyticsService> {
public:
    using Attributes = TextParameters;

    /// Whether events can be recorded from now on.
    virtual bool Open(const IdentityPool& /*pool*/, const std::string& /*appId*/) { return false; }
    virtual void Record(const std::string& /*eventType*/, const Attributes& /*attributes*/) {}
};

}  // namespace Qelt
