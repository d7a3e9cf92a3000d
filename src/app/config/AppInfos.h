#pragma once

#include "core/entrance/AppInfo.h"

/// The name, version, server addresses and client key of this game. The addresses and the key are read from the build
/// configuration. A missing address is empty.
class AppInfos final : public Qelt::AppInfo {
public:
    /// Sets `AppInfo::appInfo` unless it is already set. Called before the first scene is loaded.
    static void CheckInstance();

    Qelt::EnvironmentType entranceType() const { return Qelt::EnvironmentType::Gold; }

    std::string gameID() const override { return "vt6"; }
    std::string version() const override;
    std::string bundleID() const override;
    std::string ilvoUrl() const override;
    std::string payIlvoUrl() const override;
    std::string entranceUrl() const override;
    std::string env() const override;
    std::string clientKey() const override;
};
