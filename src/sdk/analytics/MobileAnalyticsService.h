#pragma once

#include <vector>

#include "sdk/analytics/IdentityPool.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// What `MobileAnalyticsProxy` needs of the service that records custom events. As it stands here it cannot be opened.
class MobileAnalyticsService : public OutsideService<MobileAnalyticsService> {
public:
    using Attributes = std::vector<std::pair<std::string, std::string>>;

    /// Whether events can be recorded from now on.
    virtual bool Open(const IdentityPool& /*pool*/, const std::string& /*appId*/) { return false; }
    virtual void Record(const std::string& /*eventType*/, const Attributes& /*attributes*/) {}
};

}  // namespace Qelt
