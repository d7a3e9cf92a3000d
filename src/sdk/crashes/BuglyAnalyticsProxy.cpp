#include "sdk/crashes/BuglyAnalyticsProxy.h"

#include "core/log/D.h"
#include "engine/device/Device.h"
#include "engine/loop/StartupHook.h"
#include "sdk/crashes/CrashReportService.h"

namespace Qelt {

namespace {

const StartupHook kCrashReportBootstrap(StartupHook::Moment::BeforeFirstScene, BuglyAnalyticsProxy::BootstrapInit);

}  // namespace

void BuglyAnalyticsProxy::BootstrapInit() {
    static Immortal<BuglyAnalyticsProxy> proxy;
    *proxy;
}

void BuglyAnalyticsProxy::DebugBugly(const std::string& msg) {
    if (debugMode_) D::Error(msg);
}

BuglyAnalyticsProxy::BuglyAnalyticsProxy() : Proxy(Analytics::Mode::Bugly) { Register(*this); }

void BuglyAnalyticsProxy::Init(SDKResultCallback, const Analytics::InitArguments& arguments) {
    debugMode_ = arguments.debugMode;
    CrashReportService& service = CrashReportService::Current();
    service.SetDebugOutput(false);
    service.SetDefaults({.appVersion = Device::Facts().appVersion});
    service.ReportLogFrom(LogLevel::Error);
    service.Start(arguments.first);
    service.ReportUncaughtExceptions();
    DebugBugly(" Init bugly sdk done ");
}

}  // namespace Qelt
