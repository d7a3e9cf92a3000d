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

/// The callbacks that wait for the current check. While the list is not empty, a check is running. Do not call the
/// callbacks while holding the lock: a callback may wait for the main thread, which may be waiting for the lock.
class PendingCallbacks {
public:
    /// Adds a callback. Returns true if others were already waiting.
    bool Add(FirebaseGlobal::StatusCallback callback) {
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
Immortal<PendingCallbacks> gPendingCallbacks;

void OnChecked(std::optional<DependencyStatus> status) {
    D::Log("CheckDependenciesAsync.......end.....");
    FirebaseGlobal::CheckDependenciesAsyncEnd(status);
}

}  // namespace

void FirebaseGlobal::CheckDependenciesAsync(StatusCallback callback) {
    const bool isRunning = gPendingCallbacks->Add(std::move(callback));
    D::Log("CheckDependenciesAsync.......IsCheckDependenciesing = {0}", isRunning);
    if (isRunning) return;
    if (!Guard([] { DependencyService::Current().Check(OnChecked); })) OnChecked(std::nullopt);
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
        // Do not use `RunOnMainThread`, which can run the action in the same frame. If the caller retried after each
        // failure, the frame would never end.
        SDKMgr::RunInNextDrain({[evaluate, status](const std::any&) { evaluate(status); }});
    });
}

void FirebaseGlobal::ReportInitFailure(const SDKResultCallback& cb, DependencyStatus status) {
    // Some platforms do not have these services, so log only a warning.
    const auto write = status == DependencyStatus::UnavilableMissing ? Log::Warning : Log::Error;
    write(Format("Could not resolve all Firebase dependencies: {0}", status));
    cb(SDKResultCode::Error, EnumName(status), {});
}

}  // namespace Qelt
