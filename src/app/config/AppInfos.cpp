/*
 * Supplies the game's identity and addresses to code that asks through `AppInfo`. A startup hook
 * installs the single instance before the first scene, so the boot can rely on it.
 */
#include "app/config/AppInfos.h"

#include "base/Immortal.h"
#include "core/BuildConfig.h"
#include "core/log/D.h"
#include "engine/device/Device.h"
#include "engine/loop/StartupHook.h"

namespace {

const ConfigKey<std::string> kPayConfigurationHost("pay_configuration_host");
const ConfigKey<std::string> kClientKey("client_key", "Muster0001");

const StartupHook kInstall(StartupHook::Moment::BeforeFirstScene, AppInfos::CheckInstance);

}  // namespace

void AppInfos::CheckInstance() {
    static Immortal<AppInfos> instance;
    // An object that was set earlier stays in place, so calling this again changes nothing.
    if (!appInfo) appInfo = &*instance;
}

std::string AppInfos::version() const { return Device::Facts().appVersion; }

std::string AppInfos::bundleID() const { return Device::Facts().appIdentifier; }

std::string AppInfos::ilvoUrl() const { return ConfigKeys::kConfigurationUrl.Get(); }

std::string AppInfos::payIlvoUrl() const { return kPayConfigurationHost.Get(); }

std::string AppInfos::entranceUrl() const {
    Qelt::D::Warning("entranceUrl.get: entranceType {0}", entranceType());
    return ConfigKeys::kEntranceUrl.Get();
}

std::string AppInfos::env() const {
    Qelt::D::Warning("env.get: entranceType {0}", entranceType());
    // The environment is fixed and not read from the configuration. `SdkStart::GetEnv` turns this
    // text into 0.
    return "gold";
}

std::string AppInfos::clientKey() const { return kClientKey.Get(); }
