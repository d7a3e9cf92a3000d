#include "sdk/attribution/AdjustAnalyticsProxy.h"

#include "base/Strings.h"
#include "core/log/D.h"
#include "engine/device/SharedLibrary.h"
#include "engine/loop/StartupHook.h"
#include "engine/storage/Files.h"
#include "engine/storage/Folders.h"
#include "sdk/attribution/AttributionService.h"
#include "sdk/device/Foundation.h"
#include "sdk/log/FoundationLogger.h"
#include "sdk/modules/SDKMgr.h"

namespace Qelt {

namespace {

using Audience = AttributionService::Audience;

const StartupHook kAttributionBootstrap(StartupHook::Moment::BeforeFirstScene, AdjustAnalyticsProxy::BootstrapInit);

constexpr size_t kMaxRecordSize = 1 << 20;

enum class Stage { NotStarted, NoService, Started };

struct AttributionState {
    Stage stage = Stage::NotStarted;
    AdjustAttributionInfo info;
};

Immortal<AttributionState> gAttribution;

AttributionService& Service() { return AttributionService::Current(); }

std::filesystem::path RecordPath() { return Folders::Persistent() / "adjustattributioninfo.info"; }

/// Returns true if the service has started. Logs an error if `Init` has not been called yet.
bool IsStartedFor(std::string_view call) {
    if (gAttribution->stage == Stage::NotStarted) D::Error("!AdjustInited {0}", call);
    return gAttribution->stage == Stage::Started;
}

/// Returns a log message without the value, because session parameters identify the device and the player.
std::string WithoutValue(std::string_view operation, const std::string& key) {
    return Format("{0} key: {1} value: {2}", operation, key, Zorv::FoundationLogger::kWithheld);
}

void Track(const std::string& token, const TextParameters& parameters) {
    if (IsStartedFor("TraceEventAdjust name: " + token + " Adjust not init?")) Service().Track(token, parameters);
}

std::optional<AttributionService::AppSecret> ParseAppSecret(const std::vector<std::string>& texts) {
    AttributionService::AppSecret secret;
    if (texts.size() < secret.size()) return std::nullopt;
    for (size_t index = 0; index < secret.size(); ++index) {
        const auto number = Strings::ParseNumber<int64_t>(texts[index]);
        if (!number) return std::nullopt;
        secret[index] = *number;
    }
    return secret;
}

AttributionService::Configuration ConfigurationFor(const Analytics::InitArguments& arguments) {
    using enum AttributionService::Environment;
    using enum AttributionService::Logging;
    return {.appToken = arguments.first,
            .environment = arguments.debugMode ? Sandbox : Production,
            .maySuppressLogging = !arguments.debugMode,
            .appSecret = ParseAppSecret(arguments.extraInitArgs),
            .logging = arguments.debugMode ? Verbose : Suppress,
            .sendInBackground = true,
            .attributionChanged = AdjustAnalyticsProxy::AttributionChangedDelegate,
            .callbackReceiverName = "Adjust"};
}

void NameDeviceToFirstSession() {
    try {
        Service().AddSessionParameter(Audience::Callback, "open_udid", Zorv::Foundation::OpenUUIDs().front());
    } catch (const NotSupportedError& error) {
        D::Warning("Attribution starts without open_udid: {0}", error.what());
    }
}

}  // namespace

void AdjustAnalyticsProxy::BootstrapInit() {
    static Immortal<AdjustAnalyticsProxy> proxy;
    *proxy;
}

AdjustAnalyticsProxy::AdjustAnalyticsProxy() : TextValueProxy(Analytics::Mode::Adjust) { Register(*this); }

void AdjustAnalyticsProxy::Init(SDKResultCallback cb, const Analytics::InitArguments& arguments) {
    if (gAttribution->stage == Stage::Started) return cb(SDKResultCode::OK, "", {});
    if (!Service().IsAvailable()) {
        gAttribution->stage = Stage::NoService;
        return cb(SDKResultCode::Error, kServiceNotAvailable, {});
    }
    LoadAttribution();
    NameDeviceToFirstSession();
    Service().Start(ConfigurationFor(arguments), SDKMgr::Root());
    gAttribution->stage = Stage::Started;
    cb(SDKResultCode::OK, "", {});
}

void AdjustAnalyticsProxy::TraceEventAdjust(const std::string& token, const std::string& parameter,
                                            const std::string& value) {
    Track(token, parameter.empty() ? TextParameters() : TextParameters{{parameter, value}});
}

void AdjustAnalyticsProxy::TraceEvent(const std::string& name) { TraceEventAdjust(name, "", ""); }

void AdjustAnalyticsProxy::TraceEvent(const std::string& name, const std::string& parameter, const std::string& value) {
    TraceEventAdjust(name, parameter, value);
}

void AdjustAnalyticsProxy::TraceEvent(const std::string& name, const Parameters& parameters) {
    Track(name, AsTextParameters(parameters));
}

void AdjustAnalyticsProxy::AddSessionPartnerParameter(const std::string& key, const std::string& value) {
    if (!IsStartedFor(WithoutValue("AddSessionPartnerParameter", key))) return;
    Service().AddSessionParameter(Audience::Partner, key, value);
}

void AdjustAnalyticsProxy::AddSessionCallbackParameter(const std::string& key, const std::string& value) {
    if (!IsStartedFor(WithoutValue("AddSessionCallbackParameter", key))) return;
    Service().AddSessionParameter(Audience::Callback, key, value);
}

void AdjustAnalyticsProxy::RemoveSessionPartnerParameter(const std::string& key) {
    if (!IsStartedFor("RemoveSessionPartnerParameter key: " + key)) return;
    Service().RemoveSessionParameter(Audience::Partner, key);
}

void AdjustAnalyticsProxy::RemoveSessionCallbackParameter(const std::string& key) {
    if (!IsStartedFor("RemoveSessionCallbackParameter key: " + key)) return;
    Service().RemoveSessionParameter(Audience::Callback, key);
}

void AdjustAnalyticsProxy::ResetSessionPartnerParameters() {
    if (IsStartedFor("ResetSessionPartnerParameters....")) Service().ResetSessionParameters(Audience::Partner);
}

void AdjustAnalyticsProxy::ResetSessionCallbackParameters() {
    if (IsStartedFor("ResetSessionCallbackParameters....")) Service().ResetSessionParameters(Audience::Callback);
}

std::string AdjustAnalyticsProxy::GetADID() { return IsStartedFor("GetADID....") ? Service().Adid() : ""; }

void AdjustAnalyticsProxy::OnAppPauseChange(bool isPause) {
    if (gAttribution->stage == Stage::Started) Service().SetPaused(isPause);
}

void AdjustAnalyticsProxy::AttributionChangedDelegate(const AdjustAttributionInfo& report) {
    D::Log("Attribution changed");
    SDKMgr::RunOnMainThread({[report](const std::any&) {
        if (gAttribution->info.Merge(report)) SaveAttribution();
    }});
}

void AdjustAnalyticsProxy::LoadAttribution() {
    if (const auto text = Files::ReadText(RecordPath(), kMaxRecordSize)) gAttribution->info.ReadLines(*text);
}

void AdjustAnalyticsProxy::SaveAttribution() {
    std::ignore = Files::WriteText(RecordPath(), gAttribution->info.ToLines());
}

}  // namespace Qelt
