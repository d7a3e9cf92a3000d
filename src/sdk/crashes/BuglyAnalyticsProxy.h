#pragma once

#include "sdk/analytics/AnalyticsProxy.h"

namespace Qelt {

/// Starts the `CrashReportService`, which then works without further calls.
class BuglyAnalyticsProxy : public Analytics::Proxy {
public:
    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    /// Logs `msg` as an error, but only if the last `Init` enabled debug mode.
    static void DebugBugly(const std::string& msg);

    BuglyAnalyticsProxy();

    /// `arguments.first` is the application's id. Never calls `cb`, because the service reports no result.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

private:
    static inline bool debugMode_ = false;
};

}  // namespace Qelt
