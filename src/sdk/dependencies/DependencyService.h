#pragma once

#include <optional>

#include "base/Enum.h"
#include "engine/object/Callback.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

DESCRIBED_ENUM(DependencyStatus, Available, UnavailableDisabled, UnavailableInvalid, UnavilableMissing,
               UnavailablePermission, UnavailableUpdaterequired, UnavailableUpdating, UnavailableOther);

/// Checks whether `PushService` and `AppAnalyticsService` are available on this device. A platform that implements
/// these two services must also implement this one: the default implementation reports them as missing.
class DependencyService : public OutsideService<DependencyService> {
public:
    /// Calls `done` once, on any thread. The status is empty if the check itself failed.
    virtual void Check(Callback<std::optional<DependencyStatus>> done) { done(DependencyStatus::UnavilableMissing); }
};

}  // namespace Qelt
