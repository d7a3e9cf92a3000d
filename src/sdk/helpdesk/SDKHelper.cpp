#include "sdk/helpdesk/SDKHelper.h"

#include "core/log/D.h"
#include "engine/loop/StartupHook.h"

namespace Qelt {

namespace {

using Config = Helper::Proxy::Config;

const StartupHook kHelpDeskBootstrap(StartupHook::Moment::BeforeFirstScene, SDKHelper::Bootstrap);

constexpr char kNoConfig[] = "";

}  // namespace

void SDKHelper::Forward(Mode mode, const std::string& configData, auto call) {
    if (!ReachesProviders() || mode != Mode::Helpshift) return;
    const Config config = StrToDict(configData);
    if (Proxy* provider = Proxy::P(mode)) call(*provider, config);
}

Config SDKHelper::StrToDict(const std::string& text) {
    const Result<Json> json = Json::Parse(text);
    if (!json || json->IsNull()) return std::nullopt;
    try {
        return json->AsObject();
    } catch (const JsonTypeError& error) {
        D::Error("StrToDict Exception: {0} args: {1}", error.what(), text);
        return std::nullopt;
    }
}

void SDKHelper::Init(Mode mode, const std::string& appkey, const std::string& domainName, const std::string& appid,
                     const std::string& configData, bool debugMode) {
    Forward(mode, configData,
            [&](Proxy& desk, const Config& config) { desk.Init(appkey, domainName, appid, config, debugMode); });
}

void SDKHelper::Login(Mode mode, const std::string& userID, const std::string& userName, const std::string& userEmail) {
    Forward(mode, kNoConfig, [&](Proxy& desk, const Config&) { desk.Login(userID, userName, userEmail); });
}

void SDKHelper::Logout(Mode mode) {
    Forward(mode, kNoConfig, [](Proxy& desk, const Config&) { desk.Logout(); });
}

void SDKHelper::ShowFAQSection(Mode mode, const std::string& sectionPublishId, const std::string& configData) {
    Forward(mode, configData,
            [&](Proxy& desk, const Config& config) { desk.ShowFAQSection(sectionPublishId, config); });
}

void SDKHelper::ShowSingleFAQ(Mode mode, const std::string& questionPublishId, const std::string& configData) {
    Forward(mode, configData,
            [&](Proxy& desk, const Config& config) { desk.ShowSingleFAQ(questionPublishId, config); });
}

void SDKHelper::ShowFAQs(Mode mode, const std::string& configData) {
    Forward(mode, configData, [](Proxy& desk, const Config& config) { desk.ShowFAQs(config); });
}

void SDKHelper::ShowConversation(Mode mode, const std::string& configData) {
    Forward(mode, configData, [](Proxy& desk, const Config& config) { desk.ShowConversation(config); });
}

void SDKHelper::SetSDKLanguage(Mode mode, const std::string& locale) {
    Forward(mode, kNoConfig, [&](Proxy& desk, const Config&) { desk.SetSDKLanguage(locale); });
}

}  // namespace Qelt
