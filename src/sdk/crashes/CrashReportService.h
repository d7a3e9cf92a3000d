#pragma once

#include <chrono>
#include <string>

#include "base/Log.h"
#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// What `BuglyAnalyticsProxy` needs of the service that, once started, reports crashes by itself. As it stands here
/// nothing is reported.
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
    /// Log entries that are at least this grave are reported too.
    virtual void ReportLogFrom(LogLevel /*level*/) {}
    virtual void Start(const std::string& /*appId*/) {}
    virtual void ReportUncaughtExceptions() {}
};

}  // namespace Qelt
