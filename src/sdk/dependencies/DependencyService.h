#pragma once

#include <optional>

#include "base/Enum.h"
#include "engine/object/Callback.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

DESCRIBED_ENUM(DependencyStatus, Available, UnavailableDisabled, UnavailableInvalid, UnavilableMissing,
               UnavailablePermission, UnavailableUpdaterequired, UnavailableUpdating, UnavailableOther);

/// Finds out whether the `PushService` and the `AppAnalyticsService` can be used on this device; a platform brings all
/// three or none. As it stands here they are missing.
class DependencyService : public OutsideService<DependencyService> {
public:
    /// Calls `done` once, on any thread; without a status if the check itself broke down.
    virtual void Check(Callback<std::optional<DependencyStatus>> done) { done(DependencyStatus::UnavilableMissing); }
};

}  // namespace Qelt
