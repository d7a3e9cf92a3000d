#include "sdk/crashes/SDKDebug.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

const StartupHook kDebugBootstrap(StartupHook::Moment::BeforeFirstScene, SDKDebug::Bootstrap);

}  // namespace

void SDKDebug::Init(Mode mode, const std::string& appid, bool debugMode) {
    D::Log("SDKDebug Init with mode: {0} debugMode: {1}", mode, debugMode);
    if (Proxy* provider = ProviderFor(mode)) provider->Init(appid, debugMode);
}

void SDKDebug::ReportException(Mode mode, const std::string& errName, const std::string& errMsg,
                               const std::string& errStack) {
    if (Proxy* provider = ProviderFor(mode)) provider->ReportException(errName, errMsg, errStack);
}

void SDKDebug::ReportSystemException(Mode mode, const std::exception& e, const std::string& extraMsg) {
    if (Proxy* provider = ProviderFor(mode)) provider->ReportSystemException(e, extraMsg);
}

}  // namespace Qelt
