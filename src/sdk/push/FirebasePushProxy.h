#pragma once

#include "engine/object/CallbackList.h"
#include "sdk/dependencies/DependencyService.h"
#include "sdk/push/PushProxy.h"

namespace Qelt {

/// Starts the `PushService` once its dependencies are found, and brings what it delivers to the main thread.
class FirebasePushProxy : public Push::Proxy {
public:
    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();

    FirebasePushProxy();

    /// Once started it answers at once; after a failure it checks anew. The texts are not used. A caller who was told
    /// `OK` hears `Error` too if the rest of the start throws.
    void Init(SDKResultCallback cb, const std::string& first, const std::string& second, bool debugMode) override;

    void AddTokenReceived(OnTokenReceived handler) override { tokenHandlers_.Add(std::move(handler)); }
    void RemoveTokenReceived(const OnTokenReceived& handler) override { tokenHandlers_.Remove(handler); }
    void AddMessageReceived(OnMessageReceived handler) override { messageHandlers_.Add(std::move(handler)); }
    void RemoveMessageReceived(const OnMessageReceived& handler) override { messageHandlers_.Remove(handler); }

private:
    void ConcludeInit(const SDKResultCallback& cb, DependencyStatus status);
    void Start(const SDKResultCallback& cb);

    // On a thread of the platform.
    void OnTokenReceivedInnerFM(const std::any& sender, const std::string& token);
    void OnMessageReceivedInnerFM(const std::any& sender, const std::any& message);

    CallbackList<const std::any&, const PushTokenReceivedEventArgs&> tokenHandlers_;
    CallbackList<const std::any&, const PushMessageReceivedEventArgs&> messageHandlers_;
    bool debugMode_ = false;
    bool started_ = false;
    /// Outlasts a start that fails afterwards, since a subscription cannot be taken back.
    bool subscribed_ = false;
};

}  // namespace Qelt
