#pragma once

#include "engine/object/CallbackList.h"
#include "sdk/dependencies/DependencyService.h"
#include "sdk/push/PushProxy.h"

namespace Qelt {

/// Starts `PushService` if its dependencies are available. Calls the handlers for tokens and messages on the main
/// thread.
class FirebasePushProxy : public Push::Proxy {
public:
    /// Creates and registers the provider at the first call.
    static void BootstrapInit();

    FirebasePushProxy();

    /// Checks the dependencies, then starts the service. If the service has already started, only calls `cb`. `cb` may
    /// be called twice: with `OK`, and then with `Error` if the rest of the start fails. `first` and `second` are not
    /// used.
    void Init(SDKResultCallback cb, const std::string& first, const std::string& second, bool debugMode) override;

    void AddTokenReceived(OnTokenReceived handler) override { tokenHandlers_.Add(std::move(handler)); }
    void RemoveTokenReceived(const OnTokenReceived& handler) override { tokenHandlers_.Remove(handler); }
    void AddMessageReceived(OnMessageReceived handler) override { messageHandlers_.Add(std::move(handler)); }
    void RemoveMessageReceived(const OnMessageReceived& handler) override { messageHandlers_.Remove(handler); }

private:
    void FinishInit(const SDKResultCallback& cb, DependencyStatus status);
    void Start(const SDKResultCallback& cb);

    // The following two functions may be called on any thread.

    void OnTokenReceivedInnerFM(const std::any& sender, const std::string& token);
    void OnMessageReceivedInnerFM(const std::any& sender, const std::any& message);

    CallbackList<const std::any&, const PushTokenReceivedEventArgs&> tokenHandlers_;
    CallbackList<const std::any&, const PushMessageReceivedEventArgs&> messageHandlers_;
    bool debugMode_ = false;
    bool started_ = false;
    /// Stays true if the start fails afterwards, because the service has no way to unsubscribe.
    bool subscribed_ = false;
};

}  // namespace Qelt
