#pragma once

#include "sdk/modules/SDKModule.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt {

struct PushTokenReceivedEventArgs {
    std::string Token;
};

/// Gets the token under which the device receives remote notifications. Answers come on the main thread.
class SDKPush : public SDKModule<SDKPush> {
public:
    enum class Mode { FM };
    using ResultCode = SDKResultCode;
    using InitCallBack = SDKResultCallback;
    using OnTokenReceived = Callback<const PushTokenReceivedEventArgs&>;

    static constexpr int kOrder = 5;
    static constexpr char kName[] = "SDKPush";

    static void Init(Mode mode, InitCallBack cb, bool debugMode);
    /// A token that comes while there is no handler is dropped.
    static void AddTokenReceived(Mode mode, OnTokenReceived handler);
};

}  // namespace Qelt
