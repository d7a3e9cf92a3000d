#pragma once

#include "base/Result.h"
#include "sdk/modules/OutsideService.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

/// What `SDKPush` needs of the push platform. As it stands here it is not available.
class PushService : public OutsideService<PushService> {
public:
    /// Both callbacks may run on any thread; tokens follow a successful start.
    virtual void Start(bool /*debugMode*/, Callback<const Status&> started,
                       Callback<const std::string&> /*tokenReceived*/) {
        started(Failure{kServiceNotAvailable});
    }
};

}  // namespace Qelt
