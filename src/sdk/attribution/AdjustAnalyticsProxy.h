#pragma once

#include "sdk/analytics/TextValueProxy.h"
#include "sdk/attribution/AdjustAttributionInfo.h"

namespace Qelt {

/// Connects the game to `AttributionService` and saves the latest attribution in a file. The `name` of an event is the
/// event's token in the service. Before `Init`, events and session parameters are ignored and logged as errors. If
/// `Init` has found no service, they are ignored silently.
class AdjustAnalyticsProxy : public TextValueProxy {
public:
    /// Creates and registers the provider at the first call.
    static void BootstrapInit();
    /// Does nothing: this provider has no debug log.
    static void DebugAdjust(const std::string& /*msg*/) {}

    /// If `parameter` is empty, the event has no parameters.
    static void TraceEventAdjust(const std::string& token, const std::string& parameter, const std::string& value);

    /// Thread-safe. Merges the report into the stored attribution on the main thread.
    static void AttributionChangedDelegate(const AdjustAttributionInfo& report);
    /// Reads "adjustattributioninfo.info" in the persistent folder. Does nothing if that fails.
    static void LoadAttribution();
    /// Writes "adjustattributioninfo.info" in the persistent folder. Ignores failures.
    static void SaveAttribution();

    AdjustAnalyticsProxy();

    /// `arguments.first` is the app token and `arguments.extraInitArgs` the app secret. Debug mode selects the
    /// service's sandbox. Calls `cb` immediately, with an error only if there is no service.
    void Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) override;

    using TextValueProxy::TraceEvent;
    void TraceEvent(const std::string& name) override;
    void TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) override;
    void TraceEvent(const std::string& name, const Parameters& parameters) override;

    void AddSessionPartnerParameter(const std::string& key, const std::string& value) override;
    void AddSessionCallbackParameter(const std::string& key, const std::string& value) override;
    void RemoveSessionPartnerParameter(const std::string& key) override;
    void RemoveSessionCallbackParameter(const std::string& key) override;
    void ResetSessionPartnerParameters() override;
    void ResetSessionCallbackParameters() override;

    std::string GetADID() override;
    void OnAppPauseChange(bool isPause) override;
};

}  // namespace Qelt
