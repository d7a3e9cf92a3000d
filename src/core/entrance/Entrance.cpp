#include "core/entrance/Entrance.h"

#include "base/Immortal.h"
#include "base/JsonText.h"
#include "core/BuildConfig.h"
#include "core/entrance/AppInfo.h"
#include "core/entrance/ServiceAnswers.h"
#include "core/log/D.h"
#include "engine/loop/StartupHook.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/Settings.h"
#include "engine/web/Url.h"
#include "engine/web/WebRequest.h"
#include "net/utilities/NetUtils.h"

namespace Qelt {

REGISTER_TYPE(Entrance);

namespace {

const ConfigKey<bool> kAllowPlainContent("content_allow_plain");

constexpr char kLearnedUrlKey[] = "Entrance_EntranceIlvoURL";
constexpr float kTimeoutSeconds = 3;
constexpr float kSecondsBeforeFallBack = 1;
constexpr size_t kMaxAnswerSize = 64 << 10;

const StartupHook kCreate(StartupHook::Moment::AfterFirstScene, Entrance::CheckInstance);

/// The beginnings of the error messages for one kind of request. `empty` is used if the answer is empty, `failure` if
/// the request fails in another way.
struct LogPrefixes {
    const char* failure;
    const char* empty;
};

constexpr LogPrefixes kEntrancePrefixes{"EntranceReq: www.error ", "EntranceReq: Get Empty "};
constexpr LogPrefixes kLearnedPrefixes{"IlvoEntranceReq:", "Entrance Get Empty - "};
constexpr LogPrefixes kConfigurationPrefixes{"IlvoReq: ", "Ilvo Get Empty - "};
constexpr LogPrefixes kNamePrefixes{"NameReq: ", "NameReq: Server Get Empty - "};

/// Returns the text of the answer. Returns nothing and logs an error if the request failed or the text is empty.
TaskOf<std::optional<std::string>> Ask(std::string service, std::string query, LogPrefixes prefixes) {
    if (!Url::IsWebAddress(service)) {
        D::Error("{0}{1}", prefixes.failure, service.empty() ? "no address is configured" : "not a web address");
        co_return std::nullopt;
    }
    const std::string url = service + "?" + query;
    const auto request =
        WebRequest::Send({.url = url, .timeoutSeconds = kTimeoutSeconds, .maxAnswerSize = kMaxAnswerSize});
    co_await request;
    if (!request->Error().empty()) {
        D::Error(prefixes.failure + request->Error());
    } else if (std::string text = request->Answer().Text(); !text.empty()) {
        co_return text;
    } else {
        D::Error(prefixes.empty + url);
    }
    co_return std::nullopt;
}

std::string EntranceQuery() { return Entrance::ClientID() + "&" + Entrance::BundleID(); }

/// True if `service` uses TLS but `address`, which the service has returned, does not. An attacker on the network could
/// then replace the content. Always false if the configuration allows such addresses.
bool DropsTls(std::string_view service, std::string_view address) {
    return service.starts_with("https://") && address.starts_with("http://") && !kAllowPlainContent.Get();
}

std::optional<Json> ParseObject(const std::string& text) {
    const Result<Json> json = Json::Parse(text);
    return json && json->IsObject() ? std::optional(*json) : std::nullopt;
}

}  // namespace

Task Entrance::EntranceReq() {
    NeedDoEntranceReq = false;
    hasRequestedNewAddress = false;
    const std::string service = AppInfo::EntranceUrl().value_or("");
    const auto answer = co_await Ask(service, EntranceQuery(), kEntrancePrefixes);
    if (answer) co_return OnEntranceAck(service, *answer);
    co_await Wait::Seconds(kSecondsBeforeFallBack);
    co_await RunStep(IlvoEntranceReq());
}

TaskHandle Entrance::RunStep(Task step) {
    CheckInstance();
    return entrance->StartTask(std::move(step));
}

Task Entrance::IlvoEntranceReq() {
    const std::string service = EntranceIlvoUrl();
    const auto answer = co_await Ask(service, EntranceQuery(), kLearnedPrefixes);
    if (answer) co_return OnEntranceAck(service, *answer);
    if (Settings::Has(kLearnedUrlKey) && std::exchange(hasRequestedNewAddress, true)) {
        NeedDoEntranceReq = true;
        co_return;
    }
    co_await Wait::Seconds(kSecondsBeforeFallBack);
    co_await RunStep(IlvoReq());
}

Task Entrance::IlvoReq() {
    const std::string service = AppInfo::IlvoUrl().value_or("");
    const auto answer = co_await Ask(service, ClientID(), kConfigurationPrefixes);
    if (answer) {
        co_await OnIlvoAck(*answer);
    } else {
        NeedDoEntranceReq = true;
    }
}

Task Entrance::OnIlvoAck(std::string json) {
    const std::optional<Json> environments = ParseObject(json);
    if (!environments) {
        D::Error("OnIlvoAck. json content error; " + ServiceAnswers::Excerpt(json));
        NeedDoEntranceReq = true;
        co_return;
    }
    std::deque<std::string> servers = ServiceAnswers::NameServers(*environments);
    const auto isRefused = [service = AppInfo::IlvoUrl().value_or("")](const std::string& server) {
        return DropsTls(service, server);
    };
    if (std::erase_if(servers, isRefused) > 0) {
        D::Error("A name server is refused, because its address has no TLS, unlike that of the configuration service");
    }
    if (servers.empty()) D::Error("OnIlvoAck. No Server");
    co_await RunStep(NameReq(servers));
}

Task Entrance::NameReq(std::deque<std::string> servers) {
    const std::string query = ClientID() + "&service=gateway";
    for (const std::string& server : servers) {
        const auto answer = co_await Ask(server + "/locate", query, kNamePrefixes);
        if (answer) {
            co_await RunStep(OnNameAck(*answer));
            co_return;
        }
        co_await Wait::Seconds(kSecondsBeforeFallBack);
    }
    NeedDoEntranceReq = true;
}

Task Entrance::OnNameAck(std::string json) {
    const std::optional<Json> location = ParseObject(json);
    const std::optional<std::string> url = location ? ServiceAnswers::EntranceUrl(*location) : std::nullopt;
    if (!url) {
        D::Error("OnNameAck json content error:" + ServiceAnswers::Excerpt(json));
        NeedDoEntranceReq = true;
        co_return;
    }
    SetEntranceIlvoUrl(*url);
    co_await RunStep(IlvoEntranceReq());
}

void Entrance::OnEntranceAck(std::string_view service, const std::string& json) {
    const std::optional<Json> answer = ParseObject(json);
    if (!answer) return Log::Error(ServiceAnswers::Excerpt(json));
    for (const auto& [name, value] : answer->AsObject()) SetEntranceInfo(name, PlainText(value));
    if (DropsTls(service, GetEntranceInfo("cdn_url"))) {
        D::Error("The content server is refused, because its address has no TLS, unlike that of the entrance");
        SetEntranceInfo("cdn_url", "");
    }
    TryPraseEntrance(answer->AsObject());
}

void Entrance::TryPraseEntrance(const Json::Members& answer) {
    try {
        for (const auto& listener : OnEntrance().Snapshot()) listener(answer);
    } catch (...) {
        D::Error("TryPraseEntrance:" + CurrentExceptionMessage());
    }
}

CallbackList<const Json::Members&>& Entrance::OnEntrance() {
    static Immortal<CallbackList<const Json::Members&>> listeners;
    return *listeners;
}

std::string Entrance::GetEntranceInfo(std::string_view key) { return Settings::GetString(ToEntranceInfoKey(key)); }

void Entrance::SetEntranceInfo(std::string_view key, std::string_view val) {
    Settings::SetString(ToEntranceInfoKey(key), val);
}

std::string Entrance::ToEntranceInfoKey(std::string_view key) { return Format("Entrance_Info_{0}", key); }

bool Entrance::HasAddress() { return !EntranceIlvoUrl().empty() || !ConfigKeys::kConfigurationUrl.Get().empty(); }

std::string Entrance::EntranceIlvoUrl() {
    return Settings::Has(kLearnedUrlKey) ? Settings::GetString(kLearnedUrlKey) : AppInfo::EntranceUrl().value_or("");
}

void Entrance::SetEntranceIlvoUrl(std::string_view url) {
    if (!url.empty()) Settings::SetString(kLearnedUrlKey, url);
}

std::string Entrance::ClientIP() {
    const std::string seen = GetEntranceInfo("client_ip");
    return seen.empty() ? NetUtils::GetIPAddress() : seen;
}

std::string Entrance::ClientID() {
    return Format("client_id={0}:{1}", AppInfo::GameID().value_or(""), AppInfo::Version().value_or(""));
}

std::string Entrance::BundleID() { return Format("bundle_id={0}", AppInfo::BundleID().value_or("")); }

void Entrance::CheckInstance() {
    if (!entrance) Scenes::CreateLasting("Entrance")->AddComponent<Entrance>();
}

}  // namespace Qelt
