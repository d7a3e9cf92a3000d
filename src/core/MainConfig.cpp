/*
 * Applies the build configuration to the switches of the first scene and passes the results on. On
 * creation the component publishes itself through `I`, takes over the configured values, and only
 * then sets the log filter and checks the stored settings. The first frame hands further switches
 * to logging and login. A marker in the stored settings tells a later start whether they belong to
 * a developer server.
 */
#include "core/MainConfig.h"

#include <algorithm>

#include "app/login/LoginMgr.h"
#include "app/services/BILog.h"
#include "base/Log.h"
#include "core/BuildConfig.h"
#include "engine/storage/Settings.h"

REGISTER_TYPE(MainConfig);

namespace {

/// The setting that is "true" while the stored settings belong to a developer server.
constexpr std::string_view kOtherServerKey = "isConnectOtherServer";

// Its constructor declares the described fields as configuration keys, so that `BuildConfig::Set`
// can check them.
const ConfigFields<MainConfig> kConfiguredSwitches;

}  // namespace

void CanConnectServer::Describe(Fields& fields) {
    fields.Field("serverName", &CanConnectServer::serverName);
    fields.Field("servertIp", &CanConnectServer::servertIp);
    fields.Field("servertPort", &CanConnectServer::servertPort);
    fields.Field("isSelect", &CanConnectServer::isSelect);
}

// The names are also configuration keys: the built-in "isNoNet" and "isEntrance" values reach the
// fields through them.
void MainConfig::Describe(Fields& fields) {
    fields.Field("developerModel", &MainConfig::developerModel);
    fields.Field("developerId", &MainConfig::developerId);
    fields.Field("isOpenLog", &MainConfig::isOpenLog);
    fields.Field("biLog", &MainConfig::biLog);
    fields.Field("isNoNet", &MainConfig::isNoNet);
    fields.Field("isEntrance", &MainConfig::isEntrance);
    fields.Field("isForceGuide", &MainConfig::isForceGuide);
    fields.Field("isConnectOtherServer", &MainConfig::isConnectOtherServer);
    fields.Field("ConnectServerSetting", &MainConfig::ConnectServerSetting);
    fields.Field("isDemo", &MainConfig::isDemo);
}

void MainConfig::WhenCreated() {
    I = this;
    // This must precede the steps below, which read `isOpenLog` and `isConnectOtherServer`.
    kConfiguredSwitches.ApplyTo(*this);
    Log::SetFilter(isOpenLog ? Log::Filter::All : Log::Filter::ErrorsAndExceptions);
    // The settings of a developer server must not be used with the real servers.
    if (!isConnectOtherServer && Settings::GetString(kOtherServerKey) == "true") Settings::DeleteAll();
}

void MainConfig::FirstFrame() {
    BILog::IsDebug = biLog;
    LoginMgr::IS_START_GAME_LOGIN = true;
}

std::optional<CanConnectServer> MainConfig::GetCanCanConnectServer() const {
    if (!isConnectOtherServer) return std::nullopt;
    // Delete first: the marker written below is itself a setting and would be lost otherwise.
    Settings::DeleteAll();
    // If several servers are selected, the first one wins. The default list selects none, so the
    // marker becomes "false" and the result is empty.
    const auto selected = std::ranges::find_if(ConnectServerSetting, &CanConnectServer::isSelect);
    const bool found = selected != ConnectServerSetting.end();
    Settings::SetString(kOtherServerKey, found ? "true" : "false");
    return found ? std::optional(*selected) : std::nullopt;
}
