#pragma once

#include <any>
#include <string>

#include "engine/object/Callback.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// The interface of the push platform. The default implementation does nothing.
class PushService : public OutsideService<PushService> {
public:
    using TokenReceiver = Callback<const std::any& /*sender*/, const std::string& /*token*/>;
    using MessageReceiver = Callback<const std::any& /*sender*/, const std::any& /*message*/>;

    virtual void LogVerbosely() {}
    virtual void SetTokenRegistrationAtStart(bool /*enabled*/) {}
    /// Subscribes until the process exits. The receivers may be called on any thread.
    virtual void Subscribe(TokenReceiver /*onToken*/, MessageReceiver /*onMessage*/) {}
    /// Asks the player for permission to show notifications, and returns immediately.
    virtual void RequestPermission() {}
};

}  // namespace Qelt
