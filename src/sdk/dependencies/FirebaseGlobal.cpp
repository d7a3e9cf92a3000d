#include "sdk/dependencies/FirebaseGlobal.h"

#include <mutex>
#include <utility>
#include <vector>

#include "base/Guard.h"
#include "base/Immortal.h"
#include "core/log/D.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

namespace {

/// A check is running for as long as somebody waits. No callback runs under this lock: it may have to wait for a drain
/// of the main thread's queue, in which somebody asks for the check.
class Waiting {
public:
    /// Whether others were waiting already.
    bool Join(FirebaseGlobal::StatusCallback callback) {
        const std::lock_guard lock(mutex_);
        callbacks_.push_back(std::move(callback));
        return callbacks_.size() > 1;
    }

    std::vector<FirebaseGlobal::StatusCallback> TakeAll() {
        const std::lock_guard lock(mutex_);
        return std::exchange(callbacks_, {});
    }

private:
    std::mutex mutex_;
    std::vector<FirebaseGlobal::StatusCallback> callbacks_;
};
Immortal<Waiting> gPendingCallbacks;

void WhenChecked(std::optional<DependencyStatus> status) {
    D::Log("CheckDependenciesAsync.......end.....");
    FirebaseGlobal::CheckDependenciesAsyncEnd(status);
}

}  // namespace

void FirebaseGlobal::CheckDependenciesAsync(StatusCallback callback) {
    const bool isRunning = gPendingCallbacks->Join(std::move(callback));
    D::Log("CheckDependenciesAsync.......IsCheckDependenciesing = {0}", isRunning);
    if (isRunning) return;
    if (!Guard([] { DependencyService::Current().Check(WhenChecked); })) WhenChecked(std::nullopt);
}

void FirebaseGlobal::CheckDependenciesAsyncEnd(std::optional<DependencyStatus> status) {
    const std::vector<StatusCallback> callbacks = gPendingCallbacks->TakeAll();
    D::Log("CheckDependenciesAsyncEnd.......Actions Count: {0}", callbacks.size());
    for (const StatusCallback& callback : callbacks) {
        Guard([&] { callback(status.value_or(DependencyStatus::UnavailableOther)); });
    }
}

void FirebaseGlobal::CheckForMainThread(StatusCallback evaluate) {
    CheckDependenciesAsync([evaluate](DependencyStatus status) {
        // A check may end inside its call. A caller who tries again at each failure would then never let a drain end.
        SDKMgr::RunInNextDrain({[evaluate, status](const std::any&) { evaluate(status); }});
    });
}

void FirebaseGlobal::RefuseInit(const SDKResultCallback& cb, DependencyStatus status) {
    // Nothing is wrong where the services do not exist at all.
    const auto write = status == DependencyStatus::UnavilableMissing ? Log::Warning : Log::Error;
    write(Format("Could not resolve all Firebase dependencies: {0}", status));
    cb(SDKResultCode::Error, EnumName(status), {});
}

}  // namespace Qelt
