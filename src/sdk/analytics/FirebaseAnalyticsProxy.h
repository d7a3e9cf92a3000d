#pragma once

#include "sdk/analytics/AnalyticsProxy.h"
#include "sdk/analytics/AppAnalyticsService.h"
#include "sdk/dependencies/DependencyService.h"

namespace Qelt {

/// Passes events and settings on to the `AppAnalyticsService`. Until its dependencies are found, they are dropped
/// without a word.
class FirebaseAnalyticsProxy : public Analytics::Proxy {
public:
    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    /// This provider keeps no debug log.
    static void DebugFirebase(const std::string& /*msg*/) {}

    FirebaseAnalyticsProxy();

    /// Once ready it answers at once; after a failure it checks anew. The arguments are not used.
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
    void ConcludeInit(const SDKResultCallback& cb, DependencyStatus status);
    void LogEvent(const std::string& name, const std::vector<AppAnalyticsService::Parameter>& parameters);

    bool ready_ = false;
};

}  // namespace Qelt
