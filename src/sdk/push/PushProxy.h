#pragma once

#include "sdk/modules/ProxyBase.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

struct PushTokenReceivedEventArgs {
    std::string Token;
};

struct PushMessageReceivedEventArgs {
    /// The message in the push platform's own format.
    std::any Message;
};

namespace Push {

enum class Mode { FM };

class Proxy : public ProxyBase<Proxy, Mode> {
public:
    using OnTokenReceived = Callback<const std::any& /*sender*/, const PushTokenReceivedEventArgs&>;
    using OnMessageReceived = Callback<const std::any& /*sender*/, const PushMessageReceivedEventArgs&>;

    virtual void Init(SDKResultCallback /*cb*/, const std::string& /*first*/, const std::string& /*second*/,
                      bool /*debugMode*/) {}
    virtual void AddTokenReceived(OnTokenReceived /*handler*/) {}
    virtual void RemoveTokenReceived(const OnTokenReceived& /*handler*/) {}
    virtual void AddMessageReceived(OnMessageReceived /*handler*/) {}
    virtual void RemoveMessageReceived(const OnMessageReceived& /*handler*/) {}

protected:
    using ProxyBase::ProxyBase;
};

}  // namespace Push
}  // namespace Qelt
