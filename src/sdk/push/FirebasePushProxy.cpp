#include "sdk/push/FirebasePushProxy.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "sdk/dependencies/FirebaseGlobal.h"
#include "sdk/modules/SDKMgr.h"
#include "sdk/push/PushService.h"

namespace Qelt {

namespace {

const StartupHook kPushProviderBootstrap(StartupHook::Moment::BeforeFirstScene, FirebasePushProxy::BootstrapInit);

/// Calls the handlers on the main thread. If one throws, the remaining ones are not called.
template <class EventArgs>
void QueueDelivery(const CallbackList<const std::any&, const EventArgs&>& handlers, std::any sender, EventArgs args) {
    SDKMgr::RunOnMainThread({[&handlers, sender = std::move(sender), args = std::move(args)](const std::any&) {
        for (const auto& handler : handlers.Snapshot()) handler(sender, args);
    }});
}

Immortal<FirebasePushProxy> gPushProxy;

}  // namespace

void FirebasePushProxy::BootstrapInit() { *gPushProxy; }

FirebasePushProxy::FirebasePushProxy() : Proxy(Push::Mode::FM) { Register(*this); }

void FirebasePushProxy::Init(SDKResultCallback cb, const std::string&, const std::string&, bool debugMode) {
    debugMode_ = debugMode;
    if (started_) return cb(SDKResultCode::OK, "", {});
    FirebaseGlobal::CheckForMainThread([cb](DependencyStatus status) { gPushProxy->FinishInit(cb, status); });
}

void FirebasePushProxy::FinishInit(const SDKResultCallback& cb, DependencyStatus status) {
    // Another call of `Init` may have waited for the same check and already started the service.
    if (started_) return cb(SDKResultCode::OK, "", {});
    if (status != DependencyStatus::Available) return FirebaseGlobal::ReportInitFailure(cb, status);
    try {
        Start(cb);
    } catch (...) {
        D::Error("Could not resolve all Firebase dependencies: {0} Exception: {1}", status, CurrentExceptionMessage());
        started_ = false;
        cb(SDKResultCode::Error, EnumName(status), {});
    }
}

void FirebasePushProxy::Start(const SDKResultCallback& cb) {
    PushService& service = PushService::Current();
    started_ = true;
    if (debugMode_) service.LogVerbosely();
    cb(SDKResultCode::OK, "", {});
    service.SetTokenRegistrationAtStart(false);
    if (!subscribed_) {
        service.Subscribe(Bind(this, &FirebasePushProxy::OnTokenReceivedInnerFM),
                          Bind(this, &FirebasePushProxy::OnMessageReceivedInnerFM));
        subscribed_ = true;
    }
    service.RequestPermission();
}

void FirebasePushProxy::OnTokenReceivedInnerFM(const std::any& sender, const std::string& token) {
    QueueDelivery(tokenHandlers_, sender, PushTokenReceivedEventArgs{token});
}

void FirebasePushProxy::OnMessageReceivedInnerFM(const std::any& sender, const std::any& message) {
    QueueDelivery(messageHandlers_, sender, PushMessageReceivedEventArgs{message});
}

}  // namespace Qelt
