#pragma once

#include <optional>

#include "sdk/analytics/AnalyticsProxy.h"
#include "sdk/modules/SDKModule.h"

namespace Qelt {

/// The facade of analytics, attribution and crash reports. Forwards each call to the provider that `mode` selects,
/// except in an editor. If the provider is missing, does nothing and calls no callback.
class SDKAnalytics : public SDKModule<SDKAnalytics> {
public:
    using Mode = Analytics::Mode;
    using ResultCode = SDKResultCode;
    using InitCallBack = SDKResultCallback;
    using Duration = Analytics::Proxy::Duration;
    using Parameters = Analytics::Proxy::Parameters;

    static constexpr int kOrder = 6;
    static constexpr char kName[] = "SDKAnalytics";

    static void Init(Mode mode, InitCallBack cb, const Analytics::InitArguments& arguments);

    static void TraceEvent(Mode mode, const std::string& name);
    static void TraceEventI(Mode mode, const std::string& name, const std::string& parameter, int32_t value);
    static void TraceEventL(Mode mode, const std::string& name, const std::string& parameter, int64_t value);
    static void TraceEventD(Mode mode, const std::string& name, const std::string& parameter, double value);
    static void TraceEventS(Mode mode, const std::string& name, const std::string& parameter, const std::string& value);
    static void TraceEventList(Mode mode, const std::string& name, const Parameters& parameters);

    static void AddSessionPartnerParameter(Mode mode, const std::string& key, const std::string& value);
    static void AddSessionCallbackParameter(Mode mode, const std::string& key, const std::string& value);
    static void RemoveSessionPartnerParameter(Mode mode, const std::string& key);
    static void RemoveSessionCallbackParameter(Mode mode, const std::string& key);
    static void ResetSessionPartnerParameters(Mode mode);
    static void ResetSessionCallbackParameters(Mode mode);

    static void ResetAnalyticsData(Mode mode);
    static void SetAnalyticsCollectionEnabled(Mode mode, bool enabled);
    static void SetMinimumSessionDuration(Mode mode, Duration duration);
    static void SetSessionTimeoutDuration(Mode mode, Duration duration);
    static void SetUserId(Mode mode, const std::string& userId);
    static void SetUserProperty(Mode mode, const std::string& name, const std::string& value);

    /// Returns the provider's identifier for this device. Returns nothing if the mode has no provider, and an empty
    /// text in an editor.
    static std::optional<std::string> GetADID(Mode mode);
    static bool ModeSupportEditor(Mode /*mode*/) { return false; }

    void SDKUpdate() override;
    void SDKAppPauseChange(bool isPause) override;

private:
    using Proxy = Analytics::Proxy;

    static Proxy* ProviderFor(Mode mode) { return ReachesProviders() ? Proxy::P(mode) : nullptr; }
};

}  // namespace Qelt
