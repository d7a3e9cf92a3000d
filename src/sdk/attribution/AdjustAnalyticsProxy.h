#pragma once

#include "sdk/analytics/TextValueProxy.h"
#include "sdk/attribution/AdjustAttributionInfo.h"

namespace Qelt {

/// Connects the game to the `AttributionService`, and keeps the latest attribution in a file. An event's name is its
/// token. A call before `Init` is dropped with an error line; once `Init` has found no service, without one.
class AdjustAnalyticsProxy : public TextValueProxy {
public:
    /// Makes and registers the one provider; again, it does nothing.
    static void BootstrapInit();
    /// This provider keeps no debug log.
    static void DebugAdjust(const std::string& /*msg*/) {}

    /// An empty parameter name gives an event without parameters.
    static void TraceEventAdjust(const std::string& token, const std::string& parameter, const std::string& value);

    /// From any thread; the report is merged and stored on the main thread.
    static void AttributionChangedDelegate(const AdjustAttributionInfo& report);
    /// Reads "adjustattributioninfo.info" in the persistent folder. Where that fails, what is in memory stays as it is.
    static void LoadAttribution();
    /// Writes "adjustattributioninfo.info" in the persistent folder. A failure is ignored.
    static void SaveAttribution();

    AdjustAnalyticsProxy();

    /// The first text is the app token, and the list the app secret. Debug mode means the service's sandbox. It answers
    /// at once, with an error only where there is no service.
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
