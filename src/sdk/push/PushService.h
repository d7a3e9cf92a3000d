#pragma once

#include <any>
#include <string>

#include "engine/object/Callback.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// What `FirebasePushProxy` needs of the push platform. It is used only once the `DependencyService` has found it
/// available, so never as it stands here.
class PushService : public OutsideService<PushService> {
public:
    using TokenReceiver = Callback<const std::any& /*sender*/, const std::string& /*token*/>;
    using MessageReceiver = Callback<const std::any& /*sender*/, const std::any& /*message*/>;

    virtual void LogVerbosely() {}
    virtual void SetTokenRegistrationAtStart(bool /*enabled*/) {}
    /// For the rest of the process. The receivers may be called on any thread.
    virtual void Subscribe(TokenReceiver /*onToken*/, MessageReceiver /*onMessage*/) {}
    /// Asks the player whether notifications may be shown, without waiting for the answer.
    virtual void RequestPermission() {}
};

}  // namespace Qelt
