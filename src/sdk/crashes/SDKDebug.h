#pragma once

#include "sdk/crashes/SDebugProxy.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// Reports caught exceptions to a provider. This build has no provider, so nothing is reported.
class SDKDebug : public SDKModule<SDKDebug> {
public:
    using Mode = SDebug::Mode;

    static constexpr int kOrder = 1;
    static constexpr char kName[] = "SDKDebug";

    static void Init(Mode mode, const std::string& appid, bool debugMode);
    static void ReportException(Mode mode, const std::string& errName, const std::string& errMsg,
                                const std::string& errStack);
    static void ReportSystemException(Mode mode, const std::exception& e, const std::string& extraMsg);

private:
    using Proxy = SDebug::Proxy;

    static Proxy* ProviderFor(Mode mode) { return ReachesProviders() ? Proxy::P(mode) : nullptr; }
};

}  // namespace Qelt
