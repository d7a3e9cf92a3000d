#pragma once

#include <chrono>
#include <string>
#include <variant>
#include <vector>

#include "sdk/modules/OutsideService.h"

namespace Qelt {

/// The interface of the service that counts events and sessions. `FirebaseAnalyticsProxy` uses the service only if
/// `DependencyService` reports it as available. A platform without the service reports it as missing, so this default
/// implementation is never called.
class AppAnalyticsService : public OutsideService<AppAnalyticsService> {
public:
    struct Parameter {
        std::string name;
        std::variant<int32_t, int64_t, double, std::string> value;
    };

    virtual void LogEvent(const std::string& /*name*/, const std::vector<Parameter>& /*parameters*/) {}
    virtual void ResetData() {}
    virtual void SetCollectionEnabled(bool /*enabled*/) {}
    virtual void SetMinimumSessionDuration(std::chrono::milliseconds /*duration*/) {}
    virtual void SetSessionTimeoutDuration(std::chrono::milliseconds /*duration*/) {}
    virtual void SetUserId(const std::string& /*userId*/) {}
    virtual void SetUserProperty(const std::string& /*name*/, const std::string& /*value*/) {}
};

}  // namespace Qelt
