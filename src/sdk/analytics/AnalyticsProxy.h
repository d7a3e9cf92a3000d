#pragma once

#include <chrono>
#include <vector>

#include "sdk/analytics/SDKAnalyticsParameter.h"
#include "sdk/modules/ProxyBase.h"
#include "sdk/modules/SDKResult.h"

namespace Qelt::Analytics {

enum class Mode { Firebase = 1, Facebook, AWS, Kinesis, Adjust, AppsFlyer, Bugly };

/// Each provider defines the meaning of these arguments.
struct InitArguments {
    std::string first;
    std::string second;
    std::string third;
    bool debugMode = false;
    std::vector<std::string> extraInitArgs;
};

/// The base of the providers of analytics, attribution and crash reports.
class Proxy : public ProxyBase<Proxy, Mode> {
public:
    using Duration = std::chrono::milliseconds;
    using Parameters = std::vector<SDKAnalyticsParameter>;

    virtual void Init(SDKResultCallback /*cb*/, const InitArguments& /*arguments*/) {}

    virtual void TraceEvent(const std::string& /*name*/) {}
    virtual void TraceEvent(const std::string& /*name*/, const std::string& /*parameter*/, int32_t /*value*/) {}
    virtual void TraceEvent(const std::string& /*name*/, const std::string& /*parameter*/, int64_t /*value*/) {}
    virtual void TraceEvent(const std::string& /*name*/, const std::string& /*parameter*/, double /*value*/) {}
    virtual void TraceEvent(const std::string& /*name*/, const std::string& /*parameter*/,
                            const std::string& /*value*/) {}
    virtual void TraceEvent(const std::string& /*name*/, const Parameters& /*parameters*/) {}

    virtual void AddSessionPartnerParameter(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void AddSessionCallbackParameter(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void RemoveSessionPartnerParameter(const std::string& /*key*/) {}
    virtual void RemoveSessionCallbackParameter(const std::string& /*key*/) {}
    virtual void ResetSessionPartnerParameters() {}
    virtual void ResetSessionCallbackParameters() {}

    virtual void ResetAnalyticsData() {}
    virtual void SetAnalyticsCollectionEnabled(bool /*enabled*/) {}
    virtual void SetMinimumSessionDuration(Duration /*duration*/) {}
    virtual void SetSessionTimeoutDuration(Duration /*duration*/) {}
    virtual void SetUserId(const std::string& /*userId*/) {}
    virtual void SetUserProperty(const std::string& /*name*/, const std::string& /*value*/) {}
    virtual std::string GetADID() { return ""; }

protected:
    using ProxyBase::ProxyBase;
};

}  // namespace Qelt::Analytics
