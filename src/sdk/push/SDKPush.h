#pragma once

#include "sdk/modules/SDKModule.h"
#include "sdk/push/PushProxy.h"

namespace Qelt {

/// Provides the device's token for remote notifications, and the messages that arrive while the game is running. Calls
/// the callbacks on the main thread. Does nothing if the mode has no provider.
class SDKPush : public SDKModule<SDKPush> {
public:
    using Mode = Push::Mode;
    using ResultCode = SDKResultCode;
    using InitCallBack = SDKResultCallback;
    using OnTokenReceived = Push::Proxy::OnTokenReceived;
    using OnMessageReceived = Push::Proxy::OnMessageReceived;

    static constexpr int kOrder = 5;
    static constexpr char kName[] = "SDKPush";

    /// Each provider defines the meaning of `first` and `second`.
    static void Init(Mode mode, InitCallBack cb, const std::string& first, const std::string& second, bool debugMode);

    // Handlers may be added before `Init`. Tokens and messages without a handler are lost.

    static void AddTokenReceived(Mode mode, OnTokenReceived handler);
    static void RemoveTokenReceived(Mode mode, const OnTokenReceived& handler);
    static void AddMessageReceived(Mode mode, OnMessageReceived handler);
    static void RemoveMessageReceived(Mode mode, const OnMessageReceived& handler);

private:
    using Proxy = Push::Proxy;

    static Proxy* ProviderFor(Mode mode) { return ReachesProviders() ? Proxy::P(mode) : nullptr; }
};

}  // namespace Qelt
