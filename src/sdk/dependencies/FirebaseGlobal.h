#pragma once

#include "sdk/dependencies/DependencyService.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

/// Checks whether `PushService` and `AppAnalyticsService` are available. If a check is already running, further calls
/// wait for its result.
class FirebaseGlobal {
public:
    using StatusCallback = Callback<DependencyStatus>;

    /// Thread-safe. Calls `callback` once, on the thread that finishes the check, possibly during this call.
    static void CheckDependenciesAsync(StatusCallback callback);
    /// Calls the waiting callbacks in order. A missing status counts as `UnavailableOther`.
    static void CheckDependenciesAsyncEnd(std::optional<DependencyStatus> status);

    // The next two functions are for the `Init` functions of providers.

    /// Checks the dependencies and passes the status to `evaluate` on the main thread, the next time that `SDKMgr` runs
    /// its queue.
    static void CheckForMainThread(StatusCallback evaluate);
    /// Logs the failure and calls `cb` with an error and the status's name.
    static void ReportInitFailure(const SDKResultCallback& cb, DependencyStatus status);
};

}  // namespace Qelt
