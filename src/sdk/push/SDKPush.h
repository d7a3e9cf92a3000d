#pragma once

#include "sdk/modules/SDKModule.h"
#include "sdk/push/PushProxy.h"

namespace Qelt {

/// The token under which the device receives remote notifications, and the messages that come while the game runs.
/// Answers and handlers run on the main thread. For a mode without a provider nothing happens.
class SDKPush : public SDKModule<SDKPush> {
public:
    using Mode = Push::Mode;
    using ResultCode = SDKResultCode;
    using InitCallBack = SDKResultCallback;
    using OnTokenReceived = Push::Proxy::OnTokenReceived;
    using OnMessageReceived = Push::Proxy::OnMessageReceived;

    static constexpr int kOrder = 5;
    static constexpr char kName[] = "SDKPush";

    /// What the texts mean is up to the provider.
    static void Init(Mode mode, InitCallBack cb, const std::string& first, const std::string& second, bool debugMode);

    // Handlers may be added before `Init`. What comes while there is none is dropped. Of a handler that was added
    // twice, the later registration is removed.
    static void AddTokenReceived(Mode mode, OnTokenReceived handler);
    static void RemoveTokenReceived(Mode mode, const OnTokenReceived& handler);
    static void AddMessageReceived(Mode mode, OnMessageReceived handler);
    static void RemoveMessageReceived(Mode mode, const OnMessageReceived& handler);

private:
    using Proxy = Push::Proxy;

    static Proxy* ProviderFor(Mode mode) { return ReachesProviders() ? Proxy::P(mode) : nullptr; }
};

}  // namespace Qelt
