#pragma once

#include <chrono>
#include <string>

#include "base/Log.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// The interface of the crash report service, started by `BuglyAnalyticsProxy`. This default implementation reports
/// nothing.
class CrashReportService : public OutsideService<CrashReportService> {
public:
    struct Defaults {
        std::string channel;
        std::string appVersion;
        std::string user;
        std::chrono::seconds startDelay{0};
    };

    virtual void SetDebugOutput(bool /*enabled*/) {}
    virtual void SetDefaults(const Defaults& /*defaults*/) {}
    /// Adds log entries to the reports if they are at least as severe as this level.
    virtual void ReportLogFrom(LogLevel /*level*/) {}
    virtual void Start(const std::string& /*appId*/) {}
    virtual void ReportUncaughtExceptions() {}
};

}  // namespace Qelt
