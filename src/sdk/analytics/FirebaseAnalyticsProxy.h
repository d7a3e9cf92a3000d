#pragma once

#include "sdk/analytics/AnalyticsProxy.h"
#include "sdk/analytics/AppAnalyticsService.h"
#include "sdk/dependencies/DependencyService.h"

namespace Qelt {

/// Forwards events and settings to `AppAnalyticsService`. Silently ignores them until `Init` has succeeded.
class FirebaseAnalyticsProxy : public Analytics::Proxy {
public:
    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    /// Does nothing: this provider has no debug log.
    static void DebugFirebase(const std::string& /*msg*/) {}

    FirebaseAnalyticsProxy();

    /// If the provider is ready, calls `cb` immediately. Otherwise checks the dependencies first, even if an earlier
    /// check failed. Ignores `arguments`.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& parameter, int32_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, int64_t value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, double value) override;
    void TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) override;
    void TraceEvent(const std::string& name, const Parameters& parameters) override;

    void ResetAnalyticsData() override;
    void SetAnalyticsCollectionEnabled(bool enabled) override;
    void SetMinimumSessionDuration(Duration duration) override;
    void SetSessionTimeoutDuration(Duration duration) override;
    void SetUserId(const std::string& userId) override;
    void SetUserProperty(const std::string& name, const std::string& value) override;

private:
    void FinishInit(const SDKResultCallback& cb, DependencyStatus status);
    void LogEvent(const std::string& name, const std::vector<AppAnalyticsService::Parameter>& parameters);

    bool ready_ = false;
};

}  // namespace Qelt
