#pragma once

#include "sdk/dependencies/DependencyService.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

/// The check that push and app analytics both wait for. One runs at a time, and serves all who ask before its end.
class FirebaseGlobal {
public:
    using StatusCallback = Callback<DependencyStatus>;

    /// From any thread. The callback runs once, on the thread that ends the check, which may be inside this call.
    static void CheckDependenciesAsync(StatusCallback callback);
    /// Serves those who wait, in the order in which they asked. No status counts as `UnavailableOther`.
    static void CheckDependenciesAsyncEnd(std::optional<DependencyStatus> status);

    // For a provider's `Init`.
    /// Checks, and hands the status to `evaluate` in the next drain of `SDKMgr`'s queue.
    static void CheckForMainThread(StatusCallback evaluate);
    /// Logs why the provider cannot start, and answers with the status's name.
    static void RefuseInit(const SDKResultCallback& cb, DependencyStatus status);
};

}  // namespace Qelt
