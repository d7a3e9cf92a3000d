#pragma once

#include "sdk/analytics/AnalyticsProxy.h"

namespace Qelt {

/// Starts the `CrashReportService`, and has nothing to do with it afterwards.
class BuglyAnalyticsProxy : public Analytics::Proxy {
public:
    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    /// An error line while the last `Init` asked for debug mode.
    static void DebugBugly(const std::string& msg);

    BuglyAnalyticsProxy();

    /// The first text is the application's id. The service tells no outcome, so `cb` is never called.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

private:
    static inline bool debugMode_ = false;
};

}  // namespace Qelt
