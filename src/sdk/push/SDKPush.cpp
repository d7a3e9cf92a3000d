#include "sdk/push/SDKPush.h"

#include "engine/loop/StartupHook.h"
#include "engine/object/CallbackList.h"
#include "sdk/push/PushService.h"

namespace Qelt {

namespace {

const StartupHook kBootstrap(StartupHook::Moment::BeforeFirstScene, SDKPush::Bootstrap);

struct PushState {
    bool started = false;
    CallbackList<const PushTokenReceivedEventArgs&> tokenHandlers;
};

PushState& State() { return Immortal<PushState>(); }

void QueueToken(const std::string& token) {
    SDKMgr::RunOnMainThread({[token](const std::any&) { State().tokenHandlers.Invoke({token}); }});
}

void QueueOutcome(const SDKPush::InitCallBack& cb, const Status& outcome) {
    SDKMgr::RunOnMainThread({[cb, outcome](const std::any&) {
        State().started = static_cast<bool>(outcome);
        cb(outcome ? SDKResultCode::OK : SDKResultCode::Error, outcome.Error(), {});
    }});
}

}  // namespace

void SDKPush::Init(Mode, InitCallBack cb, bool debugMode) {
    if (!CheckInst()) return;
    if (SDKMgr::InEditor() || State().started) return cb(ResultCode::OK, "", {});
    PushService::Current().Start(
        debugMode, [cb](const Status& outcome) { QueueOutcome(cb, outcome); }, QueueToken);
}

void SDKPush::AddTokenReceived(Mode, OnTokenReceived handler) {
    if (ReachesProviders()) State().tokenHandlers.Add(std::move(handler));
}

}  // namespace Qelt
